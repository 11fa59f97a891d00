// What the capture form holds, and what follows from typing, dictating and polishing.
import { type PolishResult, polishDictation } from '../../engine/dictation';
import type { InboxCaptureRequest } from '../../engine/inbox';

export interface Capture {
  thought: string;
  notes: string;
  /** The newest wording that Velmar proposed, and what it was made of. */
  polish: PolishResult | null;
  /** The thought stands as it was dictated, or as Velmar worded that. */
  isDictated: boolean;
  hint: string | null;
}

export const emptyCapture: Capture = { thought: '', notes: '', polish: null, isDictated: false, hint: null };

/** The person's own words: they are saved as they stand. Somebody who begins anew no longer speaks of the same. */
export const withTyped = (capture: Capture, thought: string): Capture => ({
  ...capture,
  thought,
  isDictated: false,
  polish: thought.trim().length < 2 ? null : capture.polish,
});

/** Spoken, or typed by the device's own dictation while the microphone is open. */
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

/** What a wording of Velmar's was made of, as long as it tells more than the thought. */
export const untoldOriginal = ({ thought, polish }: Capture): string =>
  polish && polish.textoOriginal !== thought ? polish.textoOriginal : '';

/** What is sent. Whoever saves before a dictation was worded has that done now. */
export function requestOf(capture: Capture): InboxCaptureRequest {
  const isRaw = capture.isDictated && !capture.polish;
  const worded = isRaw ? withPolish(capture, polishDictation(capture.thought, 'BUZON', 6)) : capture;
  const original = worded.polish?.fueCondensado ? untoldOriginal(worded) : '';
  return {
    pensamiento: worded.thought.trim(),
    contextoNotas: capture.notes.trim() || (original && `Dictado original: ${original}`) || undefined,
    esDictadoVoz: capture.isDictated,
    embellecerRedaccion: capture.isDictated,
  };
}
