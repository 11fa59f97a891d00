import { hayDialogo } from '../../runtime/dialogos/abierto';
import { campoPorId } from '../../runtime/elementos';

const esAtajo = ({ ctrlKey, metaKey, shiftKey, key }: KeyboardEvent, letra: string) =>
  (ctrlKey || metaKey) && !shiftKey && key.toLowerCase() === letra;

/**
 * Ctrl+N, on Apple's keyboards Cmd+N, opens the form of a new record. What is open already stays as it is, and where
 * the page shows something else the keys are the browser's.
 */
export function alPedirNuevo(abrir: () => unknown, sirve = () => true): void {
  document.addEventListener('keydown', (evento) => {
    if (!esAtajo(evento, 'n') || hayDialogo() || !sirve()) return;
    evento.preventDefault();
    abrir();
  });
}

/**
 * Ctrl+F, on Apple's keyboards Cmd+F, goes to the page's own search and selects its text. From there, and where that
 * search doesn't show, it is the browser's.
 */
export function alPedirBusqueda(caja: string, sirve = () => true): void {
  document.addEventListener('keydown', (evento) => {
    if (!esAtajo(evento, 'f') || document.activeElement === campoPorId(caja) || hayDialogo() || !sirve()) return;
    campoPorId(caja).focus();
    if (document.activeElement !== campoPorId(caja)) return;
    evento.preventDefault();
    campoPorId(caja).select();
  });
}

/** Ctrl+S, on Apple's keyboards Cmd+S, saves while `sirve` says that there is something to save. */
export function alPedirGuardar(guardar: () => unknown, sirve = () => true): void {
  document.addEventListener('keydown', (evento) => {
    if (!esAtajo(evento, 's') || !sirve()) return;
    evento.preventDefault();
    guardar();
  });
}
