import { hayAlgoAbierto } from '../dialogos/abierto';
import { seguirLoEscrito } from '../escrito';

const MINUTO = 60_000;
const HORA = 60 * MINUTO;

const dejaSalir = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

/**
 * A page that stayed open overnight shows yesterday, and may be an older version's. Who comes back to it finds it anew,
 * unless something of theirs would be lost. One that stayed in sight begins its day by itself, when nobody is at it.
 */
export function recargarAlOtroDia(): void {
  const dia = new Date().toDateString();
  const hayEscrito = seguirLoEscrito();
  let ultimoUso = 0;
  const revisar = () => {
    if (document.hidden || !navigator.onLine || new Date().toDateString() === dia) return;
    if (!hayEscrito() && !hayAlgoAbierto() && dejaSalir()) location.reload();
  };
  document.addEventListener('visibilitychange', revisar);
  addEventListener('online', revisar); // a phone wakes before its network does
  addEventListener('pointerdown', () => (ultimoUso = Date.now()), true);
  setInterval(() => Date.now() - ultimoUso > HORA && revisar(), MINUTO);
}
