// The teacher's week: classes that come back every week at the same hour.

import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, primero, type Registro, texto } from '../../../runtime/registro';
import { traerConCopia } from '../con-copia';
import { copias } from '../dispositivo';

const horaEscrita = (fila: Registro, ...campos: string[]) =>
  formatearHoraCorta(/\d{1,2}:\d{2}/.exec(texto(fila, ...campos))?.[0]);

/** Reads a class of the timetable, of the server or of the device's copy. */
export const leerClaseSemanal = (fila: Registro) => ({
  id: idDe(primero(fila, 'id_horario_clase', 'Id_Horario_Clase', 'idHorarioClase')),
  /** "Lunes" to "Sábado", with accents. */
  dia: texto(fila, 'dia_semana', 'Dia_Semana'),
  /** `HH:MM` as it was written, in no time zone; "--:--" where there is none. */
  inicio: horaEscrita(fila, 'hora_inicio', 'Hora_Inicio', 'horaInicio'),
  fin: horaEscrita(fila, 'hora_fin', 'Hora_Fin', 'horaFin'),
  materia: texto(fila, 'nombre_materia', 'Nombre_Materia', 'NomMat', 'Materia', 'materia'),
  grado: texto(fila, 'grado', 'Grado'),
  grupo: texto(fila, 'grupo', 'Grupo', 'nombre_grupo', 'Nombre_Grupo'),
  aula: texto(fila, 'aula', 'Aula'),
  turno: texto(fila, 'turno', 'Turno'),
  /** The class as the device keeps it, with the server's field names. */
  enCopia: fila,
});

export type ClaseSemanal = ReturnType<typeof leerClaseSemanal>;

const pedirFilas = (filtros = {}) =>
  pedir('/api/profesor-asistencia/horario-semanal', { filtros, leer: ({ data }) => listaDe(data, (fila) => fila) });

/** Asks for the week, and stores it, also when it has no classes left. */
export async function pedirHorario(): Promise<ClaseSemanal[]> {
  const filas = await pedirFilas();
  await copias()?.guardarHorario(filas);
  return filas.map(leerClaseSemanal);
}

async function horarioGuardado(): Promise<ClaseSemanal[] | null> {
  const filas = await copias()?.obtenerHorario();
  return filas ? listaDe(filas, leerClaseSemanal) : null;
}

/** Gives the week with the classes that were given this year and are no longer in it. The device's copy lacks those. */
export const traerClasesDadas = async (): Promise<ClaseSemanal[]> =>
  (await traerConCopia(async () => (await pedirFilas({ anteriores: 1 })).map(leerClaseSemanal), horarioGuardado)).datos;

/** Gives the week from the server, else the device's copy. */
export const traerHorario = async (): Promise<ClaseSemanal[]> =>
  (await traerConCopia(pedirHorario, horarioGuardado)).datos;
