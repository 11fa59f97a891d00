// Picks one open activity at random, for those who can't decide.

import { todayIsoDate } from './clock';
import { type InboxItem, isOpenInboxItem, type TaskRecord } from './planning-records';

export interface RouletteRequest {
  /** Candidates that the person has passed over, by `uid` or by the number of the task or thought. */
  excluirIds?: readonly (string | number)[];
  incluirBuzon?: boolean;
  soloHoy?: boolean;
  /** YYYY-MM-DD */
  fecha?: string;
}

export type RouletteCandidate = Pick<
  TaskRecord,
  | 'titulo'
  | 'descripcion'
  | 'categoria'
  | 'prioridad'
  | 'energiaRequerida'
  | 'minutosEstimados'
  | 'minutosDescansoSugerido'
  | 'fechaProgramada'
  | 'tipoTarea'
  | 'horaInicio'
  | 'horaFin'
> & {
  uid: string;
  origen: 'TAREA' | 'BUZON';
  idTarea: number | null;
  idPendiente: number | null;
  tareaOriginal: TaskRecord | null;
  pendienteOriginal: InboxItem | null;
};

export interface RouletteSpin {
  seleccion: RouletteCandidate | null;
  /** Counts those that were passed over too. */
  totalCandidatos: number;
  elegiblesRestantes?: number;
  alternativasRueda: Pick<RouletteCandidate, 'uid' | 'origen' | 'titulo' | 'categoria' | 'minutosEstimados'>[];
  mensajeRuleta: string;
}

const ofTask = (task: TaskRecord, day: string): RouletteCandidate => ({
  uid: `TAREA:${task.idTarea}`,
  origen: 'TAREA',
  idTarea: task.idTarea,
  idPendiente: null,
  titulo: task.titulo,
  descripcion: task.descripcion || '',
  categoria: task.categoria,
  prioridad: task.prioridad,
  energiaRequerida: task.energiaRequerida,
  minutosEstimados: Number(task.minutosEstimados) || 25,
  minutosDescansoSugerido: Number(task.minutosDescansoSugerido) || 5,
  fechaProgramada: task.fechaProgramada || day,
  tipoTarea: task.tipoTarea,
  horaInicio: task.horaInicio,
  horaFin: task.horaFin,
  tareaOriginal: task,
  pendienteOriginal: null,
});

const ofInboxItem = (item: InboxItem, day: string): RouletteCandidate => ({
  uid: `BUZON:${item.idPendiente}`,
  origen: 'BUZON',
  idTarea: null,
  idPendiente: item.idPendiente,
  titulo: item.pensamiento || item.titulo,
  descripcion: item.contextoNotas || item.consejoDesbloqueo || '',
  categoria: item.categoriaSugerida || 'PERSONAL',
  prioridad: item.complejidadNivel || 'MEDIA',
  energiaRequerida: item.energiaSugerida || 'MEDIA',
  minutosEstimados: Number(item.minutosRecomendados) || 20,
  minutosDescansoSugerido: Number(item.minutosDescansoSugerido) || 5,
  fechaProgramada: day,
  tipoTarea: 'FLEX',
  horaInicio: null,
  horaFin: null,
  tareaOriginal: null,
  pendienteOriginal: item,
});

function candidatesFrom(
  tasks: readonly TaskRecord[],
  inbox: readonly InboxItem[],
  { incluirBuzon, soloHoy }: RouletteRequest,
  day: string,
): RouletteCandidate[] {
  const open = tasks.filter(
    ({ estado, fechaProgramada }) =>
      (estado === 'PENDIENTE' || estado === 'EN_PROGRESO') && (!soloHoy || fechaProgramada === day),
  );
  const isLater = ({ fechaProgramada }: TaskRecord) => (fechaProgramada || '') > day;
  const thoughts = incluirBuzon === false ? [] : inbox.filter(isOpenInboxItem);
  return [
    ...open.filter((task) => !isLater(task)).map((task) => ofTask(task, day)),
    ...open.filter(isLater).map((task) => ofTask(task, day)),
    ...thoughts.map((item) => ofInboxItem(item, day)),
  ];
}

/** Spins the wheel. `random` is a number from 0 up to 1. */
export function spinRoulette(
  { tasks, inbox }: { tasks: readonly TaskRecord[]; inbox: readonly InboxItem[] },
  request: RouletteRequest = {},
  random = Math.random(),
): RouletteSpin {
  const candidates = candidatesFrom(tasks, inbox, request, request.fecha || todayIsoDate());
  const passedOver = new Set((request.excluirIds ?? []).map(String));
  const isLeft = ({ uid, idTarea, idPendiente }: RouletteCandidate) =>
    ![uid, idTarea, idPendiente].some((id) => id !== null && passedOver.has(String(id)));
  const left = candidates.filter(isLeft);
  const eligible = left.length ? left : candidates;
  const chosen = eligible[Math.floor(random * eligible.length)];
  if (!chosen)
    return {
      seleccion: null,
      totalCandidatos: 0,
      alternativasRueda: [],
      mensajeRuleta:
        'No tienes actividades pendientes en este momento. Disfruta tu tiempo libre o agrega una misión ligera cuando quieras.',
    };
  return {
    seleccion: chosen,
    totalCandidatos: candidates.length,
    elegiblesRestantes: eligible.length,
    alternativasRueda: candidates.slice(0, 8).map(({ uid, origen, titulo, categoria, minutosEstimados }) => ({
      uid,
      origen,
      titulo,
      categoria,
      minutosEstimados,
    })),
    mensajeRuleta: `La ruleta eligió al azar «${chosen.titulo}» (${chosen.minutosEstimados} min). Tú decides con total libertad: ¿la hacemos ahora o giramos otra opción?`,
  };
}
