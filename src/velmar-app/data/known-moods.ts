import { porClave } from '../../runtime/orden';
import type { MoodEntry } from '../engine/planning-records';
import type { VelmarRecords } from './records';

/** Newest first. A check-in that the device answered stays here: the server tells only of its own. */
export const knownMoods = ({
  moodHistory,
  cachedDashboard,
}: Pick<VelmarRecords, 'moodHistory' | 'cachedDashboard'>): MoodEntry[] =>
  [...moodHistory, ...(cachedDashboard?.estadosAnimoRecientes ?? [])].sort((one, other) =>
    porClave(other.fechaRegistro ?? '', one.fechaRegistro ?? ''),
  );
