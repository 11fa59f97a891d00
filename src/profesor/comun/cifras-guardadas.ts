// The figures of the teacher's home, as the server last gave them to this device.
import { leerRegistro, type Registro } from '../../runtime/registro';
import { sesionCompartida } from '../../runtime/sesion/compartida';

const CIFRAS = 'tesmor_offline_dashboard_targets';
const MOMENTO = 'tesmor_offline_dashboard_targets_momento';

/** Fails when the browser's storage is full. */
export function guardarCifras(cifras: Registro): void {
  if (sesionCompartida().saliendo) return;
  localStorage.setItem(CIFRAS, JSON.stringify(cifras));
  localStorage.setItem(MOMENTO, String(Date.now()));
}

/** The figures, and when they came; an earlier version did not say when. */
export function leerCifras(): { cifras: Registro; momento?: Date } | null {
  const cifras = leerRegistro(localStorage.getItem(CIFRAS) ?? '');
  const momento = Number(localStorage.getItem(MOMENTO));
  return cifras && { cifras, momento: momento ? new Date(momento) : undefined };
}
