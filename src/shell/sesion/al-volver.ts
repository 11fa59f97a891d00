import { CLAVE, CLAVES_DE_SESION } from '../../runtime/sesion/claves';
import { sesionCompartida } from '../../runtime/sesion/compartida';
import { recordarEscuela } from '../../runtime/sesion/institucion';
import { leerLocal } from '../../runtime/sesion/local';
import { quitarProgreso } from '../panel-superior/progreso';

/** Gives a mark that stays the same while the person does: tokens and profiles may be renewed meanwhile. */
const quienEsta = () => `${leerLocal(CLAVE.cambioDePersona)} ${CLAVES_DE_SESION.some((clave) => leerLocal(clave))}`;

/** Leaves for the sign-in, and shows and asks nothing more of the person who left. */
function irseA(entrada: string): void {
  document.documentElement.hidden = true;
  sesionCompartida().saliendo = true;
  location.replace(entrada);
}

/**
 * Leaves when somebody else signs in in another tab, or at another school: this page would mix one's name with the
 * other's session. A tab that was asleep hears of it only when it is seen again.
 */
function cederAOtraPersona(entrada: string, idDeQuienEsta: () => string | undefined): void {
  const alAbrir = leerLocal(CLAVE.cambioDePersona);
  const esOtraEscuela = recordarEscuela();
  let persona = idDeQuienEsta();
  const revisar = () => {
    if (sesionCompartida().saliendo) return; // a page is left only once
    const presente = idDeQuienEsta() || persona; // who must sign in again is nobody for a while
    if (leerLocal(CLAVE.cambioDePersona) === alAbrir) persona = presente;
    else if (esOtraEscuela() || (persona && presente !== persona)) irseA(entrada);
  };
  addEventListener('storage', revisar);
  // A page that is being left gets hidden too, and Firefox would go to the sign-in rather than where its person wants.
  document.addEventListener('visibilitychange', () => document.hidden || revisar());
}

interface Pagina {
  entrada: string;
  /** Gives the id of who is signed in, as the device knows it. */
  idDeQuienEsta: () => string | undefined;
  alVolver: () => void;
}

/**
 * Watches over a page to which somebody goes back as the browser kept it. If somebody has signed in or out since, it
 * shows nothing of the person who left it, and leads to the sign-in; else `alVolver` brings it up to date. The same
 * happens when somebody signs in or out in another tab.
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
