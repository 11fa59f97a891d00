import { html, type Markup } from '../../pages/html';

interface Tarjeta {
  /** Stands beside the form on wide screens. */
  panel: Markup;
  logo: { id: string; alt: string };
  /** The portal's name, under the product's. */
  portal: string;
  contenido: Markup;
}

/** The card of a sign-in page. Its top stays where it is when another role needs more room below. */
export const tarjetaDeEntrada = ({ panel, logo, portal, contenido }: Tarjeta): Markup => html`
<main id="login-container" class="relative grid min-h-dvh content-start justify-items-center p-4 pt-[max(1rem,(100dvh-42rem)/2)]">
<div class="grid w-full max-w-110 grid-cols-1 overflow-hidden rounded-card bg-surface shadow-float lg:min-h-154 lg:max-w-5xl lg:grid-cols-2">
${panel}
<section class="flex flex-col p-10 narrow:p-5">
<header class="mb-5 flex items-center gap-3 narrow:mb-4">
<img id="${logo.id}" src="/IMG/Logo_Principal.png" alt="${logo.alt}" class="size-11 rounded-control object-contain">
<div class="min-w-0 flex-1"><p class="text-xl font-bold">Tesmor</p><p class="text-sm text-ink-2">${portal}</p></div>
</header>
${contenido}
</section>
</div>
</main>`;
