/*
 * Shows the form for a new thought, with its live evaluation, and sends the thought to the inbox.
 * Typing, speech and polishing all change one draft through functions of its newest state. On
 * submit the capture moves to a second draft and the form empties at once, so writing can go on
 * during the save. The outcome then decides whether the sent capture is dropped or merged back
 * into the form.
 */
import { useLayoutEffect, useState } from 'preact/hooks';
import { detectTaskCategory } from '../../engine/categories';
import { ORIGINAL } from '../../engine/dictation';
import type { InboxCaptureRequest, InboxEvaluation } from '../../engine/inbox';
import type { InboxItem } from '../../engine/planning-records';
import { useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';
import {
  emptyCapture,
  requestOf,
  untoldOriginal,
  withHeard,
  withOriginal,
  withoutSaved,
  withReturned,
  withTyped,
} from './capture-state';
import { useDictation } from './dictation';
import { categoryLabel } from './texts';
import { useEvaluation } from './use-evaluation';

/**
 * Without a complexity level, which includes a null evaluation, the introductory text stands here
 * instead. A score or number of minutes that is 0 or absent is shown as 50 or 25. The polite live
 * region lets screen readers announce a new result without cutting off what they are reading.
 */
const Evaluation = ({ evaluation }: { evaluation: InboxEvaluation | null }) => (
  <aside class="space-y-2 rounded-control bg-sunken p-3 text-sm" aria-live="polite">
    {evaluation?.complejidadNivel ? (
      <>
        <p class="num flex flex-wrap items-center gap-2 font-semibold">
          <span>
            Complejidad {evaluation.complejidadNivel.toLowerCase()} ({evaluation.complejidadScore || 50}/100)
          </span>
          <span class="tesmor-badge is-info">{evaluation.minutosRecomendados || 25} min</span>
        </p>
        <p class="text-ink-2">{evaluation.consejoDesbloqueo}</p>
        <p>
          <strong>Primer paso sugerido:</strong> {evaluation.pasoInicialSugerido}
        </p>
      </>
    ) : (
      <>
        <p class="font-semibold">Cero fricción con voz y palabras clave</p>
        <p class="text-ink-2">
          Dicta o escribe libremente: Velmar sintetiza tu idea en 5 a 6 palabras bien redactadas, detecta el área sola y
          calcula los minutos ideales.
        </p>
      </>
    )}
  </aside>
);

interface CaptureFormProps {
  /** Saves the thought; gives null when it was refused: then the form keeps what was typed. */
  save(request: InboxCaptureRequest): Promise<InboxItem | null>;
}

export function CaptureForm({ save }: CaptureFormProps) {
  // `latest` is called wherever the newest state matters, because a value taken during rendering
  // would be stale after an await or in a speech callback.
  const { latest, change } = useDraft('buzon', emptyCapture);
  /** The thought that is being saved. It has left the form, so that the next one can be written. */
  const underWay = useDraft('buzon-en-camino', emptyCapture);
  // Dictation gets the same draft accessors as the text field, so spoken and typed words end up in
  // one capture.
  const dictation = useDictation(latest, change);
  const { isListening, isPolishing } = dictation;
  const [isSaving, setSaving] = useState(false);
  const capture = latest();
  const { thought, notes, polish, hint } = capture;
  // A polished thought may have lost words, so the text it was made from is appended to the notes
  // and still weighs in the evaluation.
  const evaluation = useEvaluation(thought, polish ? `${notes} ${ORIGINAL}${polish.textoOriginal}` : notes);
  // Worked out during rendering, so an area and keywords are at hand while `evaluation` is still
  // null. The original wording is included here for the same reason as above.
  const detected = detectTaskCategory(`${polish?.textoOriginal ?? ''} ${thought} ${notes}`);
  const { palabrasClaveDetectadas: keywords } = evaluation ?? detected;

  // Merges the capture under way into the form and then clears it; in the opposite order there
  // would be nothing left to bring back. With an empty second draft the form stays as it is, which
  // is what happens on an ordinary first mount.
  const takeBack = () => {
    change((now) => withReturned(now, underWay.latest()));
    underWay.change(() => emptyCapture);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, for what was being saved when the page was left
  useLayoutEffect(takeBack, []);

  // Resolves the save in one of three ways: refused, saved while the capture was still under way,
  // or saved after it had already returned to the form.
  const submit = async (event: SubmitEvent) => {
    event.preventDefault();
    if (!thought.trim() || isSaving) return;
    // Must come before the form is emptied: it makes a wording that is still on its way count as
    // outdated, so that its answer can't land in the next thought.
    dictation.release();
    // Read afresh rather than taken from `capture`, which is only the state at the last render.
    // This same object is kept for the identity check after the save.
    const sent = latest();
    underWay.change(() => sent);
    change(() => emptyCapture);
    setSaving(true);
    const saved = await save(requestOf(sent));
    setSaving(false);
    // If a remount has already taken the thought back, the second draft is empty and this call
    // adds no duplicate.
    if (!saved) return takeBack();
    // Identity shows whether the capture is still waiting here. If not, the copy in the form has
    // to go: an unchanged «Leer» is cleared, but one that was extended to «Leer más» stays.
    if (underWay.latest() === sent) underWay.change(() => emptyCapture);
    else change((now) => withoutSaved(now, sent)); // who left this view and came back found it in the form again
  };

  // The polish button needs two words: «Leer» splits into one part and an empty field also gives
  // one, so both hide it, while «Leer libro» shows it. The detected area appears from three
  // characters on, with at most two keywords. Input that arrives while the microphone is open
  // counts as heard, so it keeps the dictated flag that typing would clear.
  return (
    <form class="tesmor-card grid grid-cols-1 gap-4 p-4 lg:grid-cols-[minmax(0,2fr)_minmax(0,1fr)]" onSubmit={submit}>
      <div class="space-y-3">
        <h2 class="text-lg">Descargar pensamiento o pendiente a la nube</h2>
        <div class="tesmor-field">
          <label for="pensamiento">¿Qué tienes pendiente? Escríbelo o díctalo con el micrófono</label>
          <textarea
            ref={dictation.field}
            id="pensamiento"
            class="tesmor-input"
            rows={2}
            placeholder="Ej.: Terminar el reporte trimestral de clientes, pagar recibo de luz, estudiar capítulo 4..."
            value={thought}
            onInput={({ currentTarget: { value } }) =>
              change((now) => (isListening ? withHeard(now, value) : withTyped(now, value)))
            }
          />
        </div>
        <div class="flex flex-wrap items-center gap-2">
          <button
            type="button"
            class="tesmor-btn"
            disabled={isPolishing}
            title={isListening ? 'Detener micrófono y embellecer redacción' : 'Dictar pendiente por voz'}
            onClick={dictation.toggle}
          >
            <Icon name={isListening ? 'stop' : 'mic'} />
            {isListening ? 'Detener y pulir' : 'Dictar por voz'}
          </button>
          {thought.trim().split(/\s+/).length >= 2 && (
            <button
              type="button"
              class="tesmor-btn is-quiet"
              disabled={isPolishing}
              aria-busy={isPolishing}
              onClick={dictation.polish}
            >
              <Icon name="wand_stars" />
              {isPolishing ? 'Perfeccionando redacción...' : 'Embellecer y sintetizar a 5-6 palabras'}
            </button>
          )}
        </div>
        {thought.trim().length >= 3 && (
          <p class="text-sm">
            Área detectada:{' '}
            <strong>{categoryLabel(evaluation?.categoriaSugerida ?? detected.categoriaDetectada)}</strong>
            {keywords?.length > 0 && <span class="text-ink-2"> ({keywords.slice(0, 2).join(', ')})</span>}
          </p>
        )}
        {polish && (
          <div class="tesmor-notice is-ok flex-wrap">
            <p class="grow basis-56">
              <strong>Redacción perfeccionada por Velmar</strong> ({polish.palabrasOriginales} a{' '}
              {polish.palabrasFinales} palabras, ortografía cuidada).
            </p>
            {untoldOriginal(capture) && (
              <button type="button" class="tesmor-btn" onClick={() => change(withOriginal)}>
                Usar frase original
              </button>
            )}
          </div>
        )}
        {hint && (
          <p class="tesmor-notice is-warn" role="status">
            {hint}
          </p>
        )}
        <div class="tesmor-field">
          <label for="notas-pensamiento">Notas o detalles adicionales (opcional)</label>
          <input
            id="notas-pensamiento"
            class="tesmor-input"
            placeholder="Contexto breve, enlace o primer paso que recuerdes..."
            value={notes}
            onInput={({ currentTarget }) => change((now) => ({ ...now, notes: currentTarget.value }))}
          />
        </div>
      </div>
      <div class="flex flex-col justify-between gap-3">
        <Evaluation evaluation={evaluation} />
        <button
          type="submit"
          class="tesmor-btn is-primary is-big"
          disabled={!thought.trim() || isSaving}
          aria-busy={isSaving}
        >
          {isSaving ? 'Guardando en buzón...' : 'Guardar en buzón de pendientes'}
        </button>
      </div>
    </form>
  );
}
