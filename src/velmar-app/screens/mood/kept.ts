import type { MoodKey } from '../../engine/planning-records';
import { useDraft } from '../comun/drafts';
import type { Answers } from './presets';

/** What the dialog still knows when it is opened again. */
interface Kept {
  mood: MoodKey;
  answers: Answers;
  includesInbox: boolean;
  /** Of the agenda's selected day. */
  isDayOnly: boolean;
  /** Of the wheel, in degrees. */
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
