import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import { escribirGrado } from '../../../src/runtime/formato/grado';
import type { Aviso } from '../../modelo/avisos';
import { type Alumno, claveDeClase, type Dia, type Hora } from '../../modelo/tipos';
import { archivarAviso, avisarTutores, retirarDeOficinas } from '../avisos/avisos';
import { comunicarATutores } from '../avisos/comunicados';
import { familiaConCuenta } from '../avisos/mensajes';
import { seEnviaWhatsApp, seEnvio } from '../avisos/pasarela';
import { SIN_ENTRADA_EN_OFICINAS } from '../avisos/personal';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { leerJornadas, puedeLlegar } from './jornada';
import { esperaDictamen } from './justificaciones';
import { clasesQueLoTuvieron, esPresencia, leerDiaEnClase, REPOSO } from './marcas-en-clase';

export const SIN_ENTRADA = 'AVISO_NO_ENTRADA_PLANTEL';

/** Gives the notice for guardians of a student whom the gate has not seen today, with what else the school knows of his day. */
export function avisoSinEntrada(tienda: Tienda, alumno: Alumno) {
  const hoy = tienda.reloj.hoy();
  const clase = clasesQueLoTuvieron(tienda, alumno, hoy).at(-1);
  const enClase = clase
    ? ` Su última asistencia en clase es la de ${tienda.materiaDe(tienda.asignacionDe(clase).Id_Materia)} (${clase.Hora_Inicio}).`
    : '';
  const justificante = esperaDictamen(tienda, alumno, hoy)
    ? 'Su justificante está en revisión.'
    : 'El justificante se envía desde su cuenta de alumno.';
  return {
    Tipo: SIN_ENTRADA,
    Titulo: 'Sin registro de entrada al plantel',
    Mensaje: `${alumno.Nombre_Completo} no tiene registro de entrada hoy.${enClase} ${justificante} También puedes escribir a su docente o acudir a Servicios Escolares.`,
    Prioridad: 'high',
  } as const;
}

const avisadosCon = ({ avisos }: Tienda, tipo: string, fecha: Dia) =>
  new Set(
    avisos.flatMap(({ Tipo, FechaEnvio, Id_Alumnado }) =>
      Tipo === tipo && FechaEnvio.startsWith(fecha) ? [Id_Alumnado] : [],
    ),
  );

/** Gives the students whose guardians have a notice that they did not come on that day. */
export const faltasAvisadas = (tienda: Tienda, fecha: Dia) => avisadosCon(tienda, SIN_ENTRADA, fecha);

/** Tells whether guardians have a notice that a student came on that day. */
export const leyeronDeSuEntrada = (tienda: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): boolean =>
  ['ENTRADA', 'RETARDO'].some((tipo) => avisadosCon(tienda, tipo, fecha).has(Id_Alumnado));

/** Tells whether anybody in the family reads that notice, or has got it by WhatsApp. */
export const seEnteranDeLaFalta = (tienda: Tienda, alumno: Alumno, fecha: Dia): boolean =>
  familiaConCuenta(tienda, alumno) ||
  tienda
    .tutoresDe(alumno.Id_Alumnado)
    .some(({ Telefono: numero }) =>
      seEnvio(tienda, { Id_Alumnado: alumno.Id_Alumnado, numero, tipo: SIN_ENTRADA, fecha }),
    );

/** Finds the last notice that told guardians whether a student had come on that day, once they had heard that he had not. */
const ultimoSobreSuFalta = ({ avisos }: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): Aviso | undefined =>
  avisos.find(
    (uno) =>
      uno.Id_Alumnado === Id_Alumnado &&
      (uno.interno?.corrige?.fecha === fecha || (uno.Tipo === SIN_ENTRADA && uno.FechaEnvio.startsWith(fecha))),
  );

const corregir = (fecha: Dia): Aviso['interno'] => ({ corrige: { tipo: SIN_ENTRADA, fecha } });

/**
 * Gives what marks a notice as the one that puts it right, for guardians who have heard that the student did not come on that
 * day, and nothing better since. Nobody else needs one.
 */
export const correccionPendiente = (tienda: Tienda, alumno: Alumno, fecha: Dia): Aviso['interno'] =>
  ultimoSobreSuFalta(tienda, alumno, fecha)?.Tipo === SIN_ENTRADA ? corregir(fecha) : undefined;

/** Gives the same for guardians who know only from a teacher that he came, and had heard so before this hour. */
export function desmentidoPendiente(tienda: Tienda, alumno: Alumno, fecha: Dia, hasta: Hora): Aviso['interno'] {
  const ultimo = ultimoSobreSuFalta(tienda, alumno, fecha);
  const loSabenPorDocente = ultimo?.Tipo === 'ASISTENCIA_AULA' && !accesoDe(tienda, alumno, fecha)?.Hora_ingreso;
  return loSabenPorDocente && ultimo.FechaEnvio < `${fecha}T${hasta}` ? corregir(fecha) : undefined;
}

/** Tells a student's guardians that he has come after all, if they had heard that he hadn't. */
export function corregirSinEntrada(tienda: Tienda, alumno: Alumno, fecha: Dia): void {
  const interno = correccionPendiente(tienda, alumno, fecha);
  if (!interno) return;
  avisarTutores(tienda, alumno.Id_Alumnado, {
    Tipo: 'ENTRADA',
    Titulo: 'Asistencia corregida',
    Mensaje: `${alumno.Nombre_Completo} sí asistió al plantel (${escribirDiaYMes(fecha)}).`,
    Origen_Rol: 'DIRECTIVO',
    interno,
  });
}

/** Reads who is missing today, and of whom nobody can tell. Whom the last class had is there, though others have missed him. */
export function leerAusentes(tienda: Tienda) {
  const hoy = tienda.reloj.hoy();
  const [leerJornada, leerMarcas] = [leerJornadas(tienda, hoy), leerDiaEnClase(tienda, hoy)];
  return {
    falta: (alumno: Alumno): boolean =>
      leerJornada(alumno)?.estado === 'FALTA' && !esPresencia(leerMarcas(alumno).at(-1)),
    noSeSabe: (alumno: Alumno): boolean => leerJornada(alumno)?.estado === 'PENDIENTE' && !puedeLlegar(tienda, alumno),
  };
}

const llegaPorWhatsApp = (tienda: Tienda, { Id_Alumnado }: Alumno): boolean =>
  seEnviaWhatsApp(tienda) && tienda.tutoresDe(Id_Alumnado).some(({ Activo, Telefono }) => Activo && Telefono);

/** Tells offices of each of these students, once a day, and whose family they have to phone. Gives how many they hear of now. */
function reportarEnOficinas(tienda: Tienda, faltan: Alumno[], porWhatsApp: boolean): number {
  const yaReportados = avisadosCon(tienda, SIN_ENTRADA_EN_OFICINAS, tienda.reloj.hoy());
  const nuevos = faltan.filter(({ Id_Alumnado }) => !yaReportados.has(Id_Alumnado));
  for (const alumno of nuevos) {
    const { Id_Alumnado, Nombre_Completo, Id_Grado, Id_Grupo } = alumno;
    const justificante = esperaDictamen(tienda, alumno, tienda.reloj.hoy())
      ? '. Su justificante espera dictamen'
      : ' ni justificante';
    const seEnteran = familiaConCuenta(tienda, alumno) || (porWhatsApp && llegaPorWhatsApp(tienda, alumno));
    const porOtroMedio = seEnteran ? '' : ' Nadie de su familia tiene cuenta todavía: avisa por otro medio.';
    archivarAviso(
      tienda,
      { portal: 'personal', destinatario: null },
      {
        Tipo: SIN_ENTRADA_EN_OFICINAS,
        Titulo: 'Alumno sin entrada al terminar la tolerancia',
        Mensaje: `${Nombre_Completo} (${escribirGrado(Id_Grado)} ${Id_Grupo?.trim()}) no tiene registro de entrada${justificante}.${porOtroMedio}`,
        Prioridad: 'high',
        Id_Alumnado,
      },
    );
  }
  return nuevos.length;
}

/** Lists those whose guardians have yet to hear of it. Where nobody reads the notice, WhatsApp still can tell them. */
function sinSaberlo(tienda: Tienda, faltan: Alumno[], porWhatsApp: boolean): Alumno[] {
  const hoy = tienda.reloj.hoy();
  const avisadas = faltasAvisadas(tienda, hoy);
  return faltan.filter(
    (alumno) =>
      !avisadas.has(alumno.Id_Alumnado) ||
      (porWhatsApp && llegaPorWhatsApp(tienda, alumno) && !seEnteranDeLaFalta(tienda, alumno, hoy)),
  );
}

/** Tells offices and guardians of these students who are missing, each of them once a day. */
function avisarDeAusentes(tienda: Tienda, faltan: Alumno[], porWhatsApp: boolean) {
  const reportados = reportarEnOficinas(tienda, faltan, porWhatsApp);
  const tutores = sinSaberlo(tienda, faltan, porWhatsApp).reduce(
    (suma, alumno) => suma + comunicarATutores(tienda, [alumno], { ...avisoSinEntrada(tienda, alumno), porWhatsApp }),
    0,
  ); // the newest notices: by them the answer counts who hears nothing
  return { alumnos: reportados, tutores };
}

/** The last cut: from then on families hear that day of who is missing, whenever it turns out. */
const corteDe = registrosDeTema('corte de tolerancia', () => ({ fecha: '', porWhatsApp: false, sigue: 0 }));

/** Milliseconds after which it is looked for whom a cut has still to tell of. */
const PAUSA = REPOSO * 60_000;

export function cortarTolerancia(tienda: Tienda, alumnos: Alumno[], porWhatsApp: boolean) {
  Object.assign(corteDe(tienda), { fecha: tienda.reloj.hoy(), porWhatsApp });
  const { falta, noSeSabe } = leerAusentes(tienda);
  return {
    ...avisarDeAusentes(tienda, alumnos.filter(falta), porWhatsApp),
    clasesSinPuerta: new Set(alumnos.filter(noSeSabe).map(claveDeClase)).size,
    porLlegar: alumnos.filter((uno) => puedeLlegar(tienda, uno) && !accesoDe(tienda, uno, tienda.reloj.hoy())).length,
  };
}

/** Goes on with today's cut. The school's clock calls it. */
export function seguirElCorte(tienda: Tienda): void {
  const corte = corteDe(tienda);
  const ahora = tienda.reloj.ahora().getTime();
  if (corte.fecha !== tienda.reloj.hoy() || ahora < corte.sigue) return;
  corte.sigue = ahora - (ahora % PAUSA) + PAUSA;
  const { falta } = leerAusentes(tienda);
  const reportados = avisadosCon(tienda, SIN_ENTRADA_EN_OFICINAS, corte.fecha);
  const alumnos = [...tienda.alumnos.values()];
  for (const uno of alumnos)
    if (reportados.has(uno.Id_Alumnado) && !falta(uno)) retirarDeOficinas(tienda, uno, corte.fecha);
  avisarDeAusentes(tienda, alumnos.filter(falta), corte.porWhatsApp);
}
