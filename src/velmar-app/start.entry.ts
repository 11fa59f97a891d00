// Stands in the page itself: when a release's own script is broken, the next one still gets through.
import { seguirLoEscrito } from '../runtime/escrito';
import { soltarNumeroConLaRueda } from '../runtime/rueda';
import { isOwnWorker } from './data/companion-worker';
import { mayReload } from './data/new-version';
import { isOldCache } from './trabajador/old-caches';

const VERSION_KEY = 'tesmor_velmar_sw_ver';

async function deleteOldCaches(): Promise<void> {
  for (const name of await caches.keys()) if (isOldCache(name)) caches.delete(name);
}

const isTextLeft = seguirLoEscrito();
const isDialogOpen = () => document.querySelector('[aria-modal="true"]') !== null;

/** What somebody has typed is lost with the page: a new version waits until the form is gone or empty. */
function reloadWhenSaved(): void {
  if (isTextLeft() || isDialogOpen() || !mayReload()) setTimeout(reloadWhenSaved, 1000);
  else location.reload();
}

function followVersions(workers: ServiceWorkerContainer): void {
  let hadWorker = isOwnWorker(workers.controller);
  workers.addEventListener('message', ({ data }) => {
    if (data?.type !== 'VELMAR_SW_READY' || !data.version) return;
    const before = sessionStorage.getItem(VERSION_KEY);
    sessionStorage.setItem(VERSION_KEY, data.version);
    if (hadWorker && before !== data.version) reloadWhenSaved();
    hadWorker = true; // the first one brings nothing new
  });
}

soltarNumeroConLaRueda();
if ('caches' in window) deleteOldCaches().catch(() => undefined);
if ('serviceWorker' in navigator) followVersions(navigator.serviceWorker);
