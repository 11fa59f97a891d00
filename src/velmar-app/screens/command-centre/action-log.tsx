/*
 * Lists the assistant's actions, with buttons to confirm those that wait and to undo those that
 * can be undone. It keeps no state: the list, the loading flags and the handlers all come from the
 * command centre that is passed in, and the buttons of each row hand the whole action back to it.
 */
import type { QuellinAction } from '../../data/api/assistant';
import { Icon } from '../comun/icon';
import type { CommandCentre } from './use-command-centre';

/**
 * Badge classes by autonomy level. The lookup below still falls back to an empty string, so a
 * level outside these three gets a plain badge.
 */
const TONES: Record<QuellinAction['nivelAutonomia'], string> = { L1: 'is-info', L2: 'is-ok', L3: 'is-warn' };

/**
 * A reverted action shows only its badge. Otherwise the two buttons depend on separate fields, so
 * a row can have both, one or neither.
 */
function Action({ action, centre }: { action: QuellinAction; centre: CommandCentre }) {
  // `busy` belongs to the whole command centre: a running command or radar query disables these
  // buttons too.
  const { busy, undo, confirm } = centre;
  const { idAccion, nivelAutonomia, herramienta, comandoOriginal, estadoEjecucion, puedeDeshacer, revertida } = action;
  return (
    <li class="flex flex-wrap items-center gap-x-3 gap-y-2 py-3">
      <span class={`tesmor-badge ${TONES[nivelAutonomia] ?? ''}`}>{nivelAutonomia}</span>
      <div class="min-w-0 flex-1 basis-40 text-sm wrap-anywhere">
        <strong>{herramienta}</strong> <span class="num text-ink-2">#{idAccion}</span>
        {comandoOriginal && <p class="text-ink-2">«{comandoOriginal}»</p>}
      </div>
      {revertida ? (
        <span class="tesmor-badge">Revertida</span>
      ) : (
        <>
          {estadoEjecucion === 'PENDIENTE_CONFIRMACION' && (
            <button type="button" class="tesmor-btn is-danger" disabled={busy !== null} onClick={() => confirm(action)}>
              Confirmar L3
            </button>
          )}
          {puedeDeshacer && (
            <button type="button" class="tesmor-btn" disabled={busy !== null} onClick={() => undo(action)}>
              <Icon name="undo" />
              Deshacer
            </button>
          )}
        </>
      )}
    </li>
  );
}

export function ActionLog({ centre }: { centre: CommandCentre }) {
  // The loading text appears only before the first answer, so a later reload leaves the rows in
  // place. The empty hint waits for `isKnown`, because an empty list before that doesn't mean that
  // nothing was done.
  const { actions, isKnown, isLoading, reload } = centre;
  return (
    <section class="tesmor-card p-4">
      <header class="flex flex-wrap items-center justify-between gap-2">
        <div class="min-w-0 flex-1 basis-60">
          <h2 class="text-lg">Bitácora de Acciones y Deshacer (Undo)</h2>
          <p class="text-sm text-ink-2 wrap-anywhere narrow:hidden">
            Lo que Quellin ha hecho por ti, y cómo volver atrás.
          </p>
        </div>
        <button type="button" class="tesmor-btn" aria-busy={isLoading} onClick={reload}>
          <Icon name="refresh" />
          Actualizar
        </button>
      </header>
      {!isKnown && isLoading && <p class="py-3 text-sm text-ink-2">Cargando bitácora de acciones...</p>}
      {isKnown && !actions.length && (
        <p class="py-3 text-sm text-ink-2">
          Aún no hay acciones registradas. Ejecuta un comando arriba para ver su trazabilidad y botón de Deshacer.
        </p>
      )}
      <ul class="max-h-96 divide-y divide-line overflow-y-auto">
        {actions.map((action) => (
          <Action key={action.idAccion} action={action} centre={centre} />
        ))}
      </ul>
    </section>
  );
}
