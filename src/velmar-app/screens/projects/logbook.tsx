/*
 * Shows a project's progress log with a form for adding entries by hand. The form keeps its text
 * in a draft and passes a finished entry to `onAdd`, whose result decides whether the draft is
 * emptied. The list is drawn from `project.bitacora`, so a new entry shows up when the parent
 * passes the updated project down.
 */
import { useState } from 'preact/hooks';
import type { NewLogEntry, ProjectLogEntry, ProjectLogKind, ProjectRecord } from '../../engine/projects';
import { emptied, useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';

/**
 * Minutes are kept as text because that is what the input holds, so a half-typed or empty value
 * can stay as it is until saving. It is both the starting draft and what a saved one goes back to.
 */
const BLANK = { titulo: '', detalle: '', minutos: '30' };

interface LogbookProps {
  project: ProjectRecord;
  /** Gives whether it was saved. */
  onAdd(entry: NewLogEntry): Promise<boolean>;
}

function EntryForm({ project, onAdd }: LogbookProps) {
  const { latest, change } = useDraft('proyecto-bitacora', BLANK);
  const [isSaving, setSaving] = useState(false);
  const typed = latest();
  // Merges one changed field into the current draft, so typing in one input does not undo another.
  const set = (part: Partial<typeof BLANK>) => change((before) => ({ ...before, ...part }));

  // Trims the texts and files the entry under the project's current stage. Minutes that are empty,
  // unreadable or negative become 0: "45" gives 45, "" gives 0 and "-5" gives 0.
  const save = async (event: Event) => {
    event.preventDefault();
    // Pressing Enter in a field can submit the form too, so a running save and a title made of
    // spaces are checked here as well as on the button.
    if (isSaving || !typed.titulo.trim()) return;
    setSaving(true);
    const isSaved = await onAdd({
      titulo: typed.titulo.trim(),
      detalle: typed.detalle.trim(),
      minutosDedicados: Math.max(0, Number(typed.minutos) || 0),
      tipoEntrada: 'AVANCE_MANUAL',
      etapa: project.etapa,
    });
    setSaving(false);
    // The inputs stay editable during the request, so `emptied` receives the draft as it is now
    // along with what was sent. If the entry was not saved, the draft is left untouched for
    // another try.
    if (isSaved) change((now) => emptied(now, typed, BLANK));
  };

  return (
    <form class="flex flex-wrap items-center gap-2 p-4 pt-0" onSubmit={save}>
      <input
        class="tesmor-input min-w-0 flex-1 basis-60"
        aria-label="Avance"
        placeholder="Registrar avance, acuerdo o aprendizaje..."
        value={typed.titulo}
        onInput={({ currentTarget }) => set({ titulo: currentTarget.value })}
      />
      <label class="flex items-center gap-2 text-sm">
        <input
          class="tesmor-input w-20"
          type="number"
          min="0"
          max="600"
          aria-label="Minutos dedicados"
          value={typed.minutos}
          onInput={({ currentTarget }) => set({ minutos: currentTarget.value })}
        />
        min
      </label>
      <button
        type="submit"
        class="tesmor-btn is-primary"
        disabled={isSaving || !typed.titulo.trim()}
        aria-busy={isSaving}
      >
        Anotar
      </button>
      <input
        class="tesmor-input basis-full"
        aria-label="Notas"
        placeholder="Notas opcionales sobre resultados o próximos pasos..."
        value={typed.detalle}
        onInput={({ currentTarget }) => set({ detalle: currentTarget.value })}
      />
    </form>
  );
}

/**
 * Kinds not listed here take the `text-chart-2` colour in `Entry`, as the form's own
 * `AVANCE_MANUAL` entries do.
 */
const markers: Partial<Record<ProjectLogKind, string>> = {
  HITO_ALCANZADO: 'text-ok',
  SESION_ENFOQUE: 'text-chart-1',
};

/**
 * An entry with 0 minutes shows no time at all instead of "+0 min", and empty notes leave no blank
 * paragraph.
 */
const Entry = ({ entry }: { entry: ProjectLogEntry }) => (
  <li class="py-3 pr-4">
    <span class="key grid h-5 place-items-center">
      <span class={`tesmor-dot ${markers[entry.tipoEntrada] ?? 'text-chart-2'}`} />
    </span>
    <p class="num flex flex-wrap gap-x-3 text-xs text-ink-2">
      <span>
        {entry.fecha} · {entry.hora}
      </span>
      {entry.minutosDedicados > 0 && <span class="font-semibold">+{entry.minutosDedicados} min</span>}
    </p>
    <p class="font-semibold wrap-anywhere">{entry.titulo}</p>
    {entry.detalle && <p class="text-sm wrap-anywhere text-ink-2">{entry.detalle}</p>}
  </li>
);

/**
 * Entries appear in the order in which `bitacora` holds them, as nothing is sorted here. The form
 * stays above the list even when the log is empty, so the first entry can be added from there.
 */
export const Logbook = ({ project, onAdd }: LogbookProps) => (
  <section class="tesmor-card is-list overflow-hidden">
    <header class="p-4">
      <h2 class="text-lg">Bitácora de progreso y tiempo dedicado</h2>
      <p class="num text-sm text-ink-2">
        Historial cronológico de sesiones de enfoque, tareas completadas y avances estratégicos.{' '}
        {project.bitacora.length} registro(s)
      </p>
    </header>
    <EntryForm project={project} onAdd={onAdd} />
    {project.bitacora.length ? (
      <ol class="tesmor-register border-t border-line">
        {project.bitacora.map((entry) => (
          <Entry key={entry.idEntrada} entry={entry} />
        ))}
      </ol>
    ) : (
      <div class="tesmor-empty border-t border-line">
        <Icon name="history" />
        <strong>Bitácora lista para tu primer avance</strong>
        <p>Cada sesión Flowtime que dediques a tus tareas del proyecto o cada registro manual aparecerá aquí.</p>
      </div>
    )}
  </section>
);
