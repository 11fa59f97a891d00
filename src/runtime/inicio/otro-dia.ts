import { hayAlgoAbierto } from '../dialogos/abierto';
import { seguirLoEscrito } from '../escrito';

const dejaSalir = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

/**
 * A page that stayed open overnight may be an older version's. Who comes back to it finds it anew, unless something of
 * theirs would be lost.
 */
export function recargarAlOtroDia(): void {
  const dia = new Date().toDateString();
  const hayEscrito = seguirLoEscrito();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden || !navigator.onLine || new Date().toDateString() === dia) return;
    if (!hayEscrito() && !hayAlgoAbierto() && dejaSalir()) location.reload();
  });
}
