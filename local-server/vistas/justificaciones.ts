import { formatoDeFecha } from '../../src/runtime/formato/es-mx';
import type { Justificacion } from '../modelo/seguimiento';
import { fechaDe } from '../reloj';
import type { Falta } from '../tienda/asistencia/faltas';
import type { Tienda } from '../tienda/tienda';
import { bajo } from './nombres';

/** A justification as the staff decide it. */
export function vistaJustificacion(tienda: Tienda, una: Justificacion) {
  const { Id_Justificacion, Fecha_Inicio, Fecha_Fin, Tipo, Motivo, Estado, Fecha_Registro, Usuario_Registro } = una;
  const alumno = tienda.alumnos.get(una.Id_Alumnado);
  const aprobada = Estado === 'Aprobada' ? una.dictamen : null;
  const rechazada = Estado === 'Rechazada' ? una.dictamen : null;
  return {
    Id_Justificacion,
    Nombre_Alumno: alumno?.Nombre_Completo,
    Nro_Control: alumno?.Nro_de_Control,
    Fecha_Inicio,
    Fecha_Fin,
    Tipo,
    Motivo,
    Documento_URL: una.comprobante && `/api/justificaciones/${Id_Justificacion}/documento`,
    Estado,
    Fecha_Registro,
    Usuario_Registro,
    Fecha_Aprobacion: aprobada?.momento,
    Aprobado_Por: aprobada?.quien,
    Rechazado_Por: rechazada?.quien,
    Motivo_Rechazo: rechazada?.motivo,
  };
}

/** A justification as the student follows it. */
export const vistaSolicitud = ({ Fecha_Inicio, Tipo, Fecha_Registro, Estado, Motivo }: Justificacion) => ({
  ...bajo(Fecha_Inicio, 'Fecha_justificada', 'Fecha'),
  ...bajo(Tipo, 'Principal_Motivo', 'Motivo'),
  ...bajo(Fecha_Registro.slice(0, 10), 'Fecha_de_emision', 'FechaEmision'),
  ...bajo(Estado, 'Estado_justificacion', 'Estado'),
  ...bajo(Motivo, 'Detalle_Justificacion', 'Detalle'),
});

const enPalabras = formatoDeFecha('EEEE d de MMMM');

/** An absence as the student chooses it to explain it. */
export const vistaFalta = ({ fecha, materia }: Falta) => ({
  Fecha: fecha,
  FechaFormatted: enPalabras(fechaDe(fecha)),
  Materia: materia,
});
