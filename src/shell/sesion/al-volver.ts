import { CLAVE, CLAVES_DE_SESION } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { quitarProgreso } from '../panel-superior/progreso';

/** Tokens are renewed and profiles brought up to date while the person stays the same. */
const quienEsta = () => `${leerLocal(CLAVE.cambioDePersona)} ${CLAVES_DE_SESION.some((clave) => leerLocal(clave))}`;

/**
 * Going back shows a page as the browser kept it. When somebody signed out or in since, it must show nothing of the
 * person who left it and gives way to the way in; else `alVolver` brings it up to date.
 */
export function vigilarRegreso(entrada: string, alVolver: () => void): void {
  let alSalir = quienEsta();
  addEventListener('pagehide', () => {
    alSalir = quienEsta();
  });
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    if (quienEsta() !== alSalir) {
      document.documentElement.hidden = true;
      location.replace(entrada);
      return;
    }
    quitarProgreso();
    alVolver();
  });
}
