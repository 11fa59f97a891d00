import { esEscritorio } from '../direcciones/anfitrion';
import { portalDeLaPagina } from '../portal';
import { CLAVE } from './claves';
import { leerLocal } from './local';

/** The Windows app's own sign-in page. It lets in staff and teachers alone, and tells the app who they are. */
const ENTRADA_DEL_ESCRITORIO = '/login-desktop.html';

const ENTRADAS = {
  admin: '/index.html?mode=personal&reauth=true',
  profesor: '/profesor/login.html?reauth=true',
  alumno: '/alumnos/login.html?reauth=true',
  tutor: '/index.html?mode=tutor&reauth=true',
};

/** Gives the sign-in page for whoever uses this device next: the browser's, or the Windows app's own. */
export const entradaDelEquipo = (delNavegador = '/index.html'): string =>
  esEscritorio() ? ENTRADA_DEL_ESCRITORIO : delNavegador;

/** Gives the sign-in's address for when this page's session has ended. What waits on the device stays there. */
export function entrarDeNuevo(): string {
  if (esEscritorio()) return `${ENTRADA_DEL_ESCRITORIO}?reauth=true`;
  const portal = portalDeLaPagina() ?? 'admin';
  // Somebody else may be at work in another tab: the start page would end that session before anybody has signed in.
  const hayOtraPersona = !['', 'tutor'].includes(leerLocal(CLAVE.rol));
  return portal === 'tutor' && hayOtraPersona ? '/tutor/login.html' : ENTRADAS[portal];
}
