import { CLAVE, CLAVES_DE_SESION } from '../../runtime/sesion/claves';
import { sesionCompartida } from '../../runtime/sesion/compartida';
import { leerLocal } from '../../runtime/sesion/local';
import { quitarProgreso } from '../panel-superior/progreso';

/** Tokens are renewed and profiles brought up to date while the person stays the same. */
const quienEsta = () => `${leerLocal(CLAVE.cambioDePersona)} ${CLAVES_DE_SESION.some((clave) => leerLocal(clave))}`;

/** Shows nothing of the person any more, and asks nothing of who left. */
function irseA(entrada: string): void {
  document.documentElement.hidden = true;
  sesionCompartida().saliendo = true;
  location.replace(entrada);
}

/** Once somebody else has signed in, in another tab, the page would go on under the first one's name with that session. */
function cederAOtraPersona(entrada: string, idDeQuienEsta: () => string | undefined): void {
  const alAbrir = leerLocal(CLAVE.cambioDePersona);
  let persona = idDeQuienEsta();
  const revisar = () => {
    const presente = idDeQuienEsta();
    // Who must sign in again is nobody for a while, and a page is left once.
    if (!presente || sesionCompartida().saliendo) return;
    if (leerLocal(CLAVE.cambioDePersona) === alAbrir) persona = presente;
    else if (persona && presente !== persona) irseA(entrada);
  };
  addEventListener('storage', revisar);
  document.addEventListener('visibilitychange', revisar);
}

interface Pagina {
  /** Where to sign in. */
  entrada: string;
  /** Who is signed in, as the device knows it. */
  idDeQuienEsta: () => string | undefined;
  /** Brings the page up to date. */
  alVolver: () => void;
}

/**
 * Going back shows a page as the browser kept it. When somebody signed out or in since, it must show nothing of the
 * person who left it and gives way to the way in; else `alVolver` brings it up to date. So it does when the person signs
 * out in another tab, or somebody else signs in there.
 */
export function vigilarRegreso({ entrada, idDeQuienEsta, alVolver }: Pagina): void {
  let alSalir = quienEsta();
  cederAOtraPersona(entrada, idDeQuienEsta);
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
