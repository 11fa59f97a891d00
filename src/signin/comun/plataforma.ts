import { MARCA_TELEFONO } from '../../runtime/ajustes';
import { isNativeHost } from '../../runtime/direcciones/anfitrion';

/** How the portals' own sign-in pages name the app around them to the server. */
export const plataforma = () => (isNativeHost() ? MARCA_TELEFONO : 'web');
