// The phone's push messages go to whoever registered it. That ends when the person changes, as in browsers.
import { push } from '../plataforma/telefono';
import { CLAVE } from '../sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../sesion/local';

const quienEsta = () => `persona ${leerLocal(CLAVE.cambioDePersona)}`;

/** Ends the registration of whoever has left. Fails where the phone can't, as without a network: it stays to be done. */
async function terminarRegistroAjeno(): Promise<void> {
  const dueno = leerLocal(CLAVE.duenoDelRegistro);
  const telefono = push();
  if (!telefono || !dueno || dueno === quienEsta()) return;
  if (!navigator.onLine) throw new Error('El teléfono no tiene red');
  await telefono.unregister?.();
  borrarLocal(CLAVE.duenoDelRegistro);
}

/** From now on the phone's messages are those of whoever is signed in. */
export async function tomarRegistro(): Promise<void> {
  await terminarRegistroAjeno();
  guardarLocal(CLAVE.duenoDelRegistro, quienEsta());
}

/**
 * For the pages to which a sign-out leads: the phone gets no more messages of whoever has left, at the latest once it
 * has a network. There nobody waits for it.
 */
export function despedirAlAnterior(): void {
  const terminar = () =>
    terminarRegistroAjeno().catch((error) => console.warn('[AUTH] Aún llegan los avisos de quien salió:', error));
  void terminar();
  addEventListener('online', terminar);
}
