import { isNativeHost } from '../direcciones/anfitrion';
import { pedir } from '../peticiones/pedir';
import { texto } from '../registro';

/** Bytes of the public key that the server signs its push messages with. */
async function pedirClave(): Promise<Uint8Array<ArrayBuffer>> {
  const publicKey = await pedir('/api/notifications/vapid-public-key', {
    leer: (respuesta) => texto(respuesta, 'publicKey'),
  });
  if (!publicKey) throw new Error('El servidor no dio su clave de avisos');
  const base64 = publicKey.replaceAll('-', '+').replaceAll('_', '/');
  return Uint8Array.from(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '=')), (letra) => letra.charCodeAt(0));
}

const esDeLaClave = ({ options }: PushSubscription, clave: Uint8Array) =>
  String(new Uint8Array(options.applicationServerKey ?? [])) === String(clave);

/** The subscription that the browser has, unless it belongs to another key. */
async function suscripcionVigente(pushManager: PushManager, clave: Uint8Array): Promise<PushSubscription | null> {
  try {
    const previa = await pushManager.getSubscription();
    if (!previa || esDeLaClave(previa, clave)) return previa;
    await previa.unsubscribe();
  } catch (error) {
    console.warn('Aviso al revisar suscripción push previa:', error);
  }
  return null;
}

/** Subscribes this browser to the server's push messages. Nothing where browsers or apps offer none. */
export async function suscribirNavegador(): Promise<PushSubscription | undefined> {
  if (isNativeHost() || !('serviceWorker' in navigator) || !('PushManager' in window)) return undefined;
  await navigator.serviceWorker.register('/service-worker.js');
  const { pushManager } = await navigator.serviceWorker.ready;
  const clave = await pedirClave();
  return (
    (await suscripcionVigente(pushManager, clave)) ??
    pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: clave })
  );
}
