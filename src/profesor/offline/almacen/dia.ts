// What of a copy holds for one day only, and which names the roll call gives a class.
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { primero, type Registro } from '../../../runtime/registro';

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

const NOMBRES_DEL_PASE = {
  Id_Horario_Clase: ['idHorarioClase', 'id_horario_clase', 'Id_Clase', 'id'],
  Nombre_Materia: ['nombre_materia', 'materia'],
  Nombre_Grupo: ['nombre_grupo', 'grupo'],
  Hora_Inicio: ['hora_inicio', 'horaInicio'],
  Hora_Fin: ['hora_fin', 'horaFin'],
};

/** A class of the home's list or of the timetable, under the names that the roll call reads too. */
export const comoClaseDelPase = (clase: Registro): Registro => ({
  ...clase,
  ...Object.fromEntries(
    Object.entries(NOMBRES_DEL_PASE)
      .map(([nombre, otros]) => [nombre, primero(clase, nombre, ...otros)])
      .filter(([, valor]) => valor),
  ),
});

const DIAS = ['domingo', 'lunes', 'martes', 'miercoles', 'jueves', 'viernes', 'sabado'];
const sinAcentos = (texto: unknown) => String(texto).normalize('NFD').replace(/\p{M}/gu, '').trim().toLowerCase();

/** The classes that the weekly timetable has on that day. */
export function clasesDelHorario(horario: Registro[], fecha: string): Registro[] {
  const dia = DIAS[parseFechaSegura(fecha)?.getDay() ?? -1];
  return horario
    .filter((clase) => sinAcentos(primero(clase, 'dia_semana', 'Dia_Semana')) === dia)
    .map(comoClaseDelPase);
}
