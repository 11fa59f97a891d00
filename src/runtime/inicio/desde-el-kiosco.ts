// The kiosk at the gate can't stop "back" before somebody has touched it. So the pages behind it lead there again.
const KIOSCO = '/admin/kiosco-acceso.html';
const MARCA = 'tesmor_en_el_kiosco';

/** The kiosk, with the question that comes before anybody leaves it. */
export const PREGUNTA_DEL_KIOSCO = `${KIOSCO}#salida`;

/**
 * Tells whether somebody comes here from the kiosk through the browser's history, and notes in this tab that the kiosk is
 * open. Who has signed in there opens a page anew.
 */
export function vieneDelKiosco(): boolean {
  try {
    if (location.pathname === KIOSCO) sessionStorage.setItem(MARCA, 'true');
    else if (history.state) return sessionStorage.getItem(MARCA) !== null;
    else sessionStorage.removeItem(MARCA);
  } catch {
    // the browser keeps nothing for this page, and nobody is signed in
  }
  return false;
}
