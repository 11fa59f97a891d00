// A phone's registration for push messages ends with its owner's session, as a browser's subscription does.
import { push } from '../plataforma/telefono';
import { CLAVE } from '../sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../sesion/local';

/** Ends the registration of whoever has signed out, if it still stands: without a network the phone can't. */
export async function terminarRegistro(): Promise<void> {
  if (!leerLocal(CLAVE.registroPorTerminar)) return;
  try {
    await push()?.unregister?.();
    if (navigator.onLine) borrarLocal(CLAVE.registroPorTerminar);
  } catch (error) {
    console.warn('[AUTH] El teléfono sigue registrado para los avisos:', error);
  }
}

/** Nobody need wait for it: what the phone has not done when the page is left is asked of it again on the next one. */
export function olvidarRegistro(): void {
  if (!push()) return;
  guardarLocal(CLAVE.registroPorTerminar, 'true');
  void terminarRegistro();
}
