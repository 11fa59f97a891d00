/*
 * Draws the strip that shows the connection, the local changes still waiting and the offer to
 * install the app. Apart from whether the queue is open, its data comes from the shared sync state
 * and the install offer. The pill first decides whether there is anything to show, then Status
 * picks one form for the moment, and a notice below gives feedback or the offline text. The queue
 * can unfold in that notice only while offline; online, the chip and the notice's button both
 * start a sync.
 */
import { useState } from 'preact/hooks';
import { formatearHora } from '../../../runtime/formato/hora';
import { sincronizarAhora } from '../../data/api/account';
import { isSessionReport, type OutboxEntry } from '../../data/outbox';
import type { SyncState } from '../../data/sync-state';
import { Icon } from '../comun/icon';
import { useSyncState } from '../comun/sync-state';
import { install, useInstallOffer } from './install-offer';

const OFFLINE_TEXT =
  'Trabajando sin conexión a internet: puedes crear tareas Fijas/Flex, usar el reloj Flowtime, consultar el recomendador de ánimo y actualizar tus metas. Todo se sincronizará automáticamente al recuperar la red.';

/**
 * A rejected sync is swallowed here, so a failed press leaves no unhandled rejection behind.
 */
const syncNow = () => void sincronizarAhora().catch(() => undefined);

interface StatusProps {
  state: SyncState;
  isOpen: boolean;
  onToggle(): void;
}

/**
 * The order of the cases matters: a running sync hides the buttons even if the connection has just
 * dropped, so nobody can start a second one from here.
 */
function Status({ state: { isSyncing, isOnline, pendingCount }, isOpen, onToggle }: StatusProps) {
  if (isSyncing)
    return (
      <span class="tesmor-badge is-info min-h-9 px-3" role="status">
        <Icon name="sync" />
        Sincronizando {pendingCount ? `(${pendingCount})` : '...'}
      </span>
    );
  if (isOnline)
    return pendingCount ? (
      <button
        type="button"
        class="tesmor-chip"
        title="Sincronizar cambios locales ahora con TesmorLeads"
        onClick={syncNow}
      >
        <Icon name="cloud_upload" />
        Sincronizar {pendingCount} pendiente(s)
      </button>
    ) : null;
  // The button toggles even with nothing pending: on a narrow screen that alone unfolds the
  // offline text, which is hidden there while closed.
  return (
    <button
      type="button"
      class="tesmor-chip"
      title="Modo sin conexión activo. Haz clic para ver cambios guardados localmente."
      aria-expanded={isOpen}
      onClick={onToggle}
    >
      <Icon name="cloud_off" />
      <span>
        Modo Offline <span class="narrow:sr-only">• Guardando local</span>
      </span>
      {pendingCount > 0 && (
        <>
          <span class="tesmor-badge is-warn">{pendingCount} pend.</span>
          <Icon name={isOpen ? 'keyboard_arrow_up' : 'keyboard_arrow_down'} />
        </>
      )}
    </button>
  );
}

const Queue = ({ items }: { items: readonly OutboxEntry[] }) => (
  <div class="max-h-48 basis-full overflow-y-auto">
    <strong>Cola local pendiente de sincronizar ({items.length}):</strong>
    <ul class="mt-1 space-y-1">
      {items.map(({ id, description, createdAt }) => (
        <li key={id} class="flex justify-between gap-3">
          <span class="min-w-0">• {description}</span>
          <span class="num">{formatearHora(new Date(createdAt))}</span>
        </li>
      ))}
    </ul>
  </div>
);

const InstallButton = () => (
  <button
    type="button"
    class="tesmor-chip"
    title="Instalar aplicación Tesmor Velmar para acceso directo offline y online"
    onClick={install}
  >
    <Icon name="download" />
    Instalar app
  </button>
);

/** Shows network and waiting changes; nothing while there is nothing to say. */
export function SyncStatusPill() {
  const state = useSyncState();
  const [isOpen, setOpen] = useState(false);
  const isInstallable = useInstallOffer();
  const { isOnline, isSyncing, isReporting, pendingCount, pendingItems, syncFeedback } = state;
  // Feedback from an earlier sync is held back while a new one runs. Offline, the notice then
  // falls back to the fixed text.
  const feedback = isSyncing ? null : syncFeedback;
  // Closes the queue during render once the network is back; otherwise the next loss of connection
  // would show it already unfolded.
  if (isOpen && isOnline) setOpen(false);
  // While session reports are being sent, they do not count as waiting. One such report alone
  // gives false, so the pill does not flash up for it; a report and another change together give
  // true.
  const isWaiting = pendingItems.some((item) => !isReporting || !isSessionReport(item));
  if (isOnline && !isSyncing && !isWaiting && !feedback && !isInstallable) return null;

  return (
    <div class="space-y-2 narrow:-mr-[var(--corner-w)] narrow:flex-[1_0_100%]">
      <div class="flex flex-wrap items-center gap-2">
        <Status state={state} isOpen={isOpen} onToggle={() => setOpen(!isOpen)} />
        {isInstallable && <InstallButton />}
      </div>
      {(feedback || !isOnline) && (
        // Phones hide this text: the button says it already, and the page's own content comes first.
        <div
          class={`tesmor-notice flex-wrap ${isOnline ? 'is-ok' : 'is-warn'} ${isOnline || isOpen ? '' : 'narrow:hidden'}`}
          role="status"
        >
          <Icon name={isOnline ? 'check_circle' : 'cloud_off'} />
          <span class="grow">{feedback ?? OFFLINE_TEXT}</span>
          {isOnline && pendingCount > 0 && (
            <button type="button" class="tesmor-btn" onClick={syncNow}>
              Sincronizar ahora
            </button>
          )}
          {!isOnline && isOpen && pendingCount > 0 && <Queue items={pendingItems} />}
        </div>
      )}
    </div>
  );
}
