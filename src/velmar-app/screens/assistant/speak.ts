// Reads an answer aloud: in the server's voice, or else in the browser's.
import { sintetizarVozQuellin } from '../../data/api/assistant';

const MARKUP = /[*_`#«»]/g;
const MEXICAN = /dalia|jorge|es-mx|m[eé]xico/i;

/** The longest wait for a voice: browsers without any neither speak nor say so. */
const PATIENCE_MS = 4000;

interface Utterance {
  text: string;
  /** Ends the speech at whatever point it is. */
  signal: AbortSignal;
  onStart(): void;
}

async function playServerVoice({ text, signal, onStart }: Utterance): Promise<void> {
  const { audioBase64, mimeType } = await sintetizarVozQuellin(text);
  if (!audioBase64) throw new Error('The server has no voice for this.');
  signal.throwIfAborted();
  const audio = new Audio(`data:${mimeType || 'audio/mpeg'};base64,${audioBase64}`);
  signal.addEventListener('abort', () => audio.pause());
  await new Promise<void>((done, fail) => {
    audio.onplaying = onStart;
    audio.onended = () => done();
    audio.onerror = () => fail(audio.error);
    audio.play().catch(fail);
  });
}

function chooseVoice(): SpeechSynthesisVoice | null {
  const voices = speechSynthesis.getVoices();
  return (
    voices.find(({ name, lang }) => MEXICAN.test(`${name} ${lang}`)) ??
    voices.find(({ lang }) => lang.toLowerCase().startsWith('es')) ??
    null
  );
}

const speakWithBrowser = ({ text, signal, onStart }: Utterance) =>
  new Promise<void>((done) => {
    const spoken = new SpeechSynthesisUtterance(text);
    const giveUp = setTimeout(() => {
      speechSynthesis.cancel();
      done();
    }, PATIENCE_MS);
    Object.assign(spoken, { lang: 'es-MX', rate: 1.04, voice: chooseVoice() });
    spoken.onstart = () => {
      clearTimeout(giveUp);
      onStart();
    };
    spoken.onend = () => done();
    spoken.onerror = () => done();
    signal.addEventListener('abort', () => speechSynthesis.cancel());
    speechSynthesis.speak(spoken);
  });

/** Reads an answer aloud. Ends with the speech, or at once where there is nothing to say or no voice. */
export async function speak(answer: string, signal: AbortSignal, onStart: () => void): Promise<void> {
  const utterance = { text: answer.replace(MARKUP, '').trim(), signal, onStart };
  if (!utterance.text) return;
  try {
    await playServerVoice(utterance);
  } catch {
    if (!signal.aborted && 'speechSynthesis' in window) await speakWithBrowser(utterance);
  }
}
