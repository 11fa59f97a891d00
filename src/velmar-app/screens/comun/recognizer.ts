// Gives out the browser's speech recognition. It has only one: whoever listens last ends all others.
import { useEffect, useState } from 'preact/hooks';
import type { ReconocedorDeVoz } from '../../../runtime/plataforma/navegador';

export const MICROPHONE_BLOCKED =
  'El acceso al micrófono está bloqueado en tu navegador. Permítelo en el icono de candado junto a la dirección web.';

/** Makes a recognizer; null where the browser understands no speech. */
export function newRecognizer(settings: Partial<ReconocedorDeVoz>): ReconocedorDeVoz | null {
  const Recognizer = window.SpeechRecognition ?? window.webkitSpeechRecognition;
  return Recognizer ? Object.assign(new Recognizer(), { lang: 'es-MX' }, settings) : null;
}

/** Ends a recognizer: it hears and tells nothing more. */
export function dropRecognizer(recognizer: ReconocedorDeVoz | null): void {
  if (!recognizer) return;
  Object.assign(recognizer, { onstart: null, onresult: null, onerror: null, onend: null });
  recognizer.abort();
}

let isDictating = false;
const watchers = new Set<(isDictating: boolean) => void>();

export function noteDictation(isGoingOn: boolean): void {
  isDictating = isGoingOn;
  for (const watcher of watchers) watcher(isGoingOn);
}

/** Tells whether somebody dictates into a field. */
export function useDictating(): boolean {
  const [isGoingOn, setGoingOn] = useState(isDictating);
  useEffect(() => {
    watchers.add(setGoingOn);
    return () => void watchers.delete(setGoingOn);
  }, []);
  return isGoingOn;
}
