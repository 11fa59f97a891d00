import { CLAVE, CLAVES_DE_SESION } from '../../runtime/sesion/claves';
import { sesionCompartida } from '../../runtime/sesion/compartida';
import { leerLocal } from '../../runtime/sesion/local';
import { quitarProgreso } from '../panel-superior/progreso';

/** Tokens are renewed and profiles brought up to date while the person stays the same. */
const quienEsta = () => `${leerLocal(CLAVE.cambioDePersona)} ${CLAVES_DE_SESION.some((clave) => leerLocal(clave))}`;

/** Shows nothing of the person any more, and asks nothing of who left. */
export function irseA(entrada: string): void {
  document.documentElement.hidden = true;
  sesionCompartida().saliendo = true;
  location.replace(entrada);
}

/**
 * Going back shows a page as the browser kept it. When somebody signed out or in since, it must show nothing of the
 * person who left it and gives way to the way in; else `alVolver` brings it up to date. So it does when the person signs
 * out in another tab.
 */
export function vigilarRegreso(entrada: string, alVolver: () => void): void {
  let alSalir = quienEsta();
  addEventListener('storage', ({ key }) => {
    if (key === CLAVE.cambioDePersona && leerLocal(CLAVE.salidaExplicita)) irseA(entrada);
  });
  addEventListener('pagehide', () => {
    alSalir = quienEsta();
  });
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    if (quienEsta() !== alSalir) {
      irseA(entrada);
      return;
    }
    quitarProgreso();
    alVolver();
  });
}
