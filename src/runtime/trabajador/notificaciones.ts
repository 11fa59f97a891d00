import { esRegistro, sinNulos } from '../registro';
import { carpetaDe } from './carpeta';
import { actualizarInsignia } from './insignia';

declare const self: ServiceWorkerGlobalScope;

const ICONO = '/IMG/LOGO.png';
const PAGINA_INICIAL = '/tutor/dashboard.html';

/** Kinds of notices that stay on screen until the person acts. */
const TIPOS_FIJOS = [
  'FALTA',
  'RETARDO',
  'ALERTA_TOLERANCIA_NO_LLEGADA',
  'AVISO_NO_ENTRADA_PLANTEL',
  'ENTRADA_DENEGADA',
  'SALIDA_NO_AUTORIZADA',
];

interface Aviso {
  title: string;
  body: string;
  type: string;
  url?: string;
  tag?: string;
  notificationId?: string | number;
  studentName?: string;
  timestamp?: string | number;
  image?: string;
}

/** Options that browsers with push understand beyond the type library's common ground. */
interface OpcionesDeAviso extends NotificationOptions {
  renotify: boolean;
  vibrate: number[];
  timestamp: number;
  image?: string;
  actions: { action: string; title: string }[];
}

/** Data that a notification keeps for the click. */
type Destino = Pick<Aviso, 'url' | 'type' | 'notificationId' | 'studentName'>;

function leerMensaje(texto: string | undefined): Partial<Aviso> {
  if (!texto) return {};
  try {
    const datos: unknown = JSON.parse(texto);
    if (esRegistro(datos)) return sinNulos(datos);
  } catch (error) {
    console.error('[Service Worker] El aviso no es JSON:', error);
  }
  return { body: texto };
}

export function avisoDe(texto: string | undefined, llegada = Date.now()): [string, OpcionesDeAviso] {
  const { title, body, type, url, tag, notificationId, studentName, timestamp, image }: Aviso = {
    title: 'Tesmor - Notificación',
    body: 'Tiene una nueva notificación',
    type: 'default',
    ...leerMensaje(texto),
  };
  const data: Destino = { url: url || PAGINA_INICIAL, type, notificationId, studentName };
  return [
    title,
    {
      body,
      icon: ICONO,
      badge: ICONO,
      tag: tag || `tesmor-${type}-${llegada}`,
      renotify: true,
      requireInteraction: TIPOS_FIJOS.includes(type),
      vibrate: [200, 100, 200],
      timestamp: new Date(timestamp ?? llegada).getTime() || llegada,
      ...(image && { image }),
      actions: [
        { action: 'view', title: 'Ver detalles' },
        { action: 'dismiss', title: 'Cerrar' },
      ],
      data,
    },
  ];
}

export async function mostrarAviso(texto: string | undefined): Promise<void> {
  await self.registration.showNotification(...avisoDe(texto));
  await actualizarInsignia();
}

async function marcarLeido(id: string | number): Promise<void> {
  try {
    await fetch(`/api/notifications/${encodeURIComponent(id)}/read`, { method: 'PUT' });
  } catch (error) {
    console.debug('[Service Worker] No se pudo marcar como leído:', error);
  }
}

function portalDe(direccion: string): string {
  const { origin, pathname } = new URL(direccion, location.origin);
  return origin + carpetaDe(pathname);
}

/** Leads an open window of the same portal there. Browsers refuse that for windows that this worker doesn't control. */
async function llevarVentanaAbierta(destino: string): Promise<boolean> {
  const ventanas = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  const ventana = ventanas.find(({ url }) => portalDe(url) === portalDe(destino));
  if (!ventana) return false;
  try {
    const llevada = await ventana.navigate(destino);
    await (llevada ?? ventana).focus().catch(() => undefined);
    return true;
  } catch {
    return false;
  }
}

async function abrirPagina(destino: string): Promise<void> {
  if (!(await llevarVentanaAbierta(destino))) await self.clients.openWindow(destino);
}

/** Answers a tap on a notification. Done only when the server knows, too: then the browser may end the worker. */
export async function atenderToque({ notification, action }: NotificationEvent): Promise<void> {
  notification.close();
  if (action === 'dismiss') return;
  const { url, notificationId }: Partial<Destino> = notification.data ?? {};
  await Promise.all([abrirPagina(url || PAGINA_INICIAL), notificationId && marcarLeido(notificationId)]);
}

/** Keeps push messages coming after the browser replaced the subscription. */
export async function renovarSuscripcion(event: PushSubscriptionChangeEvent): Promise<void> {
  const subscription =
    event.newSubscription ??
    (await self.registration.pushManager.subscribe({
      userVisibleOnly: true,
      applicationServerKey: event.oldSubscription?.options.applicationServerKey,
    }));
  await fetch('/api/notifications/subscribe', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ subscription }),
  });
}
