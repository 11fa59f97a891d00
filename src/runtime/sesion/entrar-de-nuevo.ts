import { portalDeLaPagina } from '../portal';

const ENTRADAS = {
  admin: '/index.html?mode=personal&reauth=true',
  profesor: '/profesor/login.html?reauth=true',
  alumno: '/alumnos/login.html?reauth=true',
  tutor: '/index.html?mode=tutor&reauth=true',
};

/** Gives the sign-in's address for when this page's session has ended. What waits on the device stays there. */
export const entrarDeNuevo = (): string => ENTRADAS[portalDeLaPagina() ?? 'admin'];
