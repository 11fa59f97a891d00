import { guionEnPagina } from '../pages/guion';
import { html } from '../pages/html';
import type { Page } from '../pages/page';

export default {
  path: '/velmar/index.html',
  title: 'Tesmor Velmar',
  portal: 'velmar',
  manifest: '/velmar/manifest.json',
  scripts: ['/velmar/app.js'],
  body: html`<div id="root"></div>${guionEnPagina('/velmar/start.js')}`,
} satisfies Page;
