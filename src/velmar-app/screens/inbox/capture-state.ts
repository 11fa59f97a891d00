// Works out what becomes of the form for a new thought when the person types, dictates or has it polished.
import { ORIGINAL, type PolishResult, polishDictation } from '../../engine/dictation';
import type { InboxCaptureRequest } from '../../engine/inbox';

export interface Capture {
  thought: string;
  notes: string;
  /** Velmar's newest wording, with the text that it was made of. */
  polish: PolishResult | null;
  /** True while the thought stands as it was dictated, or as Velmar has worded it. */
  isDictated: boolean;
  hint: string | null;
}

export const emptyCapture: Capture = { thought: '', notes: '', polish: null, isDictated: false, hint: null };

/** Empties the form once `saved` is in the inbox; a thought or notes that were begun meanwhile stay. */
export const withoutSaved = (now: Capture, saved: Capture): Capture => ({
  ...(now.thought === saved.thought ? emptyCapture : now),
  notes: now.notes === saved.notes ? '' : now.notes,
});

/** Puts a thought back that wasn't saved, above what was begun since. */
export function withReturned(now: Capture, sent: Capture): Capture {
  if (!sent.thought) return now;
  if (!now.thought.trim() && !now.notes.trim()) return sent;
  const both = (field: 'thought' | 'notes', between: string) =>
    [sent[field], now[field]].filter((text) => text.trim()).join(between);
  return { ...sent, thought: both('thought', '\n'), notes: both('notes', ' '), isDictated: false };
}

/** Takes in typed words, which are saved as they stand. Who empties the field begins with another thought. */
export const withTyped = (capture: Capture, thought: string): Capture => ({
  ...capture,
  thought,
  isDictated: false,
  polish: thought.trim().length < 2 ? null : capture.polish,
});

/** Takes in spoken words, also from the device's own dictation while the microphone is open. */
export const withHeard = (capture: Capture, thought: string): Capture => ({ ...capture, thought, isDictated: true });

export const withPolish = (capture: Capture, polish: PolishResult): Capture => ({
  ...capture,
  polish,
  thought: polish.textoPerfeccionado || capture.thought,
});

export const withOriginal = (capture: Capture): Capture => ({
  ...capture,
  thought: capture.polish?.textoOriginal ?? capture.thought,
  isDictated: false,
});

/** Gives the text behind Velmar's wording, if it differs from the thought. */
export const untoldOriginal = ({ thought, polish }: Capture): string =>
  polish && polish.textoOriginal !== thought ? polish.textoOriginal : '';

/** Gives what is sent. A dictated thought that Velmar hasn't worded yet is worded with it. */
export function requestOf(capture: Capture): InboxCaptureRequest {
  const isRaw = capture.isDictated && !capture.polish;
  const worded = isRaw ? withPolish(capture, polishDictation(capture.thought, 'BUZON', 6)) : capture;
  const original = worded.polish?.fueCondensado ? untoldOriginal(worded) : '';
  return {
    pensamiento: worded.thought.trim(),
    contextoNotas: capture.notes.trim() || (original && ORIGINAL + original) || undefined,
    esDictadoVoz: capture.isDictated,
    embellecerRedaccion: capture.isDictated,
  };
}
