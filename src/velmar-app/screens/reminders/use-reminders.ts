import { useCallback, useEffect, useRef, useState } from 'preact/hooks';
import { evaluarRecordatorios, marcarRecordatoriosLeidos } from '../../data/api/reminders';
import { companionWorker } from '../../data/companion-worker';
import { onDataSynced } from '../../data/sync-state';
import type {
  FixedTaskNow,
  ReminderItem,
  RemindersEvaluation,
  RemindersSummary,
  TaskRecord,
} from '../../engine/planning-records';
import { isTimely, isToCome, withAllRead } from '../../engine/reminders';
import { useIsHere } from '../comun/is-here';
import { reasonOf } from '../comun/reason';

const EVERY_MS = 45_000;

/** Has the worker show a reminder on the device: on a phone a page can't. */
async function notify({ titulo, mensaje }: ReminderItem): Promise<void> {
  if (!('Notification' in window) || Notification.permission !== 'granted') return;
  const worker = await companionWorker();
  await worker?.showNotification(titulo, { body: mensaje, icon: './icono_velmar.png', data: { url: './' } });
}

type Shown = Pick<RemindersEvaluation, 'recordatorios'> & Partial<Pick<RemindersEvaluation, 'resumenHoy'>>;

/** Drops a next task that has begun already: servers name it all the same. */
const withNextToCome = ({ proximaFija, ...summary }: RemindersSummary): RemindersSummary => ({
  ...summary,
  proximaFija: proximaFija && isToCome(proximaFija) ? proximaFija : null,
});

interface RemindersOptions {
  todayTasks: readonly TaskRecord[];
  tell(message: string): void;
  /** Is told at each evaluation the fixed tasks whose time it is. */
  startFixedTasks(tasks: readonly FixedTaskNow[]): void;
}

export function useReminders({ todayTasks, tell, startFixedTasks }: RemindersOptions) {
  const [shown, setShown] = useState<Shown | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  const [toast, setToast] = useState<ReminderItem | null>(null);
  const last = useRef(Promise.resolve());
  const timesRead = useRef(0);
  const start = useRef(startFixedTasks);
  start.current = startFixedTasks;

  const isHere = useIsHere();
  const ask = useCallback(async () => {
    if (!isHere()) return;
    const before = timesRead.current;
    try {
      const { recordatorios = [], resumenHoy, alertasNuevas: [alert] = [] } = await evaluarRecordatorios();
      const reminders = timesRead.current === before ? recordatorios : withAllRead({ recordatorios }).recordatorios;
      setShown({ recordatorios: reminders, resumenHoy: resumenHoy && withNextToCome(resumenHoy) });
      setFailure(null);
      if (resumenHoy?.tareasFijasEnHoraActual?.length) start.current(resumenHoy.tareasFijasEnHoraActual);
      if (alert) {
        setToast(alert);
        await notify(alert);
      }
    } catch (error) {
      setFailure(reasonOf(error, 'No se pudieron leer tus recordatorios.'));
    }
  }, [isHere]);

  /** Asks for reminders, one request after the other: a new one comes with a single answer, which must not be overtaken. */
  const evaluate = useCallback(() => {
    last.current = last.current.then(ask);
  }, [ask]);

  useEffect(() => {
    evaluate();
    const evaluating = setInterval(evaluate, EVERY_MS);
    const ignoreSynced = onDataSynced(evaluate);
    return () => {
      clearInterval(evaluating);
      ignoreSynced();
    };
  }, [evaluate]);

  const markRead = () => {
    timesRead.current += 1;
    setShown((before) => before && { ...before, recordatorios: withAllRead(before).recordatorios });
    marcarRecordatoriosLeidos().catch((error) =>
      tell(reasonOf(error, 'Tus recordatorios no se marcaron como leídos.')),
    );
  };

  return {
    shown,
    failure,
    toast: toast && isTimely(toast, todayTasks) ? toast : null,
    evaluate,
    markRead,
    closeToast: () => setToast(null),
  };
}
