// Writes down what somebody says. Where the browser can't, the microphone stays open while the person types, or uses
// the device's own dictation.
import type { ReconocedorDeVoz } from '../../../runtime/plataforma/navegador';
import { dropRecognizer, newRecognizer, noteDictation } from './recognizer';

/** Texts for the person when nothing is written down by itself. */
export interface SpeechTexts {
  /** For a browser that can't write speech down. */
  unsupported: string;
  /** For one that could, but isn't allowed to, or doesn't reach its service. */
  blocked: string;
  unreachable: string;
  notStarted: string;
  /** For a microphone that isn't allowed, or isn't there, when speech is to be written down. */
  permissionNeeded: string;
  microphoneMissing: string;
  /** The same for somebody who types. */
  microphoneBlocked: string;
  microphoneNotFound: string;
  nothingHeard: string;
  failed: string;
}

export interface SpeechListener {
  onListening(isListening: boolean): void;
  /** Is told all that was said so far. */
  onText(text: string): void;
  /** Is called when the person has finished. */
  onEnd(): void;
  /** Is told what the person must know; null while speech is written down. */
  onHint(hint: string | null): void;
  /** Is called when the person should type instead. */
  onTypeInstead(): void;
}

export interface Speech {
  /** Ends the speech; a last word may still come. */
  stop(): void;
  /** Ends the speech; nothing more is heard or told. */
  release(): void;
}

const close = (stream: MediaStream | undefined) => {
  for (const track of stream?.getTracks() ?? []) track.stop();
};

/** Tells whether a page may ask for the microphone: not in every browser, and never without a certificate. */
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

  /** Asks for the microphone by opening it: some browsers ask the person only then. */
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
