/*
 * Draws the mood check-in: a progress bar, the choice of an emotion, and one question at a time.
 * The components keep no check-in state of their own; they read step, mood and answers from one
 * `CheckIn` object and change them through its methods. Step 0 is the emotion and step n belongs
 * to `moodQuestions[n - 1]`, a numbering that `mood-dialog.tsx` relies on as well.
 */
import { Icon } from '../comun/icon';
import { useLostFocus } from './lost-focus';
import { type MoodQuestion, moodPresets, moodQuestions, presetOf } from './presets';
import type { CheckIn } from './use-check-in';

/**
 * The index in this list is the step number, so the emotion has to come first and the questions
 * must keep the order of `moodQuestions`. The labels are also the list keys.
 */
const STEPS = ['Emoción', ...moodQuestions.map(({ short }) => short)];

export const Progress = ({ checkIn }: { checkIn: CheckIn }) => (
  <ol class="grid grid-cols-[repeat(auto-fit,minmax(4.2rem,1fr))] gap-1" aria-label="Progreso del check-in">
    {STEPS.map((label, index) => {
      // At step 2, entries 0 and 1 are done, 2 is current and 3 is still to come. Only done
      // entries are enabled, so the bar leads back to earlier steps but not ahead to questions
      // that were not reached yet.
      const isDone = index < checkIn.step;
      const isCurrent = index === checkIn.step;
      return (
        <li key={label}>
          <button
            type="button"
            class={`flex min-h-11 w-full flex-col gap-1 text-start text-xs font-semibold ${isCurrent ? '' : 'text-ink-2'}`}
            disabled={!isDone}
            aria-current={isCurrent ? 'step' : undefined}
            onClick={() => checkIn.goTo(index)}
          >
            <span class={`h-1.5 w-full rounded-full ${isDone || isCurrent ? 'bg-action' : 'bg-line'}`} />
            <span class="flex items-center gap-1">
              <span class="sm:contents hidden">{isDone && <Icon name="check" />}</span>
              {label}
            </span>
          </button>
        </li>
      );
    })}
  </ol>
);

/**
 * Passes the whole preset to `chooseMood` rather than its key alone, so the answers suggested for
 * that emotion come with it.
 */
export const Emotions = ({ checkIn }: { checkIn: CheckIn }) => (
  <section class="space-y-3">
    <p>Toca cómo te sientes ahora y te haremos 3 preguntas rápidas una por una:</p>
    <div class="grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-2 sm:grid-cols-4">
      {moodPresets.map((preset) => (
        <button
          key={preset.clave}
          type="button"
          class="tesmor-card flex min-h-20 items-center gap-3 p-3 text-start hover:bg-sunken sm:flex-col sm:items-start"
          onClick={() => checkIn.chooseMood(preset)}
        >
          <span class="text-2xl text-velmar">
            <Icon name={preset.icon} />
          </span>
          <span>
            <span class="block font-semibold">{preset.titulo}</span>
            <span class="block text-sm text-ink-2">{preset.subtitulo}</span>
          </span>
        </button>
      ))}
    </div>
  </section>
);

/**
 * Shows the preset's suggestion and the person's own choice side by side, as they can differ.
 */
export function Question({ checkIn, question }: { checkIn: CheckIn; question: MoodQuestion }) {
  // Options are keyed by `code`, and no code occurs in two questions, so the pressed button is
  // removed when the next question comes and the browser drops the focus. The heading then takes
  // it, and Tab goes on to the options from there. Its `tabIndex` of -1 lets code focus it while
  // Tab itself passes it by.
  const title = useLostFocus<HTMLHeadingElement>(question);
  const preset = presetOf(checkIn.mood);
  const chosen = checkIn.answers[question.field];
  // If `TRISTE` suggests `BAJA` and the person picks `MEDIA`, the first row keeps `Afín a tu
  // emoción` and the second gets `Tu elección`. Where both agree, only the first badge is shown,
  // though the row is still drawn as pressed.
  const suggested = preset.answers[question.field];
  return (
    <section class="space-y-4">
      <div class="flex flex-wrap items-start gap-3 rounded-control bg-sunken p-3">
        <span class="text-2xl text-velmar">
          <Icon name={preset.icon} />
        </span>
        <div class="min-w-0 flex-1 basis-52">
          <p>
            Emoción: <strong>{preset.titulo}</strong>{' '}
            <button type="button" class="tesmor-link" onClick={() => checkIn.goTo(0)}>
              (Cambiar)
            </button>
          </p>
          <p class="text-sm text-ink-2">{preset.mensajeEmpatico}</p>
        </div>
        <button type="button" class="tesmor-btn is-quiet px-2" onClick={() => checkIn.goTo(checkIn.step - 1)}>
          <Icon name="chevron_left" />
          Anterior
        </button>
      </div>
      <div>
        <p class="text-sm text-ink-2">{question.caption}</p>
        <h3 ref={title} tabIndex={-1} class="text-lg outline-none">
          {question.text}
        </h3>
      </div>
      <div class="grid gap-2">
        {question.options.map(({ code, label, detail }) => (
          <button
            key={code}
            type="button"
            class={`tesmor-card flex flex-wrap items-center gap-x-3 gap-y-1 p-3 text-start hover:bg-sunken ${code === chosen ? 'border-action bg-action-soft' : ''}`}
            aria-pressed={code === chosen}
            onClick={() => checkIn.answer(question.field, code)}
          >
            <span class="min-w-0 flex-1 basis-52">
              <span class="block font-semibold">{label}</span>
              <span class="block text-sm text-ink-2">{detail}</span>
            </span>
            {code === suggested && <span class="tesmor-badge is-info">Afín a tu emoción</span>}
            {code === chosen && code !== suggested && <span class="tesmor-badge is-ok">Tu elección</span>}
          </button>
        ))}
      </div>
      <button type="button" class="tesmor-link" onClick={() => checkIn.recommend()}>
        Omitir preguntas y ver recomendación directa →
      </button>
    </section>
  );
}
