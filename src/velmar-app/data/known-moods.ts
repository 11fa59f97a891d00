import { porClave } from '../../runtime/orden';
import type { MoodEntry } from '../engine/planning-records';
import type { VelmarRecords } from './records';

/** Lists check-ins, newest first: the server's, and those that the device answered, which it never hears of. */
export const knownMoods = ({
  moodHistory,
  cachedDashboard,
}: Pick<VelmarRecords, 'moodHistory' | 'cachedDashboard'>): MoodEntry[] =>
  [...moodHistory, ...(cachedDashboard?.estadosAnimoRecientes ?? [])].sort((one, other) =>
    porClave(other.fechaRegistro ?? '', one.fechaRegistro ?? ''),
  );
