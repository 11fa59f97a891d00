// Listens for one command.
import { dropRecognizer, newRecognizer } from '../comun/recognizer';

interface Listener {
  onStart(): void;
  /** Is told all that was said so far, also words that may still be corrected. */
  onText(text: string): void;
  onRefused(): void;
  /** Is told at the end what was understood for certain, also after a failure. */
  onEnd(heard: string): void;
}

export interface Listening {
  /** Ends listening; what was heard still comes. */
  stop(): void;
  /** Ends listening; nothing more comes. */
  release(): void;
}

/** Tells whether the page may not use the microphone; other failures pass. */
export const isRefusal = ({ error }: { error: string }) => error === 'not-allowed' || error === 'service-not-allowed';

const textOf = (results: readonly SpeechRecognitionResult[]) =>
  results
    .map(([best]) => best?.transcript.trim())
    .filter(Boolean)
    .join(' ');

export const finalTextsOf = ({ results }: { results: SpeechRecognitionResultList }): string[] =>
  [...results].filter(({ isFinal }) => isFinal).map((result) => textOf([result]));

/** Starts listening; gives null where the browser understands no speech. */
export function listenOnce(listener: Listener): Listening | null {
  let heard = '';
  const recognizer = newRecognizer({
    continuous: false,
    interimResults: true,
    onstart: listener.onStart,
    onresult: (event) => {
      heard = finalTextsOf(event).join(' ');
      listener.onText(textOf([...event.results]));
    },
    onerror: (failure) => {
      if (isRefusal(failure)) listener.onRefused();
    },
    onend: () => listener.onEnd(heard),
  });
  if (!recognizer) return null;
  try {
    recognizer.start();
  } catch (error) {
    console.warn('[Velmar] El micrófono no empezó a escuchar:', error);
    listener.onEnd('');
  }
  return { stop: () => recognizer.stop(), release: () => dropRecognizer(recognizer) };
}
