import { idDe, primero, type Registro } from '../../../runtime/registro';

const alumnosDe = (lista: unknown): string[] =>
  (Array.isArray(lista) ? lista : []).map((fila: Registro) => idDe(primero(fila, 'id_alumnado', 'idAlumnado')));

/** A record's name, of what the server knows it by. */
export const unir = (...partes: unknown[]) => partes.map(idDe).join('/');

const deCalificaciones = ({ idActividad, calificaciones, idPeriodo, idMateria, idGrupo }: Registro): string[] =>
  idActividad
    ? alumnosDe(calificaciones).map((alumno) => unir('actividad', idActividad, alumno))
    : [unir('periodo', idPeriodo, idMateria, idGrupo)];

/** Queues whose requests screens also send by themselves. */
export type ColaCompartida = 'asistencia' | 'calificaciones' | 'agenda';

/** The server's records that a request of these would write, as its body names them. */
export const REGISTROS_DEL_CUERPO: Record<ColaCompartida, (cuerpo: Registro) => string[]> = {
  asistencia: ({ id_horario_clase, fecha, asistencias }) =>
    alumnosDe(asistencias).map((alumno) => unir(id_horario_clase, fecha, alumno)),
  calificaciones: deCalificaciones,
  agenda: ({ id_evento }) => (id_evento ? [idDe(id_evento)] : []),
};
