// Starts the clock of a fixed task at its hour, once a day, whatever view the person is on.
import { useCallback, useEffect, useRef, useState } from 'preact/hooks';
import { deUnoEnUno } from '../../runtime/de-uno-en-uno';
import { isCountedElsewhere } from '../data/api/tasks';
import { resolveTaskId } from '../data/sync-state';
import { taskTimeRange } from '../engine/agenda-time';
import { minuteOfDay, todayIsoDate } from '../engine/clock';
import { type FixedTaskNow, isDone, isFixed, type TaskRecord } from '../engine/planning-records';
import { newTask } from '../engine/tasks';
import { News } from '../screens/comun/news';
import { isAnyClockRunning } from '../screens/timer/stored-clock';
import type { LiveTimerSnapshot } from './contract';
import type { useTimer } from './timer-handoff';

const KEY = 'tesmor_velmar_auto_fijas_v1';
const CHECK_MS = 15_000;

/** The tasks that have started by themselves, under their day. */
type AutoStarted = Record<string, number[]>;

function readAutoStarted(): AutoStarted {
  try {
    return JSON.parse(localStorage.getItem(KEY) ?? '{}') ?? {};
  } catch {
    return {};
  }
}

const startedOn = (date: string) => readAutoStarted()[date]?.map(resolveTaskId) ?? [];

function markAutoStarted(date: string, idTarea: number): void {
  const record = readAutoStarted();
  try {
    localStorage.setItem(KEY, JSON.stringify({ ...record, [date]: [...(record[date] ?? []), idTarea] }));
  } catch {
    // without room the task may start once more after the next reload
  }
}

/** Finds the fixed task whose time it is. One that goes on after midnight starts on its own day only. */
export function dueFixedTask(
  tasks: readonly TaskRecord[],
  now: Date,
  started: readonly number[],
): TaskRecord | undefined {
  const minute = minuteOfDay(now);
  return tasks.find((task) => {
    const { tieneHorario, inicioMinutosDia, finMinutosDia } = taskTimeRange(task);
    return (
      isFixed(task) &&
      !isDone(task) &&
      task.fechaProgramada === todayIsoDate(now) &&
      tieneHorario &&
      inicioMinutosDia <= minute &&
      minute < finMinutosDia &&
      !started.includes(resolveTaskId(task.idTarea))
    );
  });
}

interface AutoStartOptions {
  todayTasks: readonly TaskRecord[];
  liveTimer: LiveTimerSnapshot | null;
  handOff: ReturnType<typeof useTimer>['handOff'];
}

/** Stands in for a task that the server knows and this device doesn't yet. */
const taskFrom = ({ idTarea, ...running }: FixedTaskNow): TaskRecord =>
  newTask(
    { ...running, tipoTarea: 'FIJA', categoria: 'PERSONAL', prioridad: 'ALTA', minutosDescansoSugerido: 10 },
    { idTarea },
  );

type FindDue = (now: Date, started: readonly number[]) => TaskRecord | undefined;

export function useAutoStart({ todayTasks, liveTimer, handOff }: AutoStartOptions) {
  const [text, setText] = useState('');
  const startedHere = useRef<number[]>([]);
  const isClockRunning = useRef(false);
  isClockRunning.current = liveTimer?.activo ?? false;

  /** Starts a task that is due; one tab at a time looks, so that only one starts it. Its time counts on one device. */
  const startDue = useCallback(
    (findDue: FindDue) =>
      deUnoEnUno('tesmor-velmar-auto-inicio', async () => {
        const isBusy = () => isClockRunning.current || isAnyClockRunning();
        if (isBusy()) return;
        const now = new Date();
        const today = todayIsoDate(now);
        const task = findDue(now, [...startedOn(today), ...startedHere.current]);
        if (!task) return;
        const isElsewhere = await isCountedElsewhere(task.idTarea);
        if (isBusy() || startedHere.current.includes(task.idTarea)) return;
        startedHere.current.push(task.idTarea);
        markAutoStarted(today, task.idTarea);
        if (isElsewhere) return;
        handOff(task, { start: true, isFixedAutoStart: true });
        const { etiquetaRango } = taskTimeRange(task);
        setText(
          `Contador activado automáticamente en 2do plano para tu tarea fija "${task.titulo}" (${etiquetaRango}).`,
        );
      }),
    [handOff],
  );

  useEffect(() => {
    const check = () => startDue((now, started) => dueFixedTask(todayTasks, now, started));
    void check();
    const checking = setInterval(check, CHECK_MS);
    return () => clearInterval(checking);
  }, [todayTasks, startDue]);

  /** Starts one of the tasks that the reminders call running, if it is their time by the person's own clock too. */
  const startFixedTasks = (running: readonly FixedTaskNow[]) => {
    const tasks = running.map((one) => {
      const id = resolveTaskId(one.idTarea);
      return todayTasks.find(({ idTarea }) => resolveTaskId(idTarea) === id) ?? taskFrom(one);
    });
    void startDue((now, started) => dueFixedTask(tasks, now, started));
  };

  const isRunning = liveTimer?.autoActivadaFija;
  return {
    notice: <News text={isRunning ? text : ''} close="Entendido" onClose={() => setText('')} />,
    startFixedTasks,
  };
}
