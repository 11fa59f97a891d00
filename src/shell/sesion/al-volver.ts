import { CLAVES_DE_SESION } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { quitarProgreso } from '../panel-superior/progreso';

const sesionGuardada = () => CLAVES_DE_SESION.map(leerLocal).join('\n');

/**
 * Going back shows a page as the browser kept it. When somebody signed out or in since, it must show nothing of the
 * person who left it and gives way to the way in; else `alVolver` brings it up to date.
 */
export function vigilarRegreso(entrada: string, alVolver: () => void): void {
  let alSalir = sesionGuardada();
  addEventListener('pagehide', () => {
    alSalir = sesionGuardada();
  });
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    if (sesionGuardada() !== alSalir) {
      document.documentElement.hidden = true;
      location.replace(entrada);
      return;
    }
    quitarProgreso();
    alVolver();
  });
}
