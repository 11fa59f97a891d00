// Tells families how a child's day at school stands, where they have heard otherwise. What they know is read from the notices sent.
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Aviso } from '../../modelo/avisos';
import type { Alumno, Dia } from '../../modelo/tipos';
import type { TipoDeAviso } from '../../modelo/tipos-de-aviso';
import { avisarTutores, type Contenido, loContado } from '../avisos/avisos';
import { familiaConCuenta } from '../avisos/mensajes';
import { seEnviaWhatsApp } from '../avisos/pasarela';
import type { Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { idClase } from './id-de-clase';
import { leerAccesos, leerJornadas, puedeLlegar, servioLaPuerta } from './jornada';
import { esperaDictamen } from './justificaciones';
import { enClase, esPresencia, leerDiaEnClase, loTuvo, type MarcaEnClase } from './marcas-en-clase';

export const SIN_ENTRADA = 'AVISO_NO_ENTRADA_PLANTEL';

type Contado = NonNullable<NonNullable<Aviso['interno']>['dia']>['estado'];

/** Reads what students' guardians have heard last of a day at school. */
export const loQueSaben = (tienda: Tienda, fecha: Dia) =>
  loContado(tienda, 'tutor', fecha, ({ dia }) => (dia?.fecha === fecha ? dia.estado : undefined));

const TIPOS: Partial<Record<Contado, TipoDeAviso>> = { FALTA: SIN_ENTRADA, RETARDO: 'RETARDO' };

/** Marks a notice as one that tells how a student's day stands. Whoever had heard worse gets it in any case. */
function sobreSuDia(tienda: Tienda, { Id_Alumnado }: Alumno, fecha: Dia, estado: Contado): Aviso['interno'] {
  const sabe = loQueSaben(tienda, fecha).get(Id_Alumnado);
  const tipo = sabe && sabe !== estado ? TIPOS[sabe] : undefined;
  return { dia: { fecha, estado }, ...(tipo && { corrige: { tipo, fecha } }) };
}

/** Marks a notice as one that tells that a student is at school. Whom the gate has as late stays so. */
export const sobreSuLlegada = (tienda: Tienda, alumno: Alumno, fecha: Dia): Aviso['interno'] => {
  const estado = leerAccesos(tienda, fecha)(alumno)?.Edo_de_asistencia;
  return estado === 'ASISTENCIA' || estado === 'RETARDO' ? sobreSuDia(tienda, alumno, fecha, estado) : undefined;
};

/** Reads how a day stands for families; nothing where nobody can tell. Whom the last class had is there, though others missed him. */
export function leerParaFamilias(tienda: Tienda, fecha: Dia): (alumno: Alumno) => Contado | undefined {
  const [leerJornada, leerMarcas] = [leerJornadas(tienda, fecha), leerDiaEnClase(tienda, fecha)];
  return (alumno) => {
    const { estado, acceso } = leerJornada(alumno) ?? {};
    if (estado === 'FALTA' && !acceso && esPresencia(leerMarcas(alumno).at(-1)?.estado)) return 'ASISTENCIA';
    return estado === 'PENDIENTE' || estado === 'JUSTIFICADO' ? undefined : estado;
  };
}

/** Says which of a student's classes had him last; nothing where none did. */
export function ultimaAsistencia(tienda: Tienda, clases: readonly MarcaEnClase[]): string {
  const tuvo = clases.findLast(loTuvo);
  return tuvo ? ` Su última asistencia en clase es la de ${enClase(tienda, tuvo.horario, tuvo.fecha)}.` : '';
}

/** How the school looks for who is missing. */
interface Busqueda {
  porWhatsApp?: boolean;
}

/** Tells guardians that a student is missing today, with what else the school knows of his day. */
export function avisarDeQueFalta(
  tienda: Tienda,
  alumno: Alumno,
  { porWhatsApp, ...ademas }: Partial<Contenido> & Busqueda = {},
): void {
  const hoy = tienda.reloj.hoy();
  const clases = leerDiaEnClase(tienda, hoy)(alumno);
  const falto = clases.findLast(({ estado }) => estado === 'AUSENTE');
  const plantel = tienda.plantelPrevisto(alumno, hoy);
  const seEcha = plantel && !accesoDe(tienda, alumno, hoy)?.Hora_ingreso && servioLaPuerta(tienda, plantel, hoy);
  const enPuerta = seEcha ? 'no tiene registro de entrada hoy' : '';
  const hechos = [enPuerta, falto && `no asistió a ${enClase(tienda, falto.horario, hoy)}`].filter(Boolean).join(' y ');
  const justificante = esperaDictamen(tienda, alumno, hoy)
    ? 'Su justificante está en revisión.'
    : 'El justificante se envía desde su cuenta de alumno.';
  const aviso: Contenido = {
    Tipo: SIN_ENTRADA,
    Titulo: enPuerta ? 'Sin registro de entrada al plantel' : 'Inasistencia',
    Mensaje: `${alumno.Nombre_Completo} ${hechos || 'no está en clase'}.${ultimaAsistencia(tienda, clases)} ${justificante} También puedes escribir a su docente o acudir a Servicios Escolares.`,
    Prioridad: 'high',
    interno: { ...sobreSuDia(tienda, alumno, hoy, 'FALTA'), ...sobreClase(falto) },
    ...ademas,
  };
  avisarTutores(tienda, alumno.Id_Alumnado, aviso, porWhatsApp);
}

/** Marks a notice as one that tells of a student's mark in a lesson, too. */
const sobreClase = (marca?: MarcaEnClase): Aviso['interno'] =>
  marca && { clase: { id: idClase(marca.horario.Id_Horario_Clase, marca.fecha), estado: marca.estado } };

/** Tells guardians that a student has come after all, or in time: the office says so, or a class that had him. */
function avisarDeQueVino(tienda: Tienda, alumno: Alumno, fecha: Dia, habiaLlegado: boolean): void {
  const { Hora_ingreso, Edo_de_asistencia } = accesoDe(tienda, alumno, fecha) ?? {};
  const segunClase = !Hora_ingreso || Edo_de_asistencia === 'RETARDO';
  const clases = segunClase ? leerDiaEnClase(tienda, fecha)(alumno).filter(loTuvo) : [];
  const clase = clases.at(habiaLlegado ? 0 : -1);
  const donde = clase
    ? `: tiene asistencia en ${enClase(tienda, clase.horario, fecha)}`
    : ` (${escribirDiaYMes(fecha)})`;
  avisarTutores(tienda, alumno.Id_Alumnado, {
    Tipo: 'ENTRADA',
    Titulo: 'Asistencia corregida',
    Mensaje: `${alumno.Nombre_Completo} ${habiaLlegado ? 'llegó a tiempo' : 'sí asistió'} al plantel${donde}.`,
    interno: { ...sobreSuDia(tienda, alumno, fecha, 'ASISTENCIA'), ...sobreClase(clase) },
  });
}

/** Tells whether anybody in the family reads that a student is missing today, or gets it by WhatsApp. */
export const seEnteran = (tienda: Tienda, alumno: Alumno, porWhatsApp = false): boolean =>
  familiaConCuenta(tienda, alumno) ||
  (porWhatsApp &&
    seEnviaWhatsApp(tienda) &&
    tienda.tutoresDe(alumno.Id_Alumnado).some(({ Activo, Telefono }) => Activo && Telefono)) ||
  tienda.enviosWhatsApp.some(
    ({ tipo, Id_Alumnado, fecha }) =>
      tipo === SIN_ENTRADA && Id_Alumnado === alumno.Id_Alumnado && fecha.startsWith(tienda.reloj.hoy()),
  );

/**
 * Compares what guardians know of a day with what holds, tells them the difference, and gives how many notices that took. That a student
 * is missing they hear on the day itself, where they had heard otherwise or where the school looks for the missing: `busqueda`.
 */
export function contarElDia(tienda: Tienda, fecha: Dia, alumnos: Alumno[], busqueda?: Busqueda): number {
  const [sabido, leer, antes] = [loQueSaben(tienda, fecha), leerParaFamilias(tienda, fecha), tienda.avisos.length];
  for (const alumno of alumnos) {
    const [sabe, estado] = [sabido.get(alumno.Id_Alumnado), leer(alumno)];
    if (estado === 'FALTA') {
      const soloPorWhatsApp =
        busqueda?.porWhatsApp && !seEnteran(tienda, alumno) && seEnteran(tienda, alumno, busqueda.porWhatsApp);
      const loBuscan = busqueda && !puedeLlegar(tienda, alumno);
      if (fecha === tienda.reloj.hoy() && (sabe === 'FALTA' ? soloPorWhatsApp : sabe || loBuscan))
        avisarDeQueFalta(tienda, alumno, busqueda);
    } else if (estado && sabe === 'FALTA') avisarDeQueVino(tienda, alumno, fecha, false);
    else if (estado === 'ASISTENCIA' && sabe === 'RETARDO') avisarDeQueVino(tienda, alumno, fecha, true);
  }
  return tienda.avisos.length - antes;
}
