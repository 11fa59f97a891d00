/** Reads the bytes of the public key that a server signs its push messages with. */
function leerClave(texto: string): Uint8Array<ArrayBuffer> {
  const base64 = texto.replaceAll('-', '+').replaceAll('_', '/');
  return Uint8Array.from(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '=')), (letra) => letra.charCodeAt(0));
}

const esDeLaClave = ({ options }: PushSubscription, clave: Uint8Array) =>
  String(new Uint8Array(options.applicationServerKey ?? [])) === String(clave);

/** Gives the subscription that the browser has, unless it belongs to another key. */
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

export async function suscribir({ pushManager }: ServiceWorkerRegistration, publicKey: string) {
  const clave = leerClave(publicKey);
  return (
    (await suscripcionVigente(pushManager, clave)) ??
    pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: clave })
  );
}
