// Stands in the page itself: when a release's own script is broken, the next one still gets through.
import { isOwnWorker } from './data/companion-worker';
import { isOldCache } from './trabajador/old-caches';

const VERSION_KEY = 'tesmor_velmar_sw_ver';

async function deleteOldCaches(): Promise<void> {
  for (const name of await caches.keys()) if (isOldCache(name)) caches.delete(name);
}

const typedIn = new Set<EventTarget | null>();
const isUnsaved = (field: EventTarget | null) =>
  field instanceof HTMLElement && field.isConnected && 'value' in field && field.value !== '';

/** What somebody has typed is lost with the page: a new version waits until the form is gone or empty. */
function reloadWhenSaved(): void {
  if ([...typedIn].some(isUnsaved)) setTimeout(reloadWhenSaved, 1000);
  else location.reload();
}

function followVersions(workers: ServiceWorkerContainer): void {
  const hadWorker = isOwnWorker(workers.controller);
  workers.addEventListener('message', ({ data }) => {
    if (data?.type !== 'VELMAR_SW_READY' || !data.version) return;
    const before = sessionStorage.getItem(VERSION_KEY);
    sessionStorage.setItem(VERSION_KEY, data.version);
    if (hadWorker && before !== data.version) reloadWhenSaved();
  });
}

addEventListener('input', ({ target }) => typedIn.add(target), true);
if ('caches' in window) deleteOldCaches().catch(() => undefined);
if ('serviceWorker' in navigator) followVersions(navigator.serviceWorker);
