/*
 * Shows what the assistant remembers, with one form to add a memory and another to search. Both
 * forms keep their text in named drafts and act through the command centre, which owns the
 * resulting list. Saving ends with a search, so both paths renew the same list.
 */
import type { QuellinMemory } from '../../data/api/assistant';
import { useDraft } from '../comun/drafts';
import type { CommandCentre } from './use-command-centre';

/**
 * The similarity is a fraction shown as a percentage: 0.834 becomes 83%. The check is for a
 * number, not for truth, so a similarity of 0 still shows as 0% and a memory without one shows
 * nothing.
 */
const Memory = ({ tipoMemoria, contenido, similitud }: QuellinMemory) => (
  <li class="py-3 text-sm">
    <p class="flex justify-between gap-3 text-xs text-ink-2">
      <span class="uppercase">{tipoMemoria}</span>
      {typeof similitud === 'number' && <span class="num">{Math.round(similitud * 100)}%</span>}
    </p>
    <p class="wrap-anywhere">{contenido}</p>
  </li>
);

export function Memories({ centre }: { centre: CommandCentre }) {
  const { memories, isKnown, busy, remember, search } = centre;
  const draft = useDraft('quellin-recuerdo', '');
  const query = useDraft('quellin-busqueda', '');

  // Remembers first, then clears the draft, then searches. If `remember` gives a falsy result, the
  // text stays for another try and the list is left as it is.
  const save = async (event: Event) => {
    event.preventDefault();
    const text = draft.latest().trim();
    if (!text || busy || !(await remember(text))) return;
    // Text typed while the request was running is kept; only the saved text is removed.
    draft.change((now) => (now.trim() === text ? '' : now));
    // Reads the query after the wait, so the renewed list follows what the search field holds by
    // then. A new memory that doesn't match it may not appear.
    await search(query.latest());
  };
  // Unlike saving, searching accepts an empty field and passes it on as it is.
  const find = (event: Event) => {
    event.preventDefault();
    if (!busy) void search(query.latest());
  };

  return (
    <section class="tesmor-card space-y-3 p-4">
      <header>
        <h2 class="text-lg">Lo que Quellin recuerda de ti</h2>
        <p class="text-sm text-ink-2 wrap-anywhere narrow:hidden">
          Tus preferencias y decisiones, para que no tengas que repetirlas.
        </p>
      </header>
      <form class="flex gap-2" onSubmit={save}>
        <input
          class="tesmor-input min-w-0 flex-1"
          aria-label="Recuerdo nuevo"
          placeholder="Guardar preferencia o recuerdo (ej. Prefiero juntas después de las 11:00)..."
          value={draft.latest()}
          onInput={({ currentTarget }) => draft.change(() => currentTarget.value)}
        />
        <button type="submit" class="tesmor-btn" disabled={busy !== null}>
          Guardar
        </button>
      </form>
      <form class="flex gap-2" onSubmit={find}>
        <input
          class="tesmor-input min-w-0 flex-1"
          type="search"
          aria-label="Buscar en tu memoria"
          placeholder="Buscar por similitud coseno en tu memoria..."
          value={query.latest()}
          onInput={({ currentTarget }) => query.change(() => currentTarget.value)}
        />
        <button type="submit" class="tesmor-btn" disabled={busy !== null}>
          Buscar
        </button>
      </form>
      {isKnown && !memories.length && (
        <p class="text-sm text-ink-2">
          Sin recuerdos registrados aún. Usa el campo superior o dile a Quellin «Recuerda que...».
        </p>
      )}
      <ul class="max-h-80 divide-y divide-line overflow-y-auto">
        {memories.map((memory) => (
          <Memory key={memory.idMemoria} {...memory} />
        ))}
      </ul>
    </section>
  );
}
