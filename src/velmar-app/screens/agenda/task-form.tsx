/*
 * Draws the form for creating or changing a task and takes it through to saving. What is typed,
 * dictated or polished goes as a function through the draft's `change`, and each render reads the
 * result back with `latest`, so the fields hold no copies of their own. Submitting checks the
 * form, fills in a sentence whose analysis is still awaited, and then saves: a new task as a
 * whole, an existing one as its changes. The form closes only after a successful save, or when the
 * person leaves it.
 */
import type { ComponentChildren, TargetedSubmitEvent } from 'preact';
import { useState } from 'preact/hooks';
import { perfeccionarDictadoVoz } from '../../data/api/voice';
import { formatDurationLabel } from '../../engine/agenda-time';
import type { TaskRecord } from '../../engine/planning-records';
import { Icon } from '../comun/icon';
import { Panel, Question } from '../comun/layer';
import { Segments } from '../comun/segments';
import { usePassing } from '../comun/use-passing';
import { areWhole, WhenField } from '../comun/when-field';
import type { NewTaskRequest } from './actions';
import { DictationBox, useDictation } from './dictation';
import { useTaskDraft } from './task-draft';
import {
  changesBetween,
  isTouched,
  payloadOf,
  type TaskFormState,
  type TaskPayload,
  titleOf,
  withAwaited,
  withEnd,
  withMinutes,
  withStart,
} from './task-form-state';

/**
 * The keys are the codes saved with the task, the values what the person reads. The order here is
 * the order in the list.
 */
const CATEGORIES = {
  ESTUDIO: 'Estudio',
  TRABAJO: 'Trabajo',
  EMPRENDIMIENTO: 'Empresa / emprendimiento',
  CREATIVO: 'Creativo',
  BIENESTAR: 'Bienestar',
  PERSONAL: 'Personal',
  HOGAR: 'Hogar',
};
const TYPES = [
  ['FLEX', 'Misión flexible'],
  ['FIJA', 'Horario fijo'],
] as const;

const PRIORITIES = { ALTA: 'Alta', MEDIA: 'Media', BAJA: 'Baja' };
/**
 * The lowest level is SUAVE here but BAJA among the priorities, so the two records can't be
 * merged.
 */
const ENERGIES = { ALTA: 'Alta', MEDIA: 'Media', SUAVE: 'Suave' };
/**
 * Number-like keys come out of `Object.entries` in ascending order and as text, however they are
 * written here. Hence the chips convert them with `Number` before comparing or applying them.
 */
const LENGTHS = { 30: '30 min', 45: '45 min', 60: '1 h', 90: '1 h 30m', 120: '2 h', 180: '3 h' };

interface FieldProps {
  id: string;
  label: string;
  class?: string;
  children: ComponentChildren;
}
/**
 * The label finds its control by `id`, so the child must carry the same one.
 */
const Field = ({ id, label, class: className = '', children }: FieldProps) => (
  <div class={`tesmor-field ${className}`}>
    <label for={id}>{label}</label>
    {children}
  </div>
);

interface ChoiceProps<Code extends string> {
  id: string;
  label: string;
  class: string;
  options: Record<Code, string>;
  value: Code;
  onChoose(code: Code): void;
}
/**
 * The cast holds as long as `value` is one of the codes in `options`, since the choices are built
 * from those keys alone.
 */
const Choice = <Code extends string>({ id, label, class: className, options, value, onChoose }: ChoiceProps<Code>) => (
  <Field id={id} label={label} class={className}>
    <select
      id={id}
      class="tesmor-input"
      value={value}
      onChange={({ currentTarget }) => onChoose(currentTarget.value as Code)}
    >
      {Object.entries<string>(options).map(([code, text]) => (
        <option key={code} value={code}>
          {text}
        </option>
      ))}
    </select>
  </Field>
);

interface TitleFieldProps {
  form: TaskFormState;
  /**
   * Takes a function instead of a finished form, so that a late answer builds on what stands there
   * by then and not on an old render.
   */
  change(change: (form: TaskFormState) => TaskFormState): void;
  isListening: boolean;
  onDictate(event: UIEvent): void;
}

function TitleField({ form, change, isListening, onDictate }: TitleFieldProps) {
  const [isPolishing, setPolishing] = useState(false);
  const polish = async () => {
    // Remembered so that the answer can be matched with the title it was asked for.
    const written = form.title.trim();
    setPolishing(true);
    try {
      const polished = await perfeccionarDictadoVoz({ textoDictado: written, maxPalabras: 6, contexto: 'TAREA' });
      // If the person has typed on while waiting, the answer belongs to an older title and is
      // dropped. So is an empty answer, which would otherwise wipe the title.
      change((now) =>
        polished.textoPerfeccionado && now.title.trim() === written
          ? { ...now, title: polished.textoPerfeccionado, polished }
          : now,
      );
    } catch (error) {
      // A failed request leaves the title as written; polishing is an extra that mustn't hinder
      // saving.
      console.warn('[Velmar] Título sin pulir:', error);
    } finally {
      setPolishing(false);
    }
  };
  return (
    <Field id="task-title" label="Título">
      <input
        id="task-title"
        class="tesmor-input"
        data-first={!isListening}
        required
        placeholder="¿Qué vas a realizar?"
        value={form.title}
        onInput={({ currentTarget }) => change((now) => ({ ...now, title: currentTarget.value }))}
      />
      <div class="flex flex-wrap gap-x-2">
        {/\S\s+\S/.test(form.title) && (
          <button
            type="button"
            class="tesmor-btn is-quiet px-2"
            title="Condensar en 5 a 6 palabras con ortografía cuidada"
            disabled={isPolishing}
            onClick={polish}
          >
            <Icon name="wand_stars" />
            {isPolishing ? 'Puliendo...' : 'Embellecer (5-6 palabras)'}
          </button>
        )}
        <button
          type="button"
          class="tesmor-btn is-quiet px-2"
          title="Dictar tarea con el micrófono"
          onClick={onDictate}
        >
          <Icon name="mic" />
          {isListening ? 'Escuchando...' : 'Dictar'}
        </button>
      </div>
      {form.polished && (
        <p class="hint">
          Redacción perfeccionada por Velmar ({form.polished.palabrasOriginales} a {form.polished.palabrasFinales}{' '}
          palabras, ortografía revisada).
        </p>
      )}
    </Field>
  );
}

interface TaskFormProps {
  /** The task to change, or what is known of a new one. */
  subject: TaskRecord | NewTaskRequest;
  /**
   * Resolves to true once the task is stored. On false the form stays open and the draft is kept.
   */
  onCreate(task: TaskPayload): Promise<boolean>;
  /**
   * Gets only the fields that differ from the opened form, and isn't called when there are none.
   */
  onUpdate(idTarea: number, changes: Partial<TaskPayload>): Promise<boolean>;
  onClose(): void;
}

export function TaskForm({ subject, onCreate, onUpdate, onClose }: TaskFormProps) {
  // Only an existing task has an `idTarea`; null stands for a new one throughout the form.
  const edited = 'idTarea' in subject ? subject : null;
  const { opened, latest, change, forget, save, isHere } = useTaskDraft(subject);
  // Serves for drawing. Handlers call `latest()` again, because the form may have changed since
  // this render.
  const form = latest();
  const minutes = usePassing(form.minutes);
  const dictatesAtOnce = 'dictate' in subject && subject.dictate === true;
  // Receives the two functions and not `form`, so that a sentence heard later is written into the
  // form as it is then.
  const dictation = useDictation(latest, change, dictatesAtOnce);
  // Drives the buttons and `leave`. The draft has its own flag, which makes `change` ignore input
  // while a save is under way.
  const [isSaving, setSaving] = useState(false);
  const [isLeaving, setLeaving] = useState(false);

  const drop = () => {
    // Without an argument this forgets everything written, so the next opening starts from the
    // plain form.
    forget();
    onClose();
  };
  /** Closes the form, after a question if something is written. What is being saved is kept until it has arrived. */
  const leave = () => {
    if (isSaving) onClose();
    else if (isTouched(opened, latest())) setLeaving(true);
    else drop();
  };

  const keep = async (written: TaskFormState): Promise<boolean> => {
    if (!edited) return onCreate(payloadOf(written));
    const changes = changesBetween(opened, written);
    // Saving an unchanged task counts as done without a request: a title that was altered and
    // typed back gives no changes, so this returns true and the form closes.
    return !Object.keys(changes).length || onUpdate(edited.idTarea, changes);
  };
  const submit = async (event: TargetedSubmitEvent<HTMLFormElement>) => {
    event.preventDefault();
    // A second submit during a save stops here. The title may also come from the dictated
    // sentence, which is why `titleOf` is asked and not the field. `currentTarget` has to be read
    // before the first await, as the browser clears it after the event. The form has `noValidate`,
    // so its fields are checked here.
    if (isSaving || !titleOf(latest()) || !areWhole(event.currentTarget)) return;
    dictation.release();
    // Must come before `save`, which takes its copy of the form at the start and blocks further
    // changes until the answer is there.
    change((now) => withAwaited(now, opened));
    setSaving(true);
    const isSaved = await save(keep);
    setSaving(false);
    // The person may have left while the save was running. Closing again could then hit whatever
    // has been opened since.
    if (isSaved && isHere()) onClose();
  };

  // Meant for fields that stand alone. Start, end and minutes go through `withStart`, `withEnd`
  // and `withMinutes` instead, because changing one of them has to move another.
  const set = (changes: Partial<TaskFormState>) => change((now) => ({ ...now, ...changes }));

  // The save button sits in the panel's footer, outside the form element, and submits it through
  // the shared id "task-form". Renaming one without the other would leave the button without
  // effect.
  return (
    <>
      <Panel
        title={edited ? 'Editar tarea' : 'Programar nueva tarea'}
        hint={
          edited
            ? 'Actualiza los detalles, horario o categoría de tu tarea.'
            : 'Elige si tiene horario fijo o si es una misión flexible.'
        }
        isBusy={isSaving}
        onClose={leave}
        footer={
          <>
            <button type="button" class="tesmor-btn" onClick={leave}>
              Cancelar
            </button>
            <button
              type="submit"
              class="tesmor-btn is-primary"
              form="task-form"
              disabled={isSaving || !form.title.trim()}
              aria-busy={isSaving}
            >
              {isSaving ? 'Guardando...' : edited ? 'Actualizar cambios' : 'Guardar tarea'}
            </button>
          </>
        }
      >
        <DictationBox form={form} change={change} dictation={dictation} />
        <form id="task-form" class="tesmor-section" noValidate onSubmit={submit}>
          <div>
            <Segments label="Tipo de tarea" choices={TYPES} chosen={form.type} onChoose={(type) => set({ type })} />
            <TitleField form={form} change={change} isListening={dictation.isListening} onDictate={dictation.toggle} />
            <Field id="task-description" label="Descripción o notas (opcional)">
              <textarea
                id="task-description"
                class="tesmor-input min-h-16"
                placeholder="Detalles clave o entregable esperado"
                value={form.description}
                onInput={({ currentTarget }) => set({ description: currentTarget.value })}
              />
            </Field>
            <WhenField
              id="task-date"
              type="date"
              label="Fecha"
              class="is-half"
              value={form.date}
              onWhen={(date) => set({ date })}
            />
            <Choice
              id="task-category"
              label="Categoría"
              class="is-half"
              options={CATEGORIES}
              value={form.category}
              onChoose={(category) => set({ category })}
            />
            {form.type === 'FIJA' && (
              <>
                <WhenField
                  id="task-start"
                  type="time"
                  label="Hora de inicio"
                  class="is-half"
                  value={form.start}
                  onWhen={(start) => change((now) => withStart(now, start))}
                />
                <WhenField
                  id="task-end"
                  type="time"
                  label="Hora de fin"
                  class="is-half"
                  value={form.end}
                  onWhen={(end) => change((now) => withEnd(now, end))}
                />
                <p class="num text-sm text-ink-2">
                  Rango exacto programado: {form.start} a {form.end} ({formatDurationLabel(form.minutes)})
                </p>
              </>
            )}
            <fieldset class="tesmor-field">
              <legend class="mb-1.5 text-sm font-semibold">Duración rápida del bloque</legend>
              <div class="tesmor-chips">
                {Object.entries(LENGTHS).map(([length, label]) => (
                  <button
                    key={length}
                    type="button"
                    class="tesmor-chip"
                    aria-pressed={form.minutes === Number(length)}
                    onClick={() => change((now) => withMinutes(now, Number(length)))}
                  >
                    {label}
                  </button>
                ))}
              </div>
            </fieldset>
            <Field id="task-minutes" label="Minutos est." class="is-third">
              <input
                id="task-minutes"
                class="tesmor-input"
                type="number"
                inputMode="numeric"
                min={5}
                max={720}
                step={5}
                value={minutes.shown}
                onInput={minutes.pass}
                onChange={({ currentTarget }) => {
                  // The number is applied when the field is left or confirmed, not at each key:
                  // the "1" of "120" would at once be raised to 5. An emptied field gives NaN,
                  // which `withMinutes` turns into 25.
                  minutes.settle();
                  change((now) => withMinutes(now, currentTarget.valueAsNumber));
                }}
              />
            </Field>
            <Choice
              id="task-priority"
              label="Prioridad"
              class="is-third"
              options={PRIORITIES}
              value={form.priority}
              onChoose={(priority) => set({ priority })}
            />
            <Choice
              id="task-energy"
              label="Energía"
              class="is-third"
              options={ENERGIES}
              value={form.energy}
              onChoose={(energy) => set({ energy })}
            />
          </div>
        </form>
      </Panel>
      {isLeaving && (
        <Question
          title="¿Cerrar sin guardar?"
          text="Lo que escribiste de esta tarea se perderá."
          yes="Sí, cerrar"
          no="Seguir editando"
          isGrave
          onYes={drop}
          onNo={() => setLeaving(false)}
        />
      )}
    </>
  );
}
