// Sends the phone's push messages to whoever is signed in, and no longer to the person before.
import { push } from '../plataforma/telefono';
import { CLAVE } from '../sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../sesion/local';

const quienEsta = () => `persona ${leerLocal(CLAVE.cambioDePersona)}`;

/** Ends the registration of whoever has left. Fails where the phone can't, as without a network. */
async function terminarRegistroAjeno(): Promise<void> {
  const dueno = leerLocal(CLAVE.duenoDelRegistro);
  const telefono = push();
  if (!telefono || !dueno || dueno === quienEsta()) return;
  if (!navigator.onLine) throw new Error('El teléfono no tiene red');
  await telefono.unregister?.();
  borrarLocal(CLAVE.duenoDelRegistro);
}

/** Makes the phone's messages those of whoever is signed in. */
export async function tomarRegistro(): Promise<void> {
  await terminarRegistroAjeno();
  guardarLocal(CLAVE.duenoDelRegistro, quienEsta());
}

/**
 * Stops the messages of whoever has left, at the latest once the phone has a network. For the pages to which a sign-out
 * leads, where nobody waits for it.
 */
export function despedirAlAnterior(): void {
  const terminar = () =>
    terminarRegistroAjeno().catch((error) => console.warn('[AUTH] Aún llegan los avisos de quien salió:', error));
  void terminar();
  addEventListener('online', terminar);
}
