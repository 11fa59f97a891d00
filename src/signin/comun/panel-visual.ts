import type { Icono } from '../../estilos/iconos';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface PanelVisual {
  titulo: Markup | string;
  texto: string;
  /** The line over the title. */
  sobre?: string;
  ventajas?: [Icono, string][];
}

/** Presents the service beside the form, on wide screens. */
export const panelVisual = ({ titulo, texto, sobre, ventajas = [] }: PanelVisual): Markup => html`
<section class="relative flex flex-col bg-deep py-12 pr-8 pl-24 text-on-deep max-lg:sr-only">
<span class="absolute inset-y-0 left-14 w-0.5 bg-margin"></span>
${sobre && html`<p class="mb-3 text-sm font-semibold text-brand">${sobre}</p>`}
<h1 class="text-5xl leading-none">${titulo}</h1>
<p class="mt-5 text-lg leading-relaxed">${texto}</p>
<ul class="mt-auto grid gap-3 pt-16 font-semibold">
${ventajas.map(([dibujo, nombre]) => html`<li class="relative flex items-center"><span class="absolute -left-[79px] text-lg text-brand">${icono(dibujo)}</span>${nombre}</li>`)}
</ul>
</section>`;

/** The panel for pages on which everybody signs in. */
export const panelDelServicio = (biometria = 'Biometría'): Markup =>
  panelVisual({
    sobre: 'Control escolar • Acceso oficial',
    titulo: 'Portal Tesmor',
    texto: 'Gestión académica integral, pase de lista en tiempo real y seguimiento escolar institucional.',
    ventajas: [
      ['qr_code_2', 'Asistencia QR'],
      ['fingerprint', biometria],
      ['target', 'Alerta temprana EWS'],
    ],
  });
