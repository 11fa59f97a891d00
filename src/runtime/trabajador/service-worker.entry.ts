import { borrarCopiasAnteriores, precargar } from './copias';
import { estrategiaDe, responder } from './estrategias';
import { actualizarInsignia } from './insignia';
import { atenderToque, mostrarAviso, renovarSuscripcion } from './notificaciones';

declare const self: ServiceWorkerGlobalScope;

self.addEventListener('install', (event) => {
  event.waitUntil(precargar());
  self.skipWaiting();
});

self.addEventListener('activate', (event) => {
  event.waitUntil(borrarCopiasAnteriores().then(() => self.clients.claim()));
});

self.addEventListener('fetch', (event) => {
  const estrategia = estrategiaDe(event.request);
  if (estrategia) event.respondWith(responder(event.request, estrategia, (tarea) => event.waitUntil(tarea)));
});

self.addEventListener('push', (event) => event.waitUntil(mostrarAviso(event.data?.text())));
self.addEventListener('notificationclick', (event) => event.waitUntil(atenderToque(event)));
self.addEventListener('pushsubscriptionchange', (event) => event.waitUntil(renovarSuscripcion(event)));

self.addEventListener('message', (event) => {
  if (event.data?.type === 'UPDATE_BADGE') event.waitUntil(actualizarInsignia());
  if (event.data?.type === 'PAGE_LOADED') event.waitUntil(precargar().then(borrarCopiasAnteriores));
});
