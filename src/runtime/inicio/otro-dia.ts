import { hayAlgoAbierto } from '../dialogos/abierto';
import { seguirLoEscrito } from '../escrito';
import { enLaEscuela } from '../formato/en-la-escuela';
import { PUESTA_EN_HORA } from '../sesion/hora-de-la-escuela';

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

const yaSeCargoDeNuevo = () =>
  performance.getEntriesByType('navigation').some((carga) => (carga as PerformanceNavigationTiming).type === 'reload');

/**
 * Loads a page anew that stayed open overnight: it shows yesterday, and may be of an older version. That happens when
 * somebody comes back to it, unless something of theirs would be lost. A page that stayed in sight does so by itself
 * while nobody uses it. Where last night's dialog lies over it, it does so once somebody has closed that. A page that
 * has taken its day from a wrong clock goes as soon as the server has told the right one. It does so once: where the
 * browser keeps nothing, the next one finds the clock wrong again.
 *
 * The server has to answer first: on a bad line people would begin to write on a page that is about to go, or be left
 * without any. Who leaves the page meanwhile is not taken back to it.
 */
export function recargarAlOtroDia(): void {
  let dia = enLaEscuela().toDateString();
  const hayEscrito = seguirLoEscrito();
  let ultimoUso = Date.now();
  let quedoPendiente = false;
  const toca = () =>
    !document.hidden &&
    navigator.onLine &&
    enLaEscuela().toDateString() !== dia &&
    !hayEscrito() &&
    !hayAlgoAbierto() &&
    dejaSalir();
  const nadieLaUsa = () => Date.now() - ultimoUso > HORA;
  const tocaSola = () => nadieLaUsa() && toca();
  async function revisar(sePuede = toca): Promise<void> {
    if (!sePuede()) return;
    let seVa = false;
    const alIrse = () => {
      seVa = true;
    };
    addEventListener('beforeunload', alIrse);
    quedoPendiente = !(await hayServidor()) || seVa;
    removeEventListener('beforeunload', alIrse);
    if (!quedoPendiente && sePuede()) location.reload();
  }
  document.addEventListener('visibilitychange', () => revisar());
  addEventListener('online', () => revisar()); // a phone wakes before its network does
  addEventListener(PUESTA_EN_HORA, () => {
    if (yaSeCargoDeNuevo()) dia = enLaEscuela().toDateString();
    else void revisar();
  });
  const alPulsar = () => {
    if (nadieLaUsa()) setTimeout(revisar, CIERRE_MS);
    ultimoUso = Date.now();
  };
  addEventListener('pointerdown', alPulsar, true);
  setInterval(() => revisar(quedoPendiente ? toca : tocaSola), MINUTO);
}
