import { type BrowserContext, expect, type Worker } from '@playwright/test';
import { soloEnChromium } from './firefox';

/** Global objects of the worker that these tests touch. */
interface Ambito {
  registration: ServiceWorkerRegistration;
  clients: { openWindow: (url: string) => Promise<null> };
  NotificationEvent: new (
    type: string,
    init: { notification: Notification; action: string },
  ) => Event & { waitUntil: (tarea: Promise<unknown>) => void };
  mostrados: string[];
  abiertas: string[];
}

/** Notes what a worker of the site shows and opens. No window really opens: that takes a person's touch. */
export async function observarTrabajador(context: BrowserContext, camino = '/service-worker.js'): Promise<Worker> {
  soloEnChromium();
  const esEste = (uno: Worker) => new URL(uno.url()).pathname === camino;
  const trabajador =
    context.serviceWorkers().find(esEste) ?? (await context.waitForEvent('serviceworker', { predicate: esEste }));
  await trabajador.evaluate(() => {
    const ambito = globalThis as unknown as Ambito;
    ambito.mostrados = [];
    ambito.abiertas = [];
    const mostrar = ambito.registration.showNotification.bind(ambito.registration);
    ambito.registration.showNotification = async (titulo, opciones) => {
      await mostrar(titulo, opciones);
      ambito.mostrados.push(`${titulo}: ${opciones?.body}${opciones?.requireInteraction ? ' (fijo)' : ''}`);
    };
    ambito.clients.openWindow = async (url) => {
      ambito.abiertas.push(url);
      return null;
    };
  });
  return trabajador;
}

export const mostrados = (trabajador: Worker) =>
  expect.poll(() => trabajador.evaluate(() => (globalThis as unknown as Ambito).mostrados));

/** Touches the only notification, and gives the addresses that opened in a new window. */
export const tocar = (trabajador: Worker, accion: 'view' | 'dismiss' = 'view') =>
  trabajador.evaluate(async (action) => {
    const ambito = globalThis as unknown as Ambito;
    const [notification] = await ambito.registration.getNotifications();
    if (!notification) throw new Error('no notification');
    const toque = new ambito.NotificationEvent('notificationclick', { notification, action });
    const tareas: Promise<unknown>[] = [];
    toque.waitUntil = (tarea) => tareas.push(tarea);
    dispatchEvent(toque);
    await Promise.all(tareas);
    return ambito.abiertas.splice(0);
  }, accion);
