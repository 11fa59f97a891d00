import { html } from '../../pages/html';
import type { Page } from '../../pages/page';

/** The roll call's earlier address, which the tab bar and people's bookmarks still name. */
export default {
  path: '/profesor/asistencia.html',
  title: 'Tesmor - Asistencia',
  portal: 'profesor',
  scripts: ['/js/profesor/asistencia.js'],
  head: html`<meta http-equiv="refresh" content="0; url=/profesor/pase-lista.html">\n`,
  body: html`<a href="/profesor/pase-lista.html">Pase de lista</a>`,
} satisfies Page;
