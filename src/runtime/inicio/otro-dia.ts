import { hayAlgoAbierto } from '../dialogos/abierto';
import { seguirLoEscrito } from '../escrito';

const MINUTO = 60_000;
const HORA = 60 * MINUTO;
/** So long a dialog takes to close. */
const CIERRE_MS = 500;

const dejaSalir = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

const hayServidor = () =>
  fetch(location.href, { method: 'HEAD', signal: AbortSignal.timeout(MINUTO) }).then(
    ({ ok }) => ok,
    () => false,
  );

/**
 * Loads a page anew that stayed open overnight: it shows yesterday, and may be of an older version. That happens when
 * somebody comes back to it, unless something of theirs would be lost. A page that stayed in sight does so by itself
 * while nobody uses it, and only if the server answers: nobody would be there to try again. Where last night's dialog lies
 * over it, it does so once somebody has closed that.
 */
export function recargarAlOtroDia(): void {
  const dia = new Date().toDateString();
  const hayEscrito = seguirLoEscrito();
  let ultimoUso = Date.now();
  const toca = () =>
    !document.hidden &&
    navigator.onLine &&
    new Date().toDateString() !== dia &&
    !hayEscrito() &&
    !hayAlgoAbierto() &&
    dejaSalir();
  const revisar = () => toca() && location.reload();
  const nadieLaUsa = () => Date.now() - ultimoUso > HORA;
  async function empezarSola(): Promise<void> {
    if (nadieLaUsa() && toca() && (await hayServidor()) && nadieLaUsa()) revisar();
  }
  document.addEventListener('visibilitychange', revisar);
  addEventListener('online', revisar); // a phone wakes before its network does
  const alPulsar = () => {
    if (nadieLaUsa()) setTimeout(revisar, CIERRE_MS);
    ultimoUso = Date.now();
  };
  addEventListener('pointerdown', alPulsar, true);
  setInterval(empezarSola, MINUTO);
}
