// Reloads the page for a new version, and says so where the app doesn't come. It stands apart from the app, so that a
// broken release can be replaced too.
import { devolverDeslizadorAlDesplazar } from '../runtime/deslizador';
import { seguirLoEscrito } from '../runtime/escrito';
import { cederAlEscribir } from '../runtime/formulario/ceder-al-escribir';
import { soltarNumeroConLaRueda } from '../runtime/rueda';
import { evitarSaltoAlPulsar } from '../runtime/salto-al-pulsar';
import { leerConLasTeclas } from '../runtime/teclas-de-lectura';
import { isOwnWorker } from './data/companion-worker';
import { mayReload } from './data/new-version';
import { isOldCache } from './trabajador/old-caches';

const VERSION_KEY = 'tesmor_velmar_sw_ver';

async function deleteOldCaches(): Promise<void> {
  for (const name of await caches.keys()) if (isOldCache(name)) caches.delete(name);
}

const isTextLeft = seguirLoEscrito();
const isDialogOpen = () => document.querySelector('[aria-modal="true"]') !== null;

/** Reloads the page, but not while somebody would lose what they have typed. */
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
    hadWorker = true; // the first worker brings nothing new
  });
}

/** Gives a button too: an installed app has no other to reload it. */
function tellWhenAppIsMissing({ target }: Event): void {
  const opening = document.getElementById('opening');
  if (!opening || !(target instanceof HTMLScriptElement)) return;
  opening.textContent = 'No se pudo abrir Velmar. Revisa tu conexión y recarga la página.';
  const reload = document.createElement('button');
  reload.className = 'tesmor-btn';
  reload.textContent = 'Recargar';
  reload.addEventListener('click', () => location.reload());
  opening.after(reload);
}

// The first one takes a slow phone long. It is asked for while the app is still on its way; without a network the app is
// there at once, and does without it until it is seen.
if (navigator.onLine) Intl.DateTimeFormat();
addEventListener('error', tellWhenAppIsMissing, true);
soltarNumeroConLaRueda();
cederAlEscribir(document.documentElement, ({ type }) => ['number', 'password'].includes(type));
devolverDeslizadorAlDesplazar();
leerConLasTeclas();
evitarSaltoAlPulsar();
if ('caches' in window) deleteOldCaches().catch(() => undefined);
if ('serviceWorker' in navigator) followVersions(navigator.serviceWorker);
