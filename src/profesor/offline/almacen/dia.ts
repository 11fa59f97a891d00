// Fields of classes and students that hold for one day only. A copy that is read for another day lacks them.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { primero, type Registro, texto } from '../../../runtime/registro';
import { conSusNombres } from '../../comun/datos/clases';
import { idDeAlumno } from '../../comun/datos/id-de-alumno';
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

/** Gives a stored class as it is on a day. It comes back every week: its roll was only taken on the day of the copy. */
export const claseEn = (fecha: string, fila: Registro) => enOtroDia(DE_LA_SESION, fecha, fila);

/** Gives a stored student as he is on a day: his mark is only that of the day of the copy. */
export const alumnoEn = (fecha: string, fila: Registro) => enOtroDia(DE_LA_LISTA, fecha, fila);

/** Gives a class's downloaded students with what only the device's copy knows of its own day. */
export function conSuDia(alumnos: Registro[], copia: Registro[]): Registro[] {
  const anteriores = new Map(copia.map((fila) => [idDeAlumno(fila), fila]));
  return alumnos.map((alumno) => {
    const suya = Object.entries(anteriores.get(idDeAlumno(alumno)) ?? {});
    const delDia = suya.filter(([campo]) => DE_LA_LISTA.includes(campo));
    return { ...alumnoEn('', alumno), ...Object.fromEntries(delDia) };
  });
}

/** Tells whether a class was read in a school year that is over by then: in the next one others may sit in it. */
const esDeOtroCiclo = (clase: Registro, fecha: string) => {
  const fin = texto(clase, 'Fin_Ciclo');
  return fin !== '' && fin < fecha;
};

/** Gives the classes that the weekly timetable has on a day. */
export function clasesDelHorario(horario: Registro[], fecha: string): Registro[] {
  const dia = parseFechaSegura(fecha);
  if (!dia) return [];
  const nombre = normalizarTextoBusqueda(nombreDelDia(dia));
  return horario
    .filter((clase) => normalizarTextoBusqueda(primero(clase, 'dia_semana', 'Dia_Semana')) === nombre)
    .filter((clase) => !esDeOtroCiclo(clase, fecha))
    .map(conSusNombres);
}
