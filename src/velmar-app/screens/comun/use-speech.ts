import { useEffect, useRef, useState } from 'preact/hooks';
import { holdReloadWhile } from '../../data/new-version';
import { type Speech, type SpeechListener, type SpeechTexts, startSpeech } from './speech';

/** Gives a form its microphone, which is closed with the form. */
export function useSpeech(texts: SpeechTexts, options?: { continuous?: boolean }) {
  const speech = useRef<Speech | null>(null);
  const [isListening, setListening] = useState(false);

  const release = () => {
    speech.current?.release();
    speech.current = null;
    setListening(false);
  };
  const listen = (listener: Omit<SpeechListener, 'onListening'>) => {
    release();
    speech.current = startSpeech({ ...listener, onListening: setListening }, texts, options);
  };
  useEffect(() => () => speech.current?.release(), []);
  useEffect(() => holdReloadWhile(() => isListening), [isListening]);

  return { isListening, listen, stop: () => speech.current?.stop(), release };
}
