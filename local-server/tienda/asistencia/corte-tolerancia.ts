import { agrupar } from '../../../src/runtime/agrupar';
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import { escribirGrado } from '../../../src/runtime/formato/grado';
import { contar } from '../../../src/runtime/formato/texto';
import type { Aviso } from '../../modelo/avisos';
import { type Alumno, claveDeClase, type Dia, type Hora } from '../../modelo/tipos';
import { dia, fechaDe, hora, horaDe, minutosDe } from '../../reloj';
import { archivarAviso, avisarTutores, retirarDeOficinas } from '../avisos/avisos';
import { comunicarATutores } from '../avisos/comunicados';
import { familiaConCuenta } from '../avisos/mensajes';
import { seEnviaWhatsApp, seEnvio } from '../avisos/pasarela';
import { SIN_ENTRADA_EN_OFICINAS } from '../avisos/personal';
import { registrosDeTema } from '../temas';
import { finDeTolerancia, type Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { jornadaEnPuerta, leerJornadas } from './jornada';
import { esperaDictamen } from './justificaciones';
import {
  clasesConListaAMano,
  clasesQueLoTuvieron,
  esPresencia,
  leerDiaEnClase,
  quienesEstanEnClase,
  vinoSegunSusClases,
} from './marcas-en-clase';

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

const faltaEnPuerta = (tienda: Tienda, alumno: Alumno): boolean =>
  jornadaEnPuerta(tienda, alumno, tienda.reloj.hoy())?.estado === 'FALTA';

/** Reads who has come today by his classes that are over: the last one had him, or most of them. */
function leerVistosEnClase(tienda: Tienda): (alumno: Alumno) => boolean {
  const marcasDe = leerDiaEnClase(tienda, tienda.reloj.hoy());
  return (alumno) => {
    const marcas = marcasDe(alumno);
    return esPresencia(marcas.at(-1)) || vinoSegunSusClases(marcas) === true;
  };
}

/** Gives the classes most of whose students neither the gate nor a class that is over has seen today: the gate has no network. */
function clasesSinPuerta(tienda: Tienda, loVieronEnClase: (alumno: Alumno) => boolean): Set<string> {
  const loVioLaPuerta = (alumno: Alumno) =>
    !faltaEnPuerta(tienda, alumno) && accesoDe(tienda, alumno, tienda.reloj.hoy())?.enClase === undefined;
  const activos = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  const sinPuerta = agrupar(activos, claveDeClase).filter(
    ([, suyos]) => suyos.filter((uno) => !loVioLaPuerta(uno) && !loVieronEnClase(uno)).length > suyos.length / 2,
  );
  return new Set(sinPuerta.map(([clase]) => clase));
}

/**
 * Reads who is missing now, whom nobody has seen, and of whom nobody can tell: the gate has no network, or isn't in use, and no
 * teacher has taken a roll without him. No family is alarmed then.
 */
export function leerAusentes(tienda: Tienda) {
  const loVieronEnClase = leerVistosEnClase(tienda);
  const nadieLoHaVisto = (alumno: Alumno) => faltaEnPuerta(tienda, alumno) && !loVieronEnClase(alumno);
  const sinPuerta = clasesSinPuerta(tienda, loVieronEnClase);
  const enClase = quienesEstanEnClase(tienda);
  const conLista = clasesConListaAMano(tienda);
  const jornadaDeHoy = leerJornadas(tienda, tienda.reloj.hoy());
  const noEsta = (alumno: Alumno) => nadieLoHaVisto(alumno) && !enClase.has(alumno.Id_Alumnado);
  function seSabe(alumno: Alumno): boolean {
    const clase = claveDeClase(alumno);
    return !sinPuerta.has(clase) && (conLista.has(clase) || jornadaDeHoy(alumno)?.estado === 'FALTA');
  }
  return {
    nadieLoHaVisto,
    falta: (alumno: Alumno): boolean => noEsta(alumno) && seSabe(alumno),
    noSeSabe: (alumno: Alumno): boolean => noEsta(alumno) && !seSabe(alumno),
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

/** The last cut, whom the gate had not seen by then, and the hour at which it goes on by itself, if it came early. */
const corteDe = registrosDeTema('corte de tolerancia', () => ({
  fecha: '',
  porWhatsApp: false,
  sinEntrada: new Set<number>(),
  sigue: undefined as Hora | undefined,
}));

/** Minutes into a school day by which most first rolls have been taken. */
const PRIMERA_LISTA = 20;

/** Gives the hour by which a student's first roll of today can be there. */
function horaDePrimeraLista(tienda: Tienda, alumno: Alumno): Hora {
  const plantel = tienda.plantelDelDia(alumno, tienda.reloj.hoy());
  return plantel ? horaDe(minutosDe(plantel.Hra_Entrada) + PRIMERA_LISTA) : '';
}

/** Tells whether it is too early to call a student absent whom the gate has missed: he may sit in class without a credential. */
export const esperaPrimeraLista = (tienda: Tienda, alumno: Alumno): boolean =>
  hora(tienda.reloj.ahora()) < horaDePrimeraLista(tienda, alumno);

/** Tells offices and guardians of these students who are missing, each of them once a day. */
function avisarDeAusentes(tienda: Tienda, faltan: Alumno[], porWhatsApp: boolean) {
  const reportados = reportarEnOficinas(tienda, faltan, porWhatsApp);
  const tutores = sinSaberlo(tienda, faltan, porWhatsApp).reduce(
    (suma, alumno) => suma + comunicarATutores(tienda, [alumno], { ...avisoSinEntrada(tienda, alumno), porWhatsApp }),
    0,
  ); // the newest notices: by them the answer counts who hears nothing
  return { alumnos: reportados, tutores };
}

/** Says how many may still come on time, of those whose tolerance ends next, and from when on a cut tells of them. */
export function quienesPuedenLlegar(tienda: Tienda, alumnos: Alumno[]): string {
  const ahora = tienda.reloj.ahora();
  const finales = alumnos.flatMap((alumno) => {
    const plantel = accesoDe(tienda, alumno, dia(ahora)) ? undefined : tienda.plantelDelDia(alumno, dia(ahora));
    return plantel && hora(ahora) <= finDeTolerancia(plantel) ? finDeTolerancia(plantel) : [];
  });
  const [proximo] = finales.toSorted();
  if (!proximo) return '';
  const cuantos = finales.filter((fin) => fin === proximo).length;
  return ` ${contar(cuantos, 'alumno aún puede', 'alumnos aún pueden')} llegar a tiempo: repite el corte a partir de las ${horaDe(minutosDe(proximo) + 1)}.`;
}

/** Tells of those who have not come by the end of their tolerance: at once, or when their first roll can be there. */
export function cortarTolerancia(tienda: Tienda, alumnos: Alumno[], porWhatsApp: boolean) {
  const fecha = tienda.reloj.hoy();
  const sinEntrada = alumnos.filter((alumno) => faltaEnPuerta(tienda, alumno));
  const { falta, noSeSabe } = leerAusentes(tienda);
  const faltan = sinEntrada.filter(falta);
  const clasesSinPuerta = new Set(sinEntrada.filter(noSeSabe).map(claveDeClase)).size;
  const esperan = new Set(faltan.filter((alumno) => esperaPrimeraLista(tienda, alumno)));
  const sigue = [...esperan]
    .map((alumno) => horaDePrimeraLista(tienda, alumno))
    .sort()
    .at(-1);
  const ids = sinEntrada.map(({ Id_Alumnado }) => Id_Alumnado);
  Object.assign(corteDe(tienda), { fecha, porWhatsApp, sinEntrada: new Set(ids), sigue });
  const decididos = faltan.filter((alumno) => !esperan.has(alumno));
  return { ...avisarDeAusentes(tienda, decididos, porWhatsApp), clasesSinPuerta, esperan: esperan.size, sigue };
}

/** Goes on with a cut that came before the first rolls. The school's clock calls it. */
export function seguirElCorteASuHora(tienda: Tienda): void {
  const corte = corteDe(tienda);
  if (!corte.sigue || tienda.reloj.ahora() < fechaDe(corte.fecha, corte.sigue)) return;
  corte.sigue = undefined;
  seguirElCorte(tienda, [...tienda.alumnos.values()]);
}

/** Has today's cut count a student, too, who was down as there by mistake when it was made. */
export function sumarAlCorte(tienda: Tienda, alumno: Alumno): void {
  const corte = corteDe(tienda);
  if (corte.fecha !== tienda.reloj.hoy()) return;
  corte.sinEntrada.add(alumno.Id_Alumnado);
  if (esperaPrimeraLista(tienda, alumno)) corte.sigue ??= horaDePrimeraLista(tienda, alumno);
  else seguirElCorte(tienda, [alumno]);
}

/**
 * Goes on with today's cut for students whose classes are over. It could tell nobody of whom an earlier class had, or where the
 * gate had no network; and who has sat in class since need not be looked for.
 */
export function seguirElCorte(tienda: Tienda, alumnos: Alumno[]): void {
  const { fecha, porWhatsApp, sinEntrada } = corteDe(tienda);
  if (fecha !== tienda.reloj.hoy()) return;
  // Once the day is called off all stays as it was told.
  const suyos = alumnos.filter((uno) => sinEntrada.has(uno.Id_Alumnado) && tienda.plantelDelDia(uno, fecha));
  if (!suyos.length) return;
  const { falta, nadieLoHaVisto } = leerAusentes(tienda);
  avisarDeAusentes(tienda, suyos.filter(falta), porWhatsApp);
  for (const alumno of suyos) if (!nadieLoHaVisto(alumno)) retirarDeOficinas(tienda, alumno, fecha);
}
