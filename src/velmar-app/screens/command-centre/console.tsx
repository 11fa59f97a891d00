/*
 * Takes a written command or a ready-made suggestion, hands it to the command centre's `run` and
 * shows the reply. The text lives in a named draft instead of local state, and is cleared only
 * after its command has succeeded.
 */
import { PLANTEL_DEL_RADAR } from '../../../runtime/ajustes';
import type { Root } from '../../root/contract';
import { useDraft } from '../comun/drafts';
import { Outcome } from '../comun/outcome';
import type { CommandCentre } from './use-command-centre';

/**
 * Each sentence is the button's text, its list key and the command that is sent, so no two may be
 * equal.
 */
const SUGGESTIONS = [
  'Dame el resumen táctico de hoy',
  'Reprograma las tareas vencidas para hoy',
  '¿Cómo está mi semáforo de equilibrio?',
  `Consulta el radar escolar Tesmor ${PLANTEL_DEL_RADAR.nombre}`,
  'Crea una tarea fija hoy de 16:00 a 17:00 revisar arquitectura cloud',
  'Guarda en el buzón revisar métricas de retención mensual',
];

/**
 * Suggestions go straight to `run` and leave the draft alone, so a half-written command survives a
 * click on one.
 */
export function Console({ root, centre }: { root: Root; centre: CommandCentre }) {
  const { busy, reply, run } = centre;
  const { latest, change } = useDraft('quellin-comando', '');
  // Trimmed once per render: a draft of blanks counts as empty and keeps the submit button
  // disabled.
  const command = latest().trim();
  const submit = async (event: Event) => {
    event.preventDefault();
    // The draft may change while the command runs, so it is emptied only if it still holds what
    // was sent. After sending "resumen", a field that now reads "resumen de ayer" is kept; a
    // failed run keeps the text as well.
    if (command && !busy && (await run(command))) change((now) => (now.trim() === command ? '' : now));
  };
  return (
    <section class="tesmor-card space-y-3 p-4">
      <header>
        <h2 class="text-lg">Consola Ejecutiva ReAct</h2>
        <p class="text-sm text-ink-2">
          Hola <strong>{root.user.nombre}</strong> · Fecha base:{' '}
          <strong class="num whitespace-nowrap">{root.selectedDate}</strong>
        </p>
      </header>
      <form class="flex flex-wrap gap-2" onSubmit={submit}>
        <input
          class="tesmor-input min-w-0 flex-1 basis-60"
          aria-label="Comando para Quellin"
          placeholder="Ej. Reprograma las tareas vencidas para hoy o Consulta el radar escolar Tesmor..."
          value={latest()}
          onInput={({ currentTarget }) => change(() => currentTarget.value)}
        />
        <button type="submit" class="tesmor-btn is-primary grow sm:grow-0" disabled={!command || busy !== null}>
          {busy === 'command' ? 'Ejecutando...' : 'Ejecutar comando'}
        </button>
      </form>
      <Outcome text={reply} title="Respuesta de Quellin" isGood />
      <div class="tesmor-chips narrow:-mx-4 narrow:flex-nowrap narrow:overflow-x-auto narrow:px-4 narrow:py-1.5 narrow:*:w-56 narrow:*:shrink-0">
        {SUGGESTIONS.map((suggestion) => (
          <button
            key={suggestion}
            type="button"
            class="tesmor-chip"
            disabled={busy !== null}
            onClick={() => run(suggestion)}
          >
            {suggestion}
          </button>
        ))}
      </div>
    </section>
  );
}
