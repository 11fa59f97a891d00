import type { Page, Pantalla } from '../../pages/page';

/** A page outside the portals: sign-in, registration, an institution that does not exist. */
export const paginaEntrada = ({ path, title, scripts = [], styles, contenido }: Pantalla): Page => ({
  path,
  title,
  scripts: ['/js/tesmor-auth-client.js', '/js/lib/tesmor-bridge.js', '/js/tesmor-utils.js', ...scripts],
  styles,
  body: contenido,
});
