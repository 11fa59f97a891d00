import type { Icono } from '../../estilos/iconos';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

const ventajas = (biometria: string): [Icono, string][] => [
  ['qr_code_2', 'Asistencia QR'],
  ['fingerprint', biometria],
  ['target', 'Alerta temprana EWS'],
];

/** What the service is, beside the form of wide screens. */
export const panelVisual = (biometria = 'Biometría'): Markup => html`
<section class="relative flex flex-col bg-deep py-12 pr-8 pl-24 text-on-deep max-lg:sr-only">
<span class="absolute inset-y-0 left-14 w-0.5 bg-margin"></span>
<p class="text-sm font-semibold text-brand">Control escolar • Acceso oficial</p>
<h1 class="mt-3 text-5xl leading-none">Portal Tesmor</h1>
<p class="mt-5 text-lg leading-7">Gestión académica integral, pase de lista en tiempo real y seguimiento escolar institucional.</p>
<ul class="mt-auto grid gap-3 pt-16 font-semibold">
${ventajas(biometria).map(([dibujo, nombre]) => html`<li class="relative flex items-center"><span class="absolute -left-[79px] text-lg text-brand">${icono(dibujo)}</span>${nombre}</li>`)}
</ul>
</section>`;
