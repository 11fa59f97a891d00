// Knows what the assistant is doing and what it has answered, and lets people talk to it.
import { useEffect, useRef } from 'preact/hooks';
import {
  confirmarAccionL3Quellin,
  ejecutarComandoQuellin,
  type QuellinCommandResult,
  revertirAccionQuellin,
} from '../../data/api/assistant';
import { notifyDataSynced } from '../../data/sync-state';
import { useLatestState } from '../comun/latest-state';
import { reasonOf } from '../comun/reason';
import { MICROPHONE_BLOCKED, useDictating } from '../comun/recognizer';
import { type Listening, listenOnce } from './listen';
import { type Pulse, usePulses } from './pulses';
import { speak } from './speak';
import { useWakePhrase, withoutCall } from './wake';

export type Mode = 'IDLE' | 'LISTENING' | 'THINKING' | 'SPEAKING';

interface Assistant {
  mode: Mode;
  isOpen: boolean;
  speaksAloud: boolean;
  waitsForCall: boolean;
  /** The words that are being heard. */
  transcript: string;
  message: string;
  result: QuellinCommandResult | null;
  isUndoing: boolean;
}

const AT_FIRST: Assistant = {
  mode: 'IDLE',
  isOpen: false,
  speaksAloud: true,
  waitsForCall: false,
  transcript: '',
  message: '',
  result: null,
  isUndoing: false,
};

const NO_SPEECH_RECOGNITION =
  'Tu navegador no soporta reconocimiento de voz nativo. Abre la consola Quellin para enviar comandos.';

/** Runs the assistant. "Today" in a command means the day that the person looks at. */
export function useAssistant(selectedDate: string) {
  const { latest, change } = useLatestState(() => AT_FIRST);
  const set = (news: Partial<Assistant>) => change((before) => ({ ...before, ...news }));
  const ear = useRef<Listening | null>(null);
  const utterance = useRef<AbortController | null>(null);
  const isDictating = useDictating();
  const { mode, waitsForCall } = latest();

  const rest = () => {
    if (latest().mode !== 'LISTENING') set({ mode: 'IDLE' });
  };

  const silence = () => {
    if (!utterance.current) return;
    utterance.current.abort();
    utterance.current = null;
    rest();
  };

  /** Says something aloud, unless the microphone is open. */
  const say = async (text: string | undefined) => {
    silence();
    if (text && latest().speaksAloud && latest().mode !== 'LISTENING' && !isDictating) {
      utterance.current = new AbortController();
      const { signal } = utterance.current;
      await speak(text, signal, () => set({ mode: 'SPEAKING' }));
      if (signal.aborted) return;
      utterance.current = null;
    }
    rest();
  };

  const run = async (said: string) => {
    const comando = withoutCall(said);
    if (!comando) return set({ mode: 'IDLE' });
    silence();
    set({ mode: 'THINKING', isOpen: true, message: `Procesando: «${comando}»...` });
    try {
      const result = await ejecutarComandoQuellin({ comando, fechaReferencia: selectedDate });
      set({ result, message: result.respuestaVoz });
      await say(result.respuestaVoz);
    } catch (error) {
      set({ message: reasonOf(error, 'No pude completar el comando en este momento.') });
      rest();
    }
  };

  const refuse = () => set({ waitsForCall: false, isOpen: true, message: MICROPHONE_BLOCKED });

  const listen = () => {
    silence();
    ear.current?.release();
    ear.current = listenOnce({
      onStart: () => set({ mode: 'LISTENING', isOpen: true, transcript: 'Escuchando comando en español...' }),
      onText: (transcript) => set({ transcript }),
      onRefused: refuse,
      onEnd: (heard) => {
        set({ transcript: '' });
        if (heard.length >= 2) void run(heard);
        else if (latest().mode === 'LISTENING') set({ mode: 'IDLE' });
      },
    });
    if (!ear.current) set({ isOpen: true, message: NO_SPEECH_RECOGNITION });
  };

  const talk = () => {
    if (latest().mode !== 'LISTENING') return listen();
    set({ mode: 'IDLE' });
    ear.current?.stop();
  };

  /** Changes a result, unless a newer one has taken its place meanwhile. */
  const amend = (result: QuellinCommandResult, news: Partial<QuellinCommandResult>) =>
    change((now) => (now.result === result ? { ...now, result: { ...result, ...news } } : now));

  const undo = async () => {
    const { result } = latest();
    if (!result?.idAccionDeshacer) return;
    set({ isUndoing: true });
    try {
      const { detalle } = await revertirAccionQuellin(result.idAccionDeshacer);
      set({ message: detalle || 'Acción revertida.' });
      amend(result, { puedeDeshacerUltima: false, idAccionDeshacer: null });
      void say(detalle || 'Listo, revertí la última acción.');
    } catch (error) {
      set({ message: reasonOf(error, 'No se pudo deshacer la acción.') });
    } finally {
      set({ isUndoing: false });
    }
  };

  const confirm = async () => {
    const { result } = latest();
    if (!result?.accionPendienteL3) return;
    silence();
    set({ mode: 'THINKING' });
    try {
      const done = await confirmarAccionL3Quellin(result.accionPendienteL3.idAccion);
      set({ message: done.mensajeResumen });
      amend(result, {
        requiereConfirmacionL3: false,
        accionPendienteL3: null,
        puedeDeshacerUltima: done.puedeDeshacer,
        idAccionDeshacer: done.idAccion,
      });
      await say(done.mensajeResumen);
    } catch (error) {
      set({ message: reasonOf(error, 'No se pudo confirmar la operación.') });
      rest();
    }
  };

  usePulses(({ titulo, mensaje }: Pulse) => {
    set({ isOpen: true, message: titulo ? `${titulo}: ${mensaje}` : mensaje });
    notifyDataSynced();
    void say(mensaje);
  });

  useWakePhrase(waitsForCall && mode === 'IDLE' && !isDictating, {
    onCalled: (command) => (command.length >= 3 ? void run(command) : listen()),
    onRefused: refuse,
  });

  // After signing out nobody hears the assistant, nor is heard by it.
  useEffect(
    () => () => {
      change((before) => ({ ...before, speaksAloud: false }));
      ear.current?.release();
      utterance.current?.abort();
    },
    [change],
  );

  return {
    ...latest(),
    talk,
    undo,
    confirm,
    open: () => set({ isOpen: true }),
    minimise: () => set({ isOpen: false }),
    toggleVoice() {
      silence();
      set({ speaksAloud: !latest().speaksAloud });
    },
    toggleWaiting: () => set({ waitsForCall: !latest().waitsForCall }),
  };
}
