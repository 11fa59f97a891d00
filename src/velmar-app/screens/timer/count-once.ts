// Lets each minute count once for a task, whatever clocks run.
import { useRef } from 'preact/hooks';
import { byThisClock } from '../../data/server-clock';
import { resolveTaskId } from '../../data/sync-state';
import { isDone, type TaskRecord } from '../../engine/planning-records';
import { useChange } from '../comun/use-change';
import { asOf, endWithTask, type Flowtime, giveWay } from './flowtime-state';
import type { useFocusClock } from './focus-clock';
import type { PomodoroSettings } from './pomodoro-record';
import * as countdown from './pomodoro-state';
import { isRunning } from './run';
import { isNewerElsewhere } from './stored-clock';

/**
 * Gives the task that a Pomodoro counts for, if any. A fixed task whose clock has started by itself has its hour already,
 * whatever else runs in it.
 */
export function pomodoroTaskOf(clock: countdown.Pomodoro, flowtime: Flowtime, task: TaskRecord | null): number | null {
  const isHourCounted = flowtime.autoActivadaFija && isRunning(flowtime);
  const isLinked = countdown.withLink(clock, task !== null).pomoVinculado;
  return task && isLinked && !isHourCounted ? resolveTaskId(task.idTarea) : null;
}

interface Counting {
  task: TaskRecord | null;
  flow: ReturnType<typeof useFocusClock<Flowtime>>;
  pomo: ReturnType<typeof useFocusClock<countdown.Pomodoro>>;
  settings: PomodoroSettings;
  pomodoroTask: number | null;
}

/** Ends what counts for a task that is ticked off. Another device may have done so long before this one heard of it. */
function useTaskEnd({ task, flow, pomo, settings }: Counting): void {
  const idTarea = task && resolveTaskId(task.idTarea);
  const isTaskDone = task !== null && isDone(task);
  const untilDone = (now: number) => (task?.fechaCompletada ? Math.min(now, byThisClock(task.fechaCompletada)) : now);

  const openTask = useRef<number | null>(null);
  useChange([idTarea, isTaskDone], () => {
    const wasOpen = openTask.current === idTarea;
    openTask.current = isTaskDone ? null : idTarea;
    // The task may be open again, or the answer that named a restored clock's session was lost.
    if (!isTaskDone) pomo.act((clock) => ({ clock, begins: countdown.needsSession(clock) }));
    // Where another tab has finished the task, it may have started the next one.
    if (!isTaskDone || !wasOpen || isNewerElsewhere()) return;
    flow.act((clock, now) => endWithTask(clock, untilDone(now)));
    // The next block counts again for the task that the Pomodoro shows.
    pomo.act((clock, now) => ({ ...countdown.countAnew(clock, settings, untilDone(now)), begins: false }));
  });
}

export function useCountOnce(counting: Counting): void {
  const { flow, pomo, settings, pomodoroTask } = counting;
  // Of two clocks for the same task, the one that started later pauses the other.
  useChange([flow.clock, pomo.clock, pomodoroTask], () => {
    const { modoDescanso, run } = asOf(flow.latest(), Date.now());
    const flowStart = modoDescanso ? null : run.startedAtEpochMs;
    const pomodoroStart = pomodoroTask === null ? null : pomo.latest().run.startedAtEpochMs;
    if (flowStart === null || pomodoroStart === null) return;
    if (flowStart > pomodoroStart) pomo.act((clock) => countdown.giveWay(clock, settings, flowStart));
    else flow.act((clock) => giveWay(clock, pomodoroStart));
  });

  const countedTask = useRef(pomodoroTask);
  useChange([pomodoroTask], () => {
    const before = countedTask.current;
    countedTask.current = pomodoroTask;
    if (resolveTaskId(before ?? 0) !== (pomodoroTask ?? 0) && !isNewerElsewhere())
      pomo.act((clock, now) => countdown.countAnew(clock, settings, now));
  });
  useTaskEnd(counting);
}
