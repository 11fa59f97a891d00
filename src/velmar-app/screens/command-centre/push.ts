// Lets the server reach this device while the app is closed.
import { aLoSumo } from '../../../runtime/a-lo-sumo';
import { ORIGEN_VELMAR } from '../../../runtime/ajustes';
import { tienePermiso } from '../../../runtime/push/permiso';
import { suscribir } from '../../../runtime/push/suscribir';
import { obtenerVapidPublicKeyVelmar, type PushDevice, suscribirPushVelmar } from '../../data/api/assistant';
import { companionWorkerWhenReady } from '../../data/companion-worker';

type Address = Pick<PushDevice, 'endpoint' | 'keys'>;

/** The longest wait for a push service: without one browsers may never answer. */
const PATIENCE_MS = 10_000;

/** Makes an address that names the device to the server where no push service does. */
const placeholderFor = (email: string): Address => ({
  endpoint: `${ORIGEN_VELMAR}/webpush/browser/${encodeURIComponent(email)}`,
  keys: { p256dh: 'velmar-webpush-p256dh', auth: 'velmar-webpush-auth' },
});

async function subscribeBrowser(publicKey: string): Promise<Address | undefined> {
  if (!publicKey || !('PushManager' in window)) return undefined;
  const worker = await companionWorkerWhenReady();
  const { endpoint, keys } = (worker && (await suscribir(worker, publicKey)))?.toJSON() ?? {};
  return endpoint ? { endpoint, keys: { p256dh: keys?.p256dh ?? '', auth: keys?.auth ?? '' } } : undefined;
}

async function registerDevice(email: string): Promise<boolean> {
  const publicKey = await obtenerVapidPublicKeyVelmar();
  const address = await aLoSumo(PATIENCE_MS, subscribeBrowser(publicKey)).catch(() => undefined);
  await suscribirPushVelmar({
    ...(address ?? placeholderFor(email)),
    dispositivo: navigator.userAgent.slice(0, 110),
  });
  return address !== undefined;
}

/** Turns push on, and gives whether messages arrive while the app is closed. Fails with a sentence for the person. */
export async function enablePushChannel(email: string): Promise<boolean> {
  if (!('Notification' in window && 'serviceWorker' in navigator))
    throw new Error('Tu navegador actual no soporta notificaciones Web Push.');
  if (!(await tienePermiso())) throw new Error('Permiso de notificaciones denegado en el navegador.');
  return registerDevice(email).catch(() => {
    throw new Error('No se pudo activar el canal de notificaciones.');
  });
}
