import type { Page, Pantalla } from '../../pages/page';

/** A page outside the portals: sign-in, registration, an institution that does not exist. */
export const paginaEntrada = ({
  scripts = [],
  contenido,
  ...pagina
}: Pantalla & Pick<Page, 'head' | 'bodyClass'>): Page => ({
  ...pagina,
  scripts: ['/js/tesmor-auth-client.js', '/js/lib/tesmor-bridge.js', '/js/tesmor-utils.js', ...scripts],
  body: contenido,
});
