import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Acceso } from '../../modelo/asistencia';
import type { Comprobante, Justificacion } from '../../modelo/seguimiento';
import type { Alumno, Dia, Usuario } from '../../modelo/tipos';
import { momento, sumarDias } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { archivarAviso, avisarDocentes, avisarTutores, retirarDeOficinas } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { anunciarAcceso } from './anuncios';
import { diaSinPasos } from './pasado-simulado';

type Solicitud = Pick<
  Justificacion,
  'Fecha_Inicio' | 'Fecha_Fin' | 'Tipo' | 'Motivo' | 'comprobante' | 'Usuario_Registro' | 'esDelAlumno'
>;

/** Files an explained absence. It counts once the staff approve it. */
export function registrarJustificacion(tienda: Tienda, { Id_Alumnado }: Alumno, solicitud: Solicitud): void {
  tienda.justificaciones.unshift({
    Id_Justificacion: tienda.nuevoId(),
    Id_Alumnado,
    ...solicitud,
    Estado: 'Pendiente',
    Fecha_Registro: momento(tienda.reloj.ahora()),
    dictamen: null,
  });
}

const noTraeOtro = (nuevo: Comprobante | null, hecho: Comprobante | null) =>
  !nuevo || (hecho !== null && nuevo.contenido.equals(hecho.contenido));

/**
 * Files a student's request, and tells whether it is a new one. Phones repeat what got no answer. The same words with another
 * document correct the document while nobody has decided.
 */
export function solicitarJustificacion(tienda: Tienda, alumno: Alumno, solicitud: Solicitud): boolean {
  const iguales = tienda.justificaciones.filter(
    (una) =>
      una.Id_Alumnado === alumno.Id_Alumnado &&
      una.Estado !== 'Rechazada' &&
      (['Fecha_Inicio', 'Fecha_Fin', 'Tipo', 'Motivo'] as const).every((campo) => una[campo] === solicitud[campo]),
  );
  if (iguales.some(({ comprobante }) => noTraeOtro(solicitud.comprobante, comprobante))) return false;
  const pendiente = iguales.find(({ Estado }) => Estado === 'Pendiente');
  if (pendiente) pendiente.comprobante = solicitud.comprobante;
  else registrarJustificacion(tienda, alumno, { ...solicitud, esDelAlumno: true });
  return !pendiente;
}

/** Writes the days that a justification covers: "12 oct", or "12 oct al 14 oct". */
const diasDe = ({ Fecha_Inicio, Fecha_Fin }: Justificacion) =>
  [...new Set([Fecha_Inicio, Fecha_Fin])].map(escribirDiaYMes).join(' al ');

/** Tells the student and his guardians what the school has decided; his teachers, too, where other days are excused now. */
function avisarDeDecision(
  tienda: Tienda,
  alumno: Alumno,
  una: Justificacion,
  decision: 'aprobada' | 'rechazada' | 'eliminada',
  motivo: string,
): void {
  const { Id_Alumnado, Nombre_Completo } = alumno;
  const resultado = {
    Titulo: `Justificación ${decision}`,
    Mensaje: `${Nombre_Completo}, ${diasDe(una)}: ${una.Tipo}. ${motivo}`.trim(),
    Origen_Rol: 'DIRECTIVO',
    Id_Alumnado,
  } as const;
  const alAlumno = { portal: 'alumno', destinatario: Id_Alumnado } as const;
  archivarAviso(tienda, alAlumno, { ...resultado, Tipo: 'DIRECTIVO_JUSTIFICANTE_ESTADO' });
  avisarTutores(tienda, Id_Alumnado, { ...resultado, Tipo: 'JUSTIFICACION_RESUELTA' });
  if (decision === 'rechazada') return;
  anunciarAcceso(tienda, alumno);
  avisarDocentes(tienda, alumno, { ...resultado, Tipo: 'DIRECTIVO_JUSTIFICANTE_AVALADO' });
}

export function resolverJustificacion(
  tienda: Tienda,
  una: Justificacion,
  Estado: 'Aprobada' | 'Rechazada',
  { Nombre_Completo }: Usuario,
  motivo = '',
): void {
  if (una.Estado !== 'Pendiente')
    throw new Rechazo('CONFLICTO', `${una.dictamen?.quien} ya resolvió esta justificación: ${una.Estado}.`);
  una.Estado = Estado;
  una.dictamen = { quien: Nombre_Completo, momento: momento(tienda.reloj.ahora()), motivo };
  const alumno = tienda.alumnos.get(una.Id_Alumnado);
  if (!alumno) return;
  if (Estado === 'Aprobada') retirarDeOficinas(tienda, alumno, una.Fecha_Inicio, una.Fecha_Fin);
  avisarDeDecision(tienda, alumno, una, Estado === 'Aprobada' ? 'aprobada' : 'rechazada', motivo);
}

/** Tells a student that nobody will decide his request any more, unless another one of his covers its days. */
function avisarDeSolicitudBorrada(tienda: Tienda, { Id_Alumnado }: Alumno, una: Justificacion): void {
  const hayOtra = tienda.justificaciones.some(
    (otra) =>
      otra.Id_Alumnado === Id_Alumnado &&
      otra.Estado !== 'Rechazada' &&
      otra.Fecha_Inicio <= una.Fecha_Inicio &&
      una.Fecha_Fin <= otra.Fecha_Fin,
  );
  if (!una.esDelAlumno || hayOtra) return;
  archivarAviso(
    tienda,
    { portal: 'alumno', destinatario: Id_Alumnado },
    {
      Tipo: 'DIRECTIVO_JUSTIFICANTE_ESTADO',
      Titulo: 'Solicitud eliminada',
      Mensaje: `${diasDe(una)}: ${una.Tipo}. Tu justificante ya no está en revisión. Si aún lo necesitas, envíalo de nuevo o acude a Servicios Escolares.`,
      Origen_Rol: 'DIRECTIVO',
      Id_Alumnado,
    },
  );
}

/**
 * Tells from which day to which one nothing excuses the student any more. The office corrects an approval by another one, and
 * deletes what it had approved twice.
 */
function avisarDeAprobadaBorrada(tienda: Tienda, alumno: Alumno, una: Justificacion): void {
  const sigueSinFalta = (fecha: Dia) => estaJustificado(tienda, alumno, fecha) || tienda.descansa(alumno, fecha);
  let { Fecha_Inicio, Fecha_Fin } = una;
  while (Fecha_Inicio <= Fecha_Fin && sigueSinFalta(Fecha_Inicio)) Fecha_Inicio = sumarDias(Fecha_Inicio, 1);
  if (Fecha_Inicio > Fecha_Fin) return;
  while (sigueSinFalta(Fecha_Fin)) Fecha_Fin = sumarDias(Fecha_Fin, -1);
  const descubierta = { ...una, Fecha_Inicio, Fecha_Fin };
  avisarDeDecision(tienda, alumno, descubierta, 'eliminada', 'Las faltas que cubría ya no están justificadas.');
}

/** Deletes a justification: what it alone had excused is an absence again. */
export function eliminarJustificacion(tienda: Tienda, una: Justificacion): void {
  tienda.justificaciones.splice(tienda.justificaciones.indexOf(una), 1);
  const alumno = tienda.alumnos.get(una.Id_Alumnado);
  if (alumno && una.Estado === 'Aprobada') avisarDeAprobadaBorrada(tienda, alumno, una);
  if (alumno && una.Estado === 'Pendiente') avisarDeSolicitudBorrada(tienda, alumno, una);
}

const cubreElDia = (
  { justificaciones }: Tienda,
  { Id_Alumnado }: Alumno,
  fecha: Dia,
  estado: Justificacion['Estado'],
): boolean =>
  justificaciones.some(
    (una) =>
      una.Id_Alumnado === Id_Alumnado && una.Estado === estado && una.Fecha_Inicio <= fecha && fecha <= una.Fecha_Fin,
  );

/** Tells whether an approved justification covers the student's absences of that day, at the gate and in class. */
export const estaJustificado = (tienda: Tienda, alumno: Alumno, fecha: Dia): boolean =>
  cubreElDia(tienda, alumno, fecha, 'Aprobada');

/** Tells whether a justification of that day still waits for the school's decision. */
export const esperaDictamen = (tienda: Tienda, alumno: Alumno, fecha: Dia): boolean =>
  cubreElDia(tienda, alumno, fecha, 'Pendiente');

/** Excuses a day at the gate that was missed, or is unknown, where a justification covers it. */
export function justificarDia(tienda: Tienda, alumno: Alumno, fecha: Dia, acceso: Acceso | null): Acceso | null {
  const falto = acceso ? acceso.Edo_de_asistencia === 'FALTA' : tienda.plantelDelDia(alumno, fecha) !== undefined;
  if (!falto || !estaJustificado(tienda, alumno, fecha)) return acceso;
  return { ...diaSinPasos(alumno, fecha), ...acceso, Edo_de_asistencia: 'JUSTIFICADO' };
}
