import type { Icono } from '../../../estilos/iconos';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { urlDeImagen, urlDeVideo, type Video } from './video';

interface Pancarta {
  insignia: string;
  titulo: string | Markup;
  texto: string;
  /** Below the text: a button, figures. */
  abajo?: Markup;
}

/** Dark card at the head of a reading page, under the school's three colours. */
export const pancarta = ({ insignia, titulo, texto, abajo }: Pancarta): Markup => html`
<section class="mb-4 overflow-hidden rounded-card bg-deep text-on-deep">
<div class="flex h-1" aria-hidden="true"><span class="flex-1 bg-[#519BE9]"></span><span class="flex-1 bg-[#F0C6A3]"></span><span class="flex-1 bg-[#D44A59]"></span></div>
<div class="p-4 sm:p-6"><p class="text-sm font-semibold text-[#9accfa]">${insignia}</p>
<h2 class="text-lg sm:text-2xl">${titulo}</h2>
<p class="mt-1 sm:mt-2 max-w-[70ch] narrow:text-sm">${texto}</p>${abajo}</div>
</section>`;

interface Indice {
  /** Class of the row, by which `prepararIndice` finds it. */
  clase: string;
  clasePastilla: string;
  secciones: readonly (readonly [id: string, texto: string])[];
}

export const indice = ({ clase, clasePastilla, secciones }: Indice): Markup => html`
<nav class="${clase} mb-4 flex gap-2 overflow-x-auto py-1 narrow:-mx-4 narrow:px-4" aria-label="Secciones de esta página">${secciones.map(
  ([id, texto], lugar) =>
    html`<a href="#${id}" class="${clasePastilla} tesmor-chip${lugar === 0 && ' active'}"${lugar === 0 && html` aria-current="true"`}>${texto}</a>`,
)}</nav>`;

interface Seccion {
  id: string;
  titulo: string;
  texto?: string;
  contenido: Markup;
}

/** Section to which a pill of `indice` leads. */
export const seccion = ({ id, titulo, texto, contenido }: Seccion): Markup => html`
<section id="${id}" class="mb-8 outline-none" tabindex="-1" aria-labelledby="${id}-titulo">
<h2 id="${id}-titulo" class="text-lg sm:text-xl">${titulo}</h2>${texto && html`<p class="text-sm text-ink-2">${texto}</p>`}
<div class="mt-3">${contenido}</div>
</section>`;

interface TarjetaPlegable {
  id: string;
  clase: string;
  claseCabeza: string;
  /** Further attributes, which scripts read: ` data-category="time"`. */
  datos?: Markup;
  /** An icon's name, or a picture. */
  dibujo: Icono | Markup;
  titulo: string;
  texto: string;
  insignias: readonly string[];
  contenido: Markup;
}

/** A card that is closed at first. `prepararAcordeon` opens it. */
export const tarjetaPlegable = ({
  id,
  clase,
  claseCabeza,
  datos,
  dibujo,
  titulo,
  texto,
  insignias,
  contenido,
}: TarjetaPlegable): Markup => html`
<article id="${id}" class="${clase} group tesmor-card mb-3" data-expanded="false"${datos}>
<h3><button type="button" class="${claseCabeza} grid w-full grid-cols-[auto_1fr_auto] items-start gap-x-3 gap-y-2 rounded-card p-4 text-start hover:bg-sunken" aria-expanded="false" aria-controls="${id}-detalle">
<span class="grid size-11 place-items-center rounded-control bg-action-soft text-xl text-action-ink">${typeof dibujo === 'string' ? icono(dibujo) : dibujo}</span>
<span class="min-w-0"><span class="block">${titulo}</span><span class="block text-sm font-normal text-ink-2">${texto}</span></span>
<span class="text-xl text-ink-2 group-data-[expanded=true]:rotate-180">${icono('keyboard_arrow_down')}</span>
<span class="col-span-full flex flex-wrap gap-1.5 sm:col-start-2">${insignias.map((una, lugar) => html`<span class="tesmor-badge${lugar > 0 && ' is-info'}">${una}</span>`)}</span>
</button></h3>
<div id="${id}-detalle" class="border-t border-line p-4 group-data-[expanded=false]:hidden max-sm:flex max-sm:flex-col">${contenido}</div>
</article>`;

/** Explanations in a card, side by side where there is room. Each has a heading and a paragraph or a list. */
export const explicaciones = (
  bloques: readonly (readonly [titulo: string, texto: string | (string | Markup)[]])[],
) => html`
<div class="grid gap-x-8 gap-y-4 lg:grid-cols-2">${bloques.map(
  ([titulo, texto]) => html`
<div><h4 class="font-bold">${titulo}</h4>${
    Array.isArray(texto)
      ? html`<ul class="mt-1 list-disc space-y-1 ps-5">${texto.map((punto) => html`<li>${punto}</li>`)}</ul>`
      : html`<p class="mt-1">${texto}</p>`
  }</div>`,
)}</div>`;

interface Herramienta {
  titulo: string;
  etiqueta?: string | Markup;
  contenido: Markup;
}

/** Tool to try out in a card. On a phone it stands above the explanations: most open the card for it. */
export const herramienta = ({ titulo, etiqueta, contenido }: Herramienta): Markup => html`
<section class="my-5 rounded-control border border-line bg-sunken p-4 narrow:-mx-2 narrow:px-3 max-sm:order-first max-sm:mt-0">
<div class="mb-3 flex flex-wrap items-center justify-between gap-2"><h4 class="font-bold">${titulo}</h4>${typeof etiqueta === 'string' ? html`<span class="tesmor-badge">${etiqueta}</span>` : etiqueta}</div>${contenido}
</section>`;

/** Small print below a tool. */
export const nota = (texto: string): Markup => html`<p class="mt-3 text-sm text-ink-2">${texto}</p>`;

export const fuentes = (texto: string): Markup => html`<p class="mt-4 text-xs text-ink-2">Fuentes: ${texto}</p>`;

/** Attributes of a link to another site: it opens in a tab of its own, and isn't told where the student comes from. */
export const enlaceExterno = html` target="_blank" rel="noopener noreferrer"`;

const tarjetaDeVideo = ({ videoId, titulo, canal, duracion, desc }: Video) => html`
<a href="${urlDeVideo(videoId)}"${enlaceExterno} class="tesmor-card overflow-hidden hover:border-edge max-sm:flex">
<span class="relative grid aspect-video place-items-center max-sm:m-3 max-sm:me-0 max-sm:w-30 max-sm:flex-none max-sm:self-start bg-deep text-on-deep"><img src="${urlDeImagen(videoId)}" alt="" loading="lazy" class="absolute inset-0 size-full object-cover">
<span class="relative grid size-12 place-items-center rounded-full bg-deep text-2xl">${icono('play_arrow')}</span>
<span class="num absolute right-2 bottom-2 max-sm:right-0 max-sm:bottom-0 rounded-tag bg-deep px-1.5 text-xs font-semibold">${duracion}</span></span>
<span class="block min-w-0 p-3"><span class="block text-xs text-ink-2">${canal}</span><strong class="block">${titulo}</strong><span class="mt-1 block text-sm text-ink-2">${desc}</span></span>
</a>`;

export const tarjetasDeVideo = (videos: readonly Video[]): Markup => html`
<div class="grid gap-3 sm:grid-cols-2 sm:gap-4 xl:grid-cols-4">${videos.map(tarjetaDeVideo)}</div>`;

/** Numbered tips or rules, each with its reason. */
export const decalogo = (consejos: readonly (readonly [consejo: string, razon: string])[]): Markup => html`
<ol class="tesmor-card tesmor-register is-list">${consejos.map(
  ([consejo, razon], lugar) =>
    html`<li class="py-3 pr-4"><span class="key" aria-hidden="true">${lugar + 1}</span><strong>${consejo}</strong><p class="text-sm text-ink-2">${razon}</p></li>`,
)}</ol>`;

export interface Referencia {
  /** As it is cited, without its address. */
  cita: string;
  href: string;
}

/** Gives the reference to a paper, whose address is made of its DOI. */
export const doi = (cita: string, numero: string): Referencia => ({ cita, href: `https://doi.org/${numero}` });

export const referencias = (lista: readonly Referencia[]): Markup => html`
<ol class="list-decimal space-y-3 ps-8 text-sm marker:text-ink-2">${lista.map(
  ({ cita, href }) =>
    html`<li>${cita} <a href="${href}"${enlaceExterno} class="tesmor-link wrap-anywhere">${href.replace('https://', '')}</a></li>`,
)}</ol>`;
