// The kiosk at the gate can't stop "back" before somebody has touched it. So the pages behind it lead there again.
import { alVolver } from './al-volver';

const KIOSCO = '/admin/kiosco-acceso.html';

/** Tells whether somebody has gone back to this page from the kiosk. Older browsers don't tell. */
function vieneDelKiosco(): boolean {
  const { activation, currentEntry } = window.navigation ?? {};
  const { from } = activation ?? {};
  return Boolean(from?.url?.endsWith(KIOSCO) && currentEntry && currentEntry.index < from.index);
}

function revisar(): void {
  if (location.pathname === KIOSCO || !vieneDelKiosco()) return;
  document.documentElement.hidden = true;
  location.replace(`${KIOSCO}#salida`);
}

revisar();
alVolver(revisar);
