// Plans a day that suits how somebody lives.

import { taskTimeRange } from './agenda-time';
import { HOUR, minuteOfDay, minutesToClock, todayIsoDate } from './clock';
import type { LifeProfile } from './life-profile';
import type { TaskRecord } from './planning-records';
import type { TaskChanges } from './tasks';

/** The minutes at which a block may begin: each half hour from seven in the morning to nine in the evening. */
const STARTS = Array.from({ length: 29 }, (_, half) => 7 * HOUR + half * 30);

/** Finds the first free hour from the preferred one on, else the last one before it; none that has passed. */
function freeHour(preferred: number, ofTheDay: readonly TaskRecord[], earliest: number): number | undefined {
  const taken = ofTheDay.map(taskTimeRange).filter((range) => range.tieneHorario);
  const free = STARTS.filter(
    (start) =>
      start >= earliest &&
      taken.every(({ inicioMinutosDia, finMinutosDia }) => start + HOUR <= inicioMinutosDia || start >= finMinutosDia),
  );
  return free.find((start) => start >= preferred) ?? free.at(-1);
}

/** Gives the study block a free hour; on a day without one it is a flexible task. */
function studyTime(
  { horarioPicoEnergia }: LifeProfile,
  date: string,
  tasks: readonly TaskRecord[],
  now: Date,
): TaskChanges {
  const ofTheDay = tasks.filter(({ fechaProgramada }) => fechaProgramada === date);
  const earliest = date === todayIsoDate(now) ? minuteOfDay(now) : 0;
  const start = freeHour((horarioPicoEnergia === 'MANANA' ? 9 : 16) * HOUR, ofTheDay, earliest);
  if (start === undefined) return { tipoTarea: 'FLEX' };
  return { tipoTarea: 'FIJA', horaInicio: minutesToClock(start), horaFin: minutesToClock(start + HOUR) };
}

/** Plans a day's tasks around `tasks`, which are in the agenda already. */
export function routineFor(
  profile: LifeProfile,
  fechaProgramada: string,
  tasks: readonly TaskRecord[],
  now = new Date(),
): TaskChanges[] {
  const { estudia, trabaja, haceEjercicio, objetivosCortoPlazo, objetivosMedianoPlazo } = profile;
  const study: TaskChanges = {
    titulo: 'Bloque de estudio profundo (Meta prioritaria)',
    descripcion: `Enfoque alineado a: ${objetivosCortoPlazo || 'Dominar temas clave'}`,
    ...studyTime(profile, fechaProgramada, tasks, now),
    prioridad: 'ALTA',
    energiaRequerida: 'ALTA',
    categoria: 'ESTUDIO',
    minutosEstimados: 45,
    minutosDescansoSugerido: 10,
  };
  const work: TaskChanges = {
    titulo: 'Avance de entregable clave de trabajo',
    descripcion: `Misión flexible para avanzar ${objetivosMedianoPlazo || 'proyectos profesionales'}`,
    tipoTarea: 'FLEX',
    prioridad: 'ALTA',
    energiaRequerida: 'MEDIA',
    categoria: 'TRABAJO',
    minutosEstimados: 40,
    minutosDescansoSugerido: 8,
  };
  const exercise: TaskChanges = {
    titulo: 'Sesión de activación física y bienestar',
    descripcion: 'Recarga de energía física y claridad mental',
    tipoTarea: 'FLEX',
    prioridad: 'MEDIA',
    energiaRequerida: 'MEDIA',
    categoria: 'BIENESTAR',
    minutosEstimados: 30,
    minutosDescansoSugerido: 5,
  };
  const anything: TaskChanges = {
    titulo: 'Sesión Flowtime de enfoque en objetivo principal',
    descripcion: objetivosCortoPlazo || 'Avance estratégico del día',
    tipoTarea: 'FLEX',
    prioridad: 'ALTA',
    energiaRequerida: 'MEDIA',
    categoria: 'PERSONAL',
    minutosEstimados: 35,
    minutosDescansoSugerido: 7,
  };
  const theirs = [estudia && study, trabaja && work, haceEjercicio && exercise].filter((task) => !!task);
  return (theirs.length ? theirs : [anything]).map((task) => ({ ...task, fechaProgramada }));
}
