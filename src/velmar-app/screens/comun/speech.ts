// Writes down what somebody says. Where the browser can't, the microphone stays open and the person types, or uses the
// dictation of the device.
import type { ReconocedorDeVoz } from '../../../runtime/plataforma/navegador';
import { dropRecognizer, newRecognizer, noteDictation } from './recognizer';

/** What the person is told when nothing is written down by itself. */
export interface SpeechTexts {
  /** The browser writes nothing down. */
  unsupported: string;
  /** It could, but isn't allowed to; or its service isn't reached. */
  blocked: string;
  unreachable: string;
  notStarted: string;
  /** The microphone, asked for so that speech can be written down. */
  permissionNeeded: string;
  microphoneMissing: string;
  /** The same where the person types. */
  microphoneBlocked: string;
  microphoneNotFound: string;
  nothingHeard: string;
  failed: string;
}

export interface SpeechListener {
  onListening(isListening: boolean): void;
  /** All that was said so far. */
  onText(text: string): void;
  /** The person has finished. */
  onEnd(): void;
  /** Null while speech is written down. */
  onHint(hint: string | null): void;
  /** The field is what counts now. */
  onTypeInstead(): void;
}

export interface Speech {
  /** The person has finished; a last word may still come. */
  stop(): void;
  /** Nothing more is heard or told. */
  release(): void;
}

const close = (stream: MediaStream | undefined) => {
  for (const track of stream?.getTracks() ?? []) track.stop();
};

/** Not every browser has it, and none on a page without a certificate. */
const canOpenMicrophone = () => typeof navigator.mediaDevices?.getUserMedia === 'function';
const openMicrophone = () => navigator.mediaDevices.getUserMedia({ audio: true });
const isMissing = (error: unknown) => /notfound|device/i.test((error as Error)?.name);
const isForbidden = (error: unknown) => /notallowed|permission/i.test((error as Error)?.name);

const textOf = ({ results }: { results: SpeechRecognitionResultList }) =>
  Array.from(results, ([best]) => best?.transcript.trim())
    .filter(Boolean)
    .join(' ');

export function startSpeech(listener: SpeechListener, texts: SpeechTexts, { continuous = false } = {}): Speech {
  let isCurrent = true;
  let recognizer: ReconocedorDeVoz | null = null;
  let stream: MediaStream | undefined;
  let heard = '';

  const setListening = (isListening: boolean) => {
    noteDictation(isListening);
    listener.onListening(isListening);
  };

  const endWith = (hint: string | null) => {
    setListening(false);
    listener.onHint(hint);
  };

  const forget = () => {
    dropRecognizer(recognizer);
    recognizer = null;
  };

  async function typeInstead(hint: string) {
    forget();
    if (!canOpenMicrophone()) {
      endWith(hint);
      listener.onTypeInstead();
      return;
    }
    try {
      const opened = await openMicrophone();
      if (!isCurrent) return close(opened);
      stream = opened;
      setListening(true);
      listener.onHint(hint);
      listener.onTypeInstead();
    } catch (error) {
      if (!isCurrent) return;
      if (isForbidden(error)) endWith(texts.microphoneBlocked);
      else endWith(isMissing(error) ? texts.microphoneNotFound : hint);
    }
  }

  /** Some browsers ask for the microphone only when a page opens it itself. */
  async function askForPermission() {
    try {
      close(await openMicrophone());
      if (isCurrent) recognize(true);
    } catch (error) {
      if (isCurrent) endWith(isMissing(error) ? texts.microphoneMissing : texts.permissionNeeded);
    }
  }

  function fail(kind: string, isSecondTry: boolean): void {
    forget();
    if (kind === 'aborted') endWith(null);
    else if (kind === 'no-speech') endWith(heard ? null : texts.nothingHeard);
    else if (kind === 'network') void typeInstead(texts.unreachable);
    else if (!['not-allowed', 'service-not-allowed', 'audio-capture'].includes(kind)) endWith(texts.failed);
    else if (isSecondTry || !canOpenMicrophone()) void typeInstead(texts.blocked);
    else void askForPermission();
  }

  function recognize(isSecondTry: boolean): void {
    try {
      recognizer = newRecognizer({
        lang: /^es/i.test(navigator.language) ? navigator.language : 'es-MX',
        continuous,
        interimResults: true,
        onstart: () => {
          setListening(true);
          listener.onHint(null);
        },
        onresult: (result) => {
          heard = textOf(result);
          listener.onText(heard);
        },
        onerror: ({ error }) => fail(error, isSecondTry),
        onend: () => {
          recognizer = null;
          setListening(false);
          listener.onEnd();
        },
      });
      if (recognizer) recognizer.start();
      else void typeInstead(texts.unsupported);
    } catch (error) {
      console.warn('[Velmar] Dictado sin reconocimiento de voz:', error);
      void typeInstead(texts.notStarted);
    }
  }

  recognize(false);
  return {
    stop() {
      close(stream);
      recognizer?.stop();
      setListening(false);
      listener.onEnd();
    },
    release() {
      isCurrent = false;
      forget();
      close(stream);
      noteDictation(false);
    },
  };
}
