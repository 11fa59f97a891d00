// How somebody feels, how full the day is, what to do next, and what became of it.
import { type ActivityLogMonth, activityLogMonth } from '../../engine/activity-log';
import { type BalanceReading, readBalance } from '../../engine/balance';
import { type MoodRecommendation, type MoodRequest, recommendByMood } from '../../engine/mood';
import { type RouletteRequest, type RouletteSpin, spinRoulette } from '../../engine/roulette';
import { changeRecords, readRecords, type VelmarRecords } from '../records';
import { ask, unlessReached } from './ask';

const recentMoodsOf = ({ cachedDashboard }: Readonly<VelmarRecords>) => cachedDashboard?.estadosAnimoRecientes ?? [];

/** Figures of what never reached this device would be wrong. */
export function whenKnown<Answer>(records: Readonly<VelmarRecords>, month: string, answer: () => Answer): Answer {
  const { cachedMonths, wholeLists, cachedDashboard } = records;
  const isKnown = cachedMonths.includes(month) && wholeLists.includes('cachedInbox') && cachedDashboard;
  if (!isKnown) throw new Error('Sin conexión: estos datos aún no han llegado a este dispositivo.');
  return answer();
}

/** A check-in that the device answers stays on the device. */
export const recomendarPorAnimo = (request: MoodRequest): Promise<MoodRecommendation> =>
  ask<MoodRecommendation>('POST', '/animo/recomendar', request).catch(
    unlessReached(() =>
      changeRecords((records) => {
        const { cachedTasks: tasks, cachedInbox: inbox, moodHistory: history } = records;
        const result = recommendByMood({ tasks, inbox, history, recent: recentMoodsOf(records) }, request);
        records.moodHistory = result.history;
        return result.recommendation;
      }),
    ),
  );

export const girarRuletaActividades = (request: RouletteRequest = {}): Promise<RouletteSpin> =>
  ask<RouletteSpin>('POST', '/ruleta/girar', request).catch(
    unlessReached(async () => {
      const { cachedTasks: tasks, cachedInbox: inbox } = await readRecords();
      return spinRoulette({ tasks, inbox }, request);
    }),
  );

export const obtenerSemaforoEquilibrio = (fecha: string): Promise<BalanceReading> =>
  ask<BalanceReading>('GET', `/ia/semaforo-equilibrio?fecha=${fecha}`).catch(
    unlessReached(async () => {
      const records = await readRecords();
      const { cachedTasks: tasks, cachedInbox: inbox, moodHistory: moods } = records;
      return whenKnown(records, fecha.slice(0, 7), () => readBalance({ tasks, inbox, moods }, fecha));
    }),
  );

export const obtenerBitacoraCalendario = (mes: string): Promise<ActivityLogMonth> =>
  ask<ActivityLogMonth>('GET', `/bitacora?mes=${mes}`).catch(
    unlessReached(async () => {
      const records = await readRecords();
      const { cachedTasks: tasks, cachedInbox: inbox, moodHistory } = records;
      const moods = [...moodHistory, ...recentMoodsOf(records)];
      return whenKnown(records, mes, () => activityLogMonth({ tasks, inbox, moods }, mes));
    }),
  );
