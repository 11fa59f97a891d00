import { portalDeLaPagina } from '../portal';

const PERSONAL = '/index.html?mode=personal&reauth=true';

const ENTRADAS = {
  admin: PERSONAL,
  profesor: PERSONAL,
  alumno: '/alumnos/login.html?reauth=true',
  tutor: '/index.html?mode=tutor&reauth=true',
};

/** Gives the sign-in's address for when this page's session has ended. What waits on the device stays there. */
export const entrarDeNuevo = (): string => ENTRADAS[portalDeLaPagina() ?? 'admin'];
