import { hayAlgoAbierto } from '../dialogos/abierto';
import { seguirLoEscrito } from '../escrito';

const MINUTO = 60_000;
const HORA = 60 * MINUTO;

const dejaSalir = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

const hayServidor = () =>
  fetch(location.href, { method: 'HEAD', signal: AbortSignal.timeout(MINUTO) }).then(
    ({ ok }) => ok,
    () => false,
  );

/**
 * A page that stayed open overnight shows yesterday, and may be an older version's. Who comes back to it finds it anew,
 * unless something of theirs would be lost. One that stayed in sight begins its day by itself, when nobody is at it: then
 * nobody would try again either, where the server is out of reach.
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
  addEventListener('pointerdown', () => (ultimoUso = Date.now()), true);
  setInterval(empezarSola, MINUTO);
}
