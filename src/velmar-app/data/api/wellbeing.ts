// Asks how full a day is, what to do next in somebody's mood, and what a month was like.
import { type ActivityLogMonth, activityLogMonth, logWith } from '../../engine/activity-log';
import { type BalanceReading, moodOn, readBalance, withMood } from '../../engine/balance';
import { todayIsoDate } from '../../engine/clock';
import { type MoodRecommendation, type MoodRequest, recommendByMood } from '../../engine/mood';
import { type RouletteRequest, type RouletteSpin, spinRoulette } from '../../engine/roulette';
import { knownMoods } from '../known-moods';
import { isWaiting } from '../outbox';
import { knowsMore, missingOf, whenKnown } from '../own-figures';
import { changeRecords, keepCopy, readRecords, type VelmarRecords } from '../records';
import { ask, unlessReached } from './ask';
import { listarTareas } from './tasks';

const monthOf = ({ fecha }: { fecha?: string }) => (fecha || todayIsoDate()).slice(0, 7);

export interface MoodAnswer extends MoodRecommendation {
  /** Why there may be more to do than this device knows. */
  missing?: string | undefined;
}

/** Suggests what to do next. A check-in that the device answers stays on the device. */
export const recomendarPorAnimo = (request: MoodRequest): Promise<MoodAnswer> =>
  ask<MoodAnswer>('POST', '/animo/recomendar', request).catch(
    unlessReached(() =>
      changeRecords((records) => {
        const { cachedTasks: tasks, cachedInbox: inbox, moodHistory: history } = records;
        const recent = records.cachedDashboard?.estadosAnimoRecientes ?? [];
        const result = recommendByMood({ tasks, inbox, history, recent }, request);
        records.moodHistory = result.history;
        return { ...result.recommendation, missing: missingOf(records, monthOf(request)) };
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

/** Lists overdue tasks of months that never came, without those that a waiting change is about. */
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

/** Reads a day's balance by the server's counts, or the device's while these know more; the mood is the day's own. */
export const obtenerSemaforoEquilibrio = (fecha: string): Promise<BalanceReading> =>
  ask<BalanceReading>('GET', `/ia/semaforo-equilibrio?fecha=${fecha}`).then(
    (reading) =>
      keepCopy((records) => {
        if (fecha === todayIsoDate()) records.cachedOverdue = reading.idsTareasVencidas;
        if (knowsMore(records, fecha.slice(0, 7))) return readBalanceHere(records, fecha);
        return records.cachedDashboard ? withMood(reading, moodOn(fecha, knownMoods(records))) : reading;
      }),
    unlessReached(async () => {
      const records = await readRecords();
      return whenKnown(records, fecha.slice(0, 7), () => readBalanceHere(records, fecha));
    }),
  );

const readLogHere = (records: Readonly<VelmarRecords>, month: string) =>
  activityLogMonth({ tasks: records.cachedTasks, inbox: records.cachedInbox, moods: knownMoods(records) }, month);

/**
 * Puts the tasks and thoughts of this device into the server's month, after a new look at its tasks. Check-ins and
 * patterns are the server's own: the device keeps only the latest.
 */
async function withOwnDays(log: ActivityLogMonth, month: string): Promise<ActivityLogMonth> {
  const [anio, mes] = month.split('-').map(Number);
  await listarTareas({ anio, mes });
  const { cachedTasks: tasks, cachedInbox: inbox } = await readRecords();
  const moods = log.dias.flatMap(({ fecha, registrosAnimo }) =>
    (registrosAnimo ?? []).map((mood) => ({ ...mood, horaSeleccion: mood.hora, fechaRegistro: fecha })),
  );
  return { ...log, dias: activityLogMonth({ tasks, inbox, moods }, month).dias };
}

export const obtenerBitacoraCalendario = (mes: string): Promise<ActivityLogMonth> =>
  ask<ActivityLogMonth>('GET', `/bitacora?mes=${mes}`).then(
    async (log) => {
      const records = await readRecords();
      return logWith(knowsMore(records, mes) ? await withOwnDays(log, mes) : log, records.moodHistory);
    },
    unlessReached(async () => {
      const records = await readRecords();
      return whenKnown(records, mes, () => readLogHere(records, mes));
    }),
  );
