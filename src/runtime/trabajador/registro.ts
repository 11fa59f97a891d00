const ORIGEN_SEGURO = /^(127\.0\.0\.1|(.+\.)?localhost)$/;

/** Removes the worker and its copies. An app brings its own pages: a worker left over would answer with old ones. */
async function retirar(): Promise<void> {
  const registros = (await navigator.serviceWorker?.getRegistrations()) ?? [];
  await Promise.all(registros.map((registro) => registro.unregister()));
  const copias = (await window.caches?.keys()) ?? [];
  await Promise.all(copias.filter((nombre) => nombre.startsWith('tesmor-pwa-')).map((nombre) => caches.delete(nombre)));
}

const sinExito = (error: unknown) => console.debug('[Service Worker]', error);

async function registrar(): Promise<void> {
  const registro = await navigator.serviceWorker.register('/service-worker.js');
  await registro.update().catch(sinExito);
  registro.active?.postMessage({ type: 'PAGE_LOADED' }); // this may be the phone's first page of this portal
}

/** Gives browsers the portals' worker, and takes it away inside the phone and Windows apps. */
export function prepararTrabajador(enAppNativa: boolean): void {
  if (enAppNativa) {
    retirar().catch(sinExito);
    return;
  }
  if (!('serviceWorker' in navigator)) return;
  if (location.protocol !== 'https:' && !ORIGEN_SEGURO.test(location.hostname)) return;
  const iniciar = () => registrar().catch(sinExito);
  if (document.readyState === 'complete') iniciar();
  else window.addEventListener('load', iniciar, { once: true });
}
