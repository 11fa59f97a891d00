// What of a copy holds for one day only.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { primero, type Registro } from '../../../runtime/registro';
import { conSusNombres } from '../../comun/datos/clases';
import { nombreDelDia } from '../../comun/horas';

const DE_LA_SESION = ['Asistencia_Tomada', 'clase_activa', 'estado_lista'];

const DE_LA_LISTA = [
  // Mark
  ...['Estado_Asistencia', 'estado_asistencia', 'estado_actual', 'Estado_Final'],
  // Pass
  ...['en_salida_temporal', 'hora_salida_temporal', 'Hora_Salida_Temporal', 'minutos_en_banio', 'Minutos_En_Banio'],
  ...['estado_previo_banio', 'estado_previo'],
  // Entry at the gate
  ...['estatus_plantel', 'Estatus_Plantel', 'hora_acceso_plantel', 'Hora_Acceso_Plantel', 'alerta_evasion'],
  ...['Alerta_Evasion', 'minutos_desde_entrada', 'Minutos_Desde_Entrada'],
];

const enOtroDia = (campos: string[], fecha: string, fila: Registro): Registro =>
  fila.fecha === fecha ? fila : Object.fromEntries(Object.entries(fila).filter(([campo]) => !campos.includes(campo)));

/** The same class slot comes back every week: only on its own day has its roll been taken. */
export const claseEn = (fecha: string, fila: Registro) => enOtroDia(DE_LA_SESION, fecha, fila);

/** The students of a class on any day; their marks only on the day they were made. */
export const alumnoEn = (fecha: string, fila: Registro) => enOtroDia(DE_LA_LISTA, fecha, fila);

/** The classes that the weekly timetable has on that day. */
export function clasesDelHorario(horario: Registro[], fecha: string): Registro[] {
  const dia = parseFechaSegura(fecha);
  if (!dia) return [];
  const nombre = normalizarTextoBusqueda(nombreDelDia(dia));
  return horario
    .filter((clase) => normalizarTextoBusqueda(primero(clase, 'dia_semana', 'Dia_Semana')) === nombre)
    .map(conSusNombres);
}
