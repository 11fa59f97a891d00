// Fills in a task's form from one sentence, spoken or typed.
import { useEffect, useRef, useState } from 'preact/hooks';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import { analizarTareaPorVoz, perfeccionarDictadoVoz } from '../../data/api/voice';
import { Icon } from '../comun/icon';
import { reasonOf } from '../comun/reason';
import type { SpeechTexts } from '../comun/speech';
import { useSpeech } from '../comun/use-speech';
import { canBeAnalysed, hasNewSentence, type TaskFormState, withAnalysis, withDictated } from './task-form-state';

const TYPE_INSTEAD =
  'puedes usar el dictado del sistema (Win + H o micrófono del teclado) o escribir aquí y pulsar Aplicar.';

const TEXTS: SpeechTexts = {
  unsupported:
    'Micrófono activado. Tu navegador no incluye transcripción Web Speech nativa; usa el dictado del sistema (Win + H en Windows o micrófono del teclado) o escribe tu instrucción y pulsa Aplicar.',
  blocked: `Micrófono activado. Tu navegador bloqueó el servicio de transcripción automática; ${TYPE_INSTEAD}`,
  unreachable: `Micrófono activado. Tu navegador bloqueó el servicio de voz en la nube; ${TYPE_INSTEAD}`,
  notStarted: 'Micrófono activado. Escribe o dicta tu tarea en el cuadro y pulsa Aplicar.',
  permissionNeeded:
    'Permite el acceso al micrófono en el icono de candado/micrófono de la barra de dirección del navegador para dictar por voz.',
  microphoneMissing:
    'No se encontró un micrófono conectado. Verifica tu dispositivo de audio o escribe tu tarea abajo.',
  microphoneBlocked:
    'El acceso al micrófono está bloqueado en tu navegador. Haz clic en el icono de candado/micrófono junto a la URL para permitirlo.',
  microphoneNotFound:
    'No se detectó ningún micrófono conectado a tu dispositivo. Conecta un micrófono o escribe tu tarea en el cuadro.',
  nothingHeard:
    'No se escuchó voz en el micrófono. Pulsa Dictar y habla cerca del micrófono (ej. «Tarea fija mañana de 9 a 10 reunión»).',
  failed: 'No fue posible capturar el dictado por voz. Intenta pulsar Dictar nuevamente o escribe tu instrucción.',
};
const TOO_SHORT = 'Dicta con el micrófono o escribe al menos 3 letras para autocompletar tu tarea.';

type Change = (change: (form: TaskFormState) => TaskFormState) => void;

async function analyse(textoDictado: string, fechaReferencia: string) {
  const analysis = await analizarTareaPorVoz({ textoDictado, fechaReferencia });
  const title = analysis.tareaSugerida?.titulo || textoDictado;
  const polished = await perfeccionarDictadoVoz({ textoDictado: title, maxPalabras: 6, contexto: 'TAREA' }).catch(
    () => null,
  );
  return { analysis, polished };
}

/** Writes into the form what is said, and has it analysed once the person has finished. */
export function useDictation(latest: () => TaskFormState, change: Change, startsAtOnce: boolean) {
  const { isListening, listen, stop, release } = useSpeech(TEXTS);
  const box = useRef<HTMLInputElement>(null);
  const [isAnalysing, setAnalysing] = useState(false);
  const [isShown, setShown] = useState(true);
  const tell = (hint: string | null) => change((form) => ({ ...form, hint }));

  const apply = async () => {
    const text = latest().dictated.trim();
    if (!canBeAnalysed(latest())) {
      tell(TOO_SHORT);
      return;
    }
    change((form) => ({ ...form, analysed: text, hint: null }));
    setAnalysing(true);
    try {
      const { analysis, polished } = await analyse(text, latest().date);
      if (latest().analysed === text) change((form) => withAnalysis(form, analysis, polished));
    } catch (error) {
      tell(reasonOf(error, 'No se pudo analizar el dictado.'));
    } finally {
      setAnalysing(false);
    }
  };

  const start = () => {
    setShown(true); // what the person must know stands there
    listen({
      onText: (text) => change((form) => withDictated(form, text)),
      onEnd: () => {
        if (hasNewSentence(latest())) void apply();
      },
      onHint: tell,
      onTypeInstead: () => box.current?.focus(),
    });
  };

  const toggle = alPrimerClic(() => (isListening ? stop() : start()));

  // biome-ignore lint/correctness/useExhaustiveDependencies: when the form opens
  useEffect(() => {
    if (startsAtOnce) start();
  }, []);

  const hide = () => {
    release();
    setShown(false);
  };

  return { box, isListening, isAnalysing, isShown, toggle, apply, release, hide, show: () => setShown(true) };
}

interface DictationBoxProps {
  form: TaskFormState;
  change: Change;
  dictation: ReturnType<typeof useDictation>;
}

export function DictationBox({ form, change, dictation }: DictationBoxProps) {
  const { box, isListening, isAnalysing, isShown, toggle, apply, hide, show } = dictation;
  return (
    <section class="mb-5 rounded-control bg-sunken p-2">
      <div class="flex items-center gap-1">
        <button type="button" class="tesmor-btn is-quiet min-w-0 flex-1 justify-start px-2 text-start" onClick={toggle}>
          <Icon name="mic" />
          {isListening
            ? 'Micrófono activo (clic para detener dictado)'
            : 'Autocompletar con dictado por voz (activar micrófono)'}
        </button>
        <button type="button" class="tesmor-btn is-quiet px-2" onClick={isShown ? hide : show}>
          {isShown ? 'Ocultar' : 'Mostrar cuadro'}
        </button>
      </div>
      {isShown && (
        <div class="space-y-2 p-1">
          <div class="flex flex-wrap gap-2">
            <input
              ref={box}
              class="tesmor-input min-w-0 flex-1 basis-full"
              aria-label="Tarea en una frase"
              placeholder="Ej. Tarea fija mañana de 9 a 11:30 preparar presentación ejecutiva..."
              value={form.dictated}
              onInput={({ currentTarget }) => change((now) => withDictated(now, currentTarget.value))}
              onKeyDown={(event) => {
                if (event.key !== 'Enter') return;
                event.preventDefault();
                void apply();
              }}
            />
            <button
              type="button"
              class="tesmor-btn flex-1"
              title={isListening ? 'Detener micrófono y analizar dictado' : 'Activar micrófono para dictar tarea'}
              onClick={toggle}
            >
              <Icon name="mic" />
              {isListening ? 'Detener' : 'Dictar'}
            </button>
            <button
              type="button"
              class="tesmor-btn flex-1"
              disabled={isAnalysing || !canBeAnalysed(form)}
              aria-busy={isAnalysing}
              onClick={apply}
            >
              <Icon name="wand_stars" />
              Aplicar
            </button>
          </div>
          <div class="text-sm" role="status">
            {isListening && (
              <p>
                Escuchando por micrófono... Al terminar, Velmar sintetizará y cuidará tu ortografía automáticamente.
              </p>
            )}
            {form.hint && <p class="text-bad-ink">{form.hint}</p>}
            {form.explanation && <p class="text-ok-ink">{form.explanation}</p>}
          </div>
        </div>
      )}
    </section>
  );
}
