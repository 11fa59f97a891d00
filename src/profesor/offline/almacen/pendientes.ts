import { idDe, primero, type Registro } from '../../../runtime/registro';
import type { Capturas, Cola } from './capturas';

const alumnosDe = (lista: unknown): string[] =>
  (Array.isArray(lista) ? lista : []).map((fila: Registro) => idDe(primero(fila, 'id_alumnado', 'idAlumnado')));

const unir = (...partes: unknown[]) => partes.map(idDe).join('/');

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

const REGISTROS: { [C in Cola]: (captura: Capturas[C]) => string[] } = {
  asistencia: (captura) => REGISTROS_DEL_CUERPO.asistencia({ ...captura }),
  movimientos: ({ id_horario_clase, id_alumnado }) => [unir(id_horario_clase, id_alumnado)],
  agenda: ({ payload }) => REGISTROS_DEL_CUERPO.agenda(payload),
  justificaciones: () => [],
  calificaciones: ({ tipo, payload }) => (tipo === 'CONSOLIDACION' ? [] : deCalificaciones(payload)),
  bitacora: () => [],
};

/** The server's records that a capture writes: two that share one must arrive in their order. */
export const registrosDe = <C extends Cola>(cola: C, captura: Capturas[C]): string[] => REGISTROS[cola](captura);
