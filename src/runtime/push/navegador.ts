import { isNativeHost } from '../direcciones/anfitrion';
import { pedir } from '../peticiones/pedir';
import { texto } from '../registro';
import { suscribir } from './suscribir';

async function pedirClave(): Promise<string> {
  const publicKey = await pedir('/api/notifications/vapid-public-key', {
    leer: (respuesta) => texto(respuesta, 'publicKey'),
  });
  if (!publicKey) throw new Error('El servidor no dio su clave de avisos');
  return publicKey;
}

/** Subscribes this browser to the server's push messages. Does nothing where browsers or apps offer none. */
export async function suscribirNavegador(): Promise<PushSubscription | undefined> {
  if (isNativeHost() || !('serviceWorker' in navigator) || !('PushManager' in window)) return undefined;
  await navigator.serviceWorker.register('/service-worker.js');
  const registro = await navigator.serviceWorker.ready;
  return suscribir(registro, await pedirClave());
}
