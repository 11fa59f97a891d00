import { html } from '../../pages/html';
import type { Page, Pantalla } from '../../pages/page';
import { lienzo } from '../fondo/marcado';

interface PaginaEntrada extends Pantalla, Pick<Page, 'head' | 'bodyClass' | 'portal' | 'manifest'> {
  /** Whether the moving background lies behind the page. */
  fondo?: boolean;
}

/** Makes a page on which people sign in or register. */
export const paginaEntrada = ({ scripts = [], contenido, fondo, ...pagina }: PaginaEntrada): Page => ({
  ...pagina,
  scripts: [
    '/js/tesmor-auth-client.js',
    '/js/lib/tesmor-bridge.js',
    '/js/tesmor-utils.js',
    ...scripts,
    ...(fondo ? ['/js/tesmor-neural-fingerprint.js'] : []),
  ],
  body: html`${fondo && lienzo}${contenido}`,
});
