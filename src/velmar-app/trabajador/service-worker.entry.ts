import { clearApiCache, handlerFor } from './answers';
import { deleteOldCaches, deleteStaleFiles, precacheShell, VELMAR_SW_VERSION } from './copies';
import { openFromNotice, showPulse, tellWindows } from './notices';

/** Background sync is not in the type library. */
interface SyncEvent extends ExtendableEvent {
  readonly tag: string;
}

declare const self: ServiceWorkerGlobalScope & {
  addEventListener(type: 'sync', listener: (event: SyncEvent) => void): void;
};

self.addEventListener('install', (event) => {
  event.waitUntil(precacheShell());
  self.skipWaiting();
});

async function takeOver(): Promise<void> {
  await Promise.all([deleteOldCaches(), deleteStaleFiles()]).catch(() => undefined);
  await self.clients.claim();
  await tellWindows({ type: 'VELMAR_SW_READY', version: VELMAR_SW_VERSION });
}

self.addEventListener('activate', (event) => event.waitUntil(takeOver()));

self.addEventListener('fetch', (event) => {
  const handle = handlerFor(event.request);
  if (handle) event.respondWith(handle(event.request, (task) => event.waitUntil(task)));
});

const flushOutboxes = () => tellWindows({ type: 'VELMAR_FLUSH_OUTBOX' });

self.addEventListener('sync', (event) => {
  if (event.tag === 'velmar-offline-sync') event.waitUntil(flushOutboxes());
});

const ON_MESSAGE: Record<string, () => Promise<unknown>> = {
  SKIP_WAITING: () => self.skipWaiting(),
  TRIGGER_OFFLINE_SYNC: flushOutboxes,
  CLEAR_API_CACHE: clearApiCache,
  CLEAR_AUTH_CACHE: clearApiCache,
};

self.addEventListener('message', (event) => {
  const react = ON_MESSAGE[event.data?.type];
  if (react) event.waitUntil(react());
});

self.addEventListener('push', (event) => event.waitUntil(showPulse(event.data?.text())));
self.addEventListener('notificationclick', (event) => event.waitUntil(openFromNotice(event)));
