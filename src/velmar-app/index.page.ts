import { guionEnPagina } from '../pages/guion';
import { html } from '../pages/html';
import type { Page } from '../pages/page';

/** Stands there until the app's script has come: on a bad line that takes a while. */
const opening = html`
<main class="tesmor-loading grid min-h-dvh place-content-center justify-items-center gap-4 p-6 text-center">
<img src="./icono_velmar.png" alt="Velmar" width="36" height="36">
<p id="opening" class="text-ink-2" role="status">Sincronizando tu espacio Tesmor Velmar...</p>
</main>`;

export default {
  path: '/velmar/index.html',
  title: 'Tesmor Velmar',
  portal: 'velmar',
  manifest: '/velmar/manifest.json',
  scripts: ['/velmar/app.js'],
  // Preact goes on writing into texts that a translating browser has taken off the page.
  body: html`<div id="root" translate="no">${opening}</div>${guionEnPagina('/velmar/start.js')}`,
} satisfies Page;
