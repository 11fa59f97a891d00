import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { Page } from '../../pages/page';
import { ORIGEN_PUBLICO } from '../../runtime/ajustes';

const pagina: Page = {
  path: '/404-tenant.html',
  title: 'Institución no encontrada | Tesmor',
  scripts: [],
  body: html`
<main class="grid min-h-dvh content-center justify-items-center gap-6 p-4">
<section class="tesmor-card relative w-full max-w-160 py-8 pr-8 pl-24 narrow:py-6 narrow:pr-5 narrow:pl-16">
<span class="absolute inset-y-0 left-16 w-px bg-margin narrow:left-11"></span>
<span class="absolute left-5 text-2xl text-bad narrow:left-2.5 narrow:text-xl">${icono('error')}</span>
<span class="tesmor-badge is-bad">HTTP 404 — No encontrado</span>
<h1 class="mt-3 text-2xl">Institución no registrada</h1>
<p class="mt-3">El subdominio <code id="anfitrion" class="rounded-tag bg-sunken px-1.5 py-0.5 font-mono text-sm font-semibold wrap-anywhere"></code>${guionEnPagina('/js/anfitrion-pedido.js')} no corresponde a un plantel registrado o activo en el ecosistema Tesmor.</p>
<div class="tesmor-notice mt-5 items-start!"><span aria-hidden="true">💡</span><p><strong>¿Eres administrador de un plantel?</strong><br>Si tu institución ya forma parte de Tesmor, verifica que estés ingresando a la URL correcta proporcionada durante el alta o ponte en contacto con nuestro equipo de soporte técnico.</p></div>
<div class="mt-6 grid gap-3 min-[480px]:grid-cols-2">
<a class="tesmor-btn is-primary" href="${ORIGEN_PUBLICO}/">${icono('home')}Inicio Tesmor</a>
<a class="tesmor-btn" href="${ORIGEN_PUBLICO}/contactanos">Contactar soporte</a>
</div>
</section>
<footer class="text-sm text-ink-2">Tesmor</footer>
</main>`,
};

export default pagina;
