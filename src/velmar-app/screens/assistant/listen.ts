// Hears one command.
import { dropRecognizer, newRecognizer } from '../comun/recognizer';

interface Listener {
  onStart(): void;
  /** All that was said so far, also what may still turn out otherwise. */
  onText(text: string): void;
  onRefused(): void;
  /** With what was understood for certain, also after a failure. */
  onEnd(heard: string): void;
}

export interface Listening {
  /** The person has finished: what was heard still comes. */
  stop(): void;
  /** Nothing more comes. */
  release(): void;
}

/** The microphone is closed to the page, not just silent. */
export const isRefusal = ({ error }: { error: string }) => error === 'not-allowed' || error === 'service-not-allowed';

const textOf = (results: readonly SpeechRecognitionResult[]) =>
  results
    .map(([best]) => best?.transcript.trim())
    .filter(Boolean)
    .join(' ');

export const finalTextsOf = ({ results }: { results: SpeechRecognitionResultList }): string[] =>
  [...results].filter(({ isFinal }) => isFinal).map((result) => textOf([result]));

/** Null where the browser understands no speech. */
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
