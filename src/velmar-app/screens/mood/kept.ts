import type { MoodKey } from '../../engine/planning-records';
import { useDraft } from '../comun/drafts';
import type { Answers } from './presets';

/** The choices that the dialog still knows when it is opened again. */
interface Kept {
  mood: MoodKey;
  answers: Answers;
  includesInbox: boolean;
  /** Whether chance chooses only among tasks of the selected day. */
  isDayOnly: boolean;
  /** The wheel's angle, in degrees. */
  angle: number;
}

const initial: Kept = {
  mood: 'ENFOCADO',
  answers: { claridadMental: 'ESTABLE', energiaFisica: 'MEDIA', intencionAvance: 'FLUJO_LIGERO' },
  includesInbox: true,
  isDayOnly: false,
  angle: 0,
};

export function useKept() {
  const { latest, change } = useDraft('animo', initial);
  return { kept: latest(), keep: (changes: Partial<Kept>) => change((before) => ({ ...before, ...changes })) };
}
