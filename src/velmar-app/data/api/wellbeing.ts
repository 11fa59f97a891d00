// How somebody feels, how full the day is, what to do next, and what became of it.
import { type ActivityLogMonth, activityLogMonth, logWith } from '../../engine/activity-log';
import { type BalanceReading, moodOn, readBalance, withMood } from '../../engine/balance';
import { todayIsoDate } from '../../engine/clock';
import { type MoodRecommendation, type MoodRequest, recommendByMood } from '../../engine/mood';
import { type RouletteRequest, type RouletteSpin, spinRoulette } from '../../engine/roulette';
import { knownMoods } from '../known-moods';
import { isWaiting } from '../outbox';
import { changeRecords, keepCopy, readRecord, readRecords, type VelmarRecords } from '../records';
import { ask, unlessReached } from './ask';

const NEVER_CAME = 'Sin conexión: estos datos aún no han llegado a este dispositivo.';

/** Figures of what never reached this device would be wrong. */
const isKnown = ({ cachedMonths, wholeLists, cachedDashboard }: Readonly<VelmarRecords>, month: string) =>
  cachedMonths.includes(month) && wholeLists.includes('cachedInbox') && cachedDashboard !== null;

const monthOf = ({ fecha }: { fecha?: string }) => (fecha || todayIsoDate()).slice(0, 7);

export function whenKnown<Answer>(records: Readonly<VelmarRecords>, month: string, answer: () => Answer): Answer {
  if (!isKnown(records, month)) throw new Error(NEVER_CAME);
  return answer();
}

export interface MoodAnswer extends MoodRecommendation {
  /** Why there may be more to do than this device knows. */
  missing?: string | undefined;
}

/** A check-in that the device answers stays on the device. */
export const recomendarPorAnimo = (request: MoodRequest): Promise<MoodAnswer> =>
  ask<MoodAnswer>('POST', '/animo/recomendar', request).catch(
    unlessReached(() =>
      changeRecords((records) => {
        const { cachedTasks: tasks, cachedInbox: inbox, moodHistory: history } = records;
        const recent = records.cachedDashboard?.estadosAnimoRecientes ?? [];
        const result = recommendByMood({ tasks, inbox, history, recent }, request);
        records.moodHistory = result.history;
        const missing = isKnown(records, monthOf(request)) ? undefined : NEVER_CAME;
        return { ...result.recommendation, missing };
      }),
    ),
  );

export const girarRuletaActividades = (request: RouletteRequest = {}): Promise<RouletteSpin> =>
  ask<RouletteSpin>('POST', '/ruleta/girar', request).catch(
    unlessReached(async () => {
      const records = await readRecords();
      const { cachedTasks: tasks, cachedInbox: inbox } = records;
      const spin = spinRoulette({ tasks, inbox }, request);
      return spin.seleccion ? spin : whenKnown(records, monthOf(request), () => spin);
    }),
  );

/** Overdue tasks of months that never came, unless something that waits has changed them. */
const overdueElsewhere = ({ cachedOverdue, cachedTasks, outbox }: Readonly<VelmarRecords>, date: string) =>
  date < todayIsoDate()
    ? []
    : cachedOverdue.filter(
        (id) => !cachedTasks.some(({ idTarea }) => idTarea === id) && !isWaiting(outbox, { entity: 'tareas', id }),
      );

const readBalanceHere = (records: Readonly<VelmarRecords>, date: string) =>
  readBalance(
    {
      tasks: records.cachedTasks,
      inbox: records.cachedInbox,
      moods: knownMoods(records),
      overdueElsewhere: overdueElsewhere(records, date),
    },
    date,
  );

const isCounted = /_(TAREA|SESION|BUZON)$/;

/** The server's counts, but the device's while it has changes that the server doesn't know; the mood is the day's own. */
export const obtenerSemaforoEquilibrio = (fecha: string): Promise<BalanceReading> =>
  ask<BalanceReading>('GET', `/ia/semaforo-equilibrio?fecha=${fecha}`).then(
    (reading) =>
      keepCopy((records) => {
        if (fecha === todayIsoDate()) records.cachedOverdue = reading.idsTareasVencidas;
        const isAhead = records.outbox.some(({ type }) => isCounted.test(type));
        if (isAhead && isKnown(records, fecha.slice(0, 7))) return readBalanceHere(records, fecha);
        return records.cachedDashboard ? withMood(reading, moodOn(fecha, knownMoods(records))) : reading;
      }),
    unlessReached(async () => {
      const records = await readRecords();
      return whenKnown(records, fecha.slice(0, 7), () => readBalanceHere(records, fecha));
    }),
  );

export const obtenerBitacoraCalendario = (mes: string): Promise<ActivityLogMonth> =>
  ask<ActivityLogMonth>('GET', `/bitacora?mes=${mes}`).then(
    async (log) => logWith(log, await readRecord('moodHistory')),
    unlessReached(async () => {
      const records = await readRecords();
      const { cachedTasks: tasks, cachedInbox: inbox } = records;
      return whenKnown(records, mes, () => activityLogMonth({ tasks, inbox, moods: knownMoods(records) }, mes));
    }),
  );
