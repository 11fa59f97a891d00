import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Acceso } from '../../modelo/asistencia';
import type { Comprobante, Justificacion } from '../../modelo/seguimiento';
import type { Alumno, Dia, Usuario } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { archivarAviso, avisarDocentes } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { anunciarAcceso } from './anuncios';
import { idClase } from './historia';

type Solicitud = Pick<
  Justificacion,
  'Fecha_Inicio' | 'Fecha_Fin' | 'Tipo' | 'Motivo' | 'comprobante' | 'Usuario_Registro'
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
  else registrarJustificacion(tienda, alumno, solicitud);
  return !pendiente;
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
  const resultado = {
    Titulo: `Justificación ${Estado.toLowerCase()}`,
    Mensaje: [`${alumno.Nombre_Completo}, ${escribirDiaYMes(una.Fecha_Inicio)}: ${una.Tipo}.`, motivo]
      .filter(Boolean)
      .join(' '),
    Origen_Rol: 'DIRECTIVO',
    Id_Alumnado: una.Id_Alumnado,
  } as const;
  const archivar = (portal: 'alumno' | 'tutor', destinatario: number, Tipo: string) =>
    archivarAviso(tienda, { portal, destinatario }, { Tipo, ...resultado });
  archivar('alumno', una.Id_Alumnado, 'DIRECTIVO_JUSTIFICANTE_ESTADO');
  for (const { Id } of tienda.tutoresDe(una.Id_Alumnado)) archivar('tutor', Id, 'JUSTIFICACION_RESUELTA');
  if (Estado !== 'Aprobada') return;
  anunciarAcceso(tienda, alumno);
  avisarDocentes(tienda, alumno, { ...resultado, Tipo: 'DIRECTIVO_JUSTIFICANTE_AVALADO' });
}

/** Deletes a justification: what it had excused is an absence again. */
export function eliminarJustificacion(tienda: Tienda, una: Justificacion): void {
  tienda.justificaciones.splice(tienda.justificaciones.indexOf(una), 1);
  const alumno = tienda.alumnos.get(una.Id_Alumnado);
  if (alumno && una.Estado === 'Aprobada') anunciarAcceso(tienda, alumno);
}

/** Tells whether an approved justification covers the student's absences of that day, at the gate and in class. */
export const estaJustificado = ({ justificaciones }: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): boolean =>
  justificaciones.some(
    (una) =>
      una.Id_Alumnado === Id_Alumnado &&
      una.Estado === 'Aprobada' &&
      una.Fecha_Inicio <= fecha &&
      fecha <= una.Fecha_Fin,
  );

/** Excuses a day at the gate that was missed, or is unknown, where a justification covers it. */
export function justificarDia(tienda: Tienda, alumno: Alumno, fecha: Dia, acceso: Acceso | null): Acceso | null {
  const falto = acceso ? acceso.Edo_de_asistencia === 'FALTA' : tienda.plantelDelDia(alumno, fecha) !== undefined;
  if (!falto || !estaJustificado(tienda, alumno, fecha)) return acceso;
  return {
    Id_Asistencia: idClase(alumno.Id_Alumnado, fecha),
    Id_Alumnado: alumno.Id_Alumnado,
    Fech_Asis: fecha,
    Hora_ingreso: null,
    Hora_salida: null,
    Metodo_Verificacion: 'MANUAL',
    Retrasos: 0,
    Adelantos: 0,
    ...acceso,
    Edo_de_asistencia: 'JUSTIFICADO',
  };
}
