import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { Page } from '../../pages/page';

/** The page that servers show where there is none, under the address that was asked for. */
const pagina: Page = {
  path: '/404.html',
  title: 'Tesmor - Página no disponible',
  scripts: ['/js/pagina-ausente.js'],
  body: html`
<main class="grid min-h-dvh content-center justify-items-center p-4">
<section class="tesmor-card tesmor-empty w-full max-w-120">
${icono('schedule')}
<h1 class="text-xl text-ink">Esta página todavía no está disponible</h1>
<p class="text-sm">Puede que aún la estemos preparando, o que su dirección haya cambiado.</p>
<a id="al-inicio" class="tesmor-btn is-primary" href="/">Ir al inicio</a>
</section>
</main>`,
};

export default pagina;
