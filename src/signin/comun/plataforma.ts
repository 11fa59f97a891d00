import { MARCA_TELEFONO } from '../../runtime/ajustes';
import { isNativeHost } from '../../runtime/direcciones/anfitrion';

/** Gives the name of the app around the page, which the portals' own sign-in pages tell the server. */
export const plataforma = () => (isNativeHost() ? MARCA_TELEFONO : 'web');
