// Lets people dictate a new thought, and has Velmar word it.
import { useRef, useState } from 'preact/hooks';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import { perfeccionarDictadoVoz } from '../../data/api/voice';
import { polishDictation } from '../../engine/dictation';
import { MICROPHONE_BLOCKED } from '../comun/recognizer';
import type { SpeechTexts } from '../comun/speech';
import { useSpeech } from '../comun/use-speech';
import { type Capture, withHeard, withPolish } from './capture-state';

const SYSTEM_DICTATION = 'usa el dictado del sistema (Win + H o micrófono del teclado) y toca «Detener y pulir».';

const TEXTS: SpeechTexts = {
  unsupported: `Micrófono activado. Tu navegador no incluye transcripción Web Speech nativa; ${SYSTEM_DICTATION}`,
  blocked: `Micrófono activado. Tu navegador bloqueó la transcripción automática; ${SYSTEM_DICTATION}`,
  unreachable: `Micrófono activado. Tu navegador bloqueó el servicio de voz en la nube; ${SYSTEM_DICTATION}`,
  notStarted: 'Micrófono activado. Dicta con el sistema o escribe tu pendiente y toca «Detener y pulir».',
  permissionNeeded:
    'Permite el acceso al micrófono en el icono de candado de la barra de dirección para dictar por voz.',
  microphoneMissing: 'No se encontró un micrófono conectado. Escribe tu pendiente o verifica tu dispositivo de audio.',
  microphoneBlocked: MICROPHONE_BLOCKED,
  microphoneNotFound:
    'No se detectó un micrófono conectado. Escribe tu pendiente y toca «Embellecer y sintetizar a 5-6 palabras».',
  nothingHeard: '',
  failed: 'No pudimos escuchar el micrófono. Revisa el permiso de audio del navegador o vuelve a intentarlo.',
};

type Change = (change: (capture: Capture) => Capture) => void;

const word = (textoDictado: string) =>
  perfeccionarDictadoVoz({ textoDictado, maxPalabras: 6, contexto: 'BUZON' }).catch(() =>
    polishDictation(textoDictado, 'BUZON', 6),
  );

export function useDictation(latest: () => Capture, change: Change) {
  const { isListening, listen, stop, release } = useSpeech(TEXTS, { continuous: true });
  const field = useRef<HTMLTextAreaElement>(null);
  const [isPolishing, setPolishing] = useState(false);
  /** The text that was last sent to be worded: speech ends twice, when the person stops it and after the last word. */
  const asked = useRef('');

  const forgetAsked = () => {
    asked.current = '';
    setPolishing(false);
  };

  /** Has the thought worded; the answer counts only while the text that it is about still stands. */
  const polish = async () => {
    const { thought, polish: known } = latest();
    const text = thought.trim();
    if (text.length < 2 || text === asked.current || text === known?.textoPerfeccionado) return;
    asked.current = text;
    setPolishing(true);
    const result = await word(text);
    if (asked.current !== text) return;
    forgetAsked();
    if (latest().thought.trim() === text) change((capture) => withPolish(capture, result));
  };

  const start = () => {
    change((capture) => ({ ...capture, hint: null, polish: null }));
    listen({
      onText: (text) => change((capture) => withHeard(capture, text)),
      onEnd: () => void polish(),
      onHint: (hint) => change((capture) => ({ ...capture, hint })),
      onTypeInstead: () => field.current?.focus(),
    });
  };

  return {
    field,
    isListening,
    isPolishing,
    polish,
    /** Ends the dictation. A wording that is still on its way comes too late: the thought goes as it stands. */
    release() {
      release();
      forgetAsked();
    },
    toggle: alPrimerClic(() => (isListening ? stop() : start())),
  };
}
