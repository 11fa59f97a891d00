import { hayAlgoAbierto } from '../dialogos/abierto';
import { seguirLoEscrito } from '../escrito';
import { hayVersionNueva } from './version-nueva';

const dejaSalir = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

const REVISION_MS = 1_800_000;
/** Only at night and on holidays nobody touches a screen for so long. */
const SIN_NADIE_MS = 8 * 3_600_000;

/** Gives whether nobody has touched the page for hours. */
function seguirElUso(): () => boolean {
  let ultimo = Date.now();
  for (const uso of ['keydown', 'pointerdown', 'wheel'])
    addEventListener(uso, () => (ultimo = Date.now()), { capture: true, passive: true });
  return () => Date.now() - ultimo >= SIN_NADIE_MS;
}

/**
 * A page that stayed open overnight may be an older version's. Who comes back to it finds it anew, unless something of
 * theirs would be lost. One that nobody ever leaves, such as the kiosk at the gate, begins anew by itself when there is a
 * newer version and nobody is there.
 */
export function recargarAlOtroDia(): void {
  const dia = new Date().toDateString();
  const hayEscrito = seguirLoEscrito();
  const estaSola = seguirElUso();
  const nadaSePierde = () => navigator.onLine && !hayEscrito() && !hayAlgoAbierto() && dejaSalir();
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden && new Date().toDateString() !== dia && nadaSePierde()) location.reload();
  });
  setInterval(async () => {
    const puede = () => !document.hidden && estaSola() && nadaSePierde();
    if (puede() && (await hayVersionNueva()) && puede()) location.reload();
  }, REVISION_MS);
}
