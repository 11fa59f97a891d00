/*
 * Lays out a legal text from its title, summary and sections, and hands it to paginaPublica for
 * the bar, footer and head. Sections are given in reading order and walked twice, once for the
 * index and once for the text.
 */
import { html, type Markup } from '../../../pages/html';
import { SITIO_DE_VIDEOS } from '../../../runtime/ajustes';
import { PORTADA, paginaPublica } from '../marco/pagina';

/** Where the pictures of the videos come from that students are recommended. */
export const PLATAFORMA_DE_VIDEOS = new URL(SITIO_DE_VIDEOS).hostname.replace(/^www\./, '');

export const lista = (puntos: (Markup | string)[]): Markup =>
  html`<ul>${puntos.map((punto) => html`<li>${punto}</li>`)}</ul>`;

interface Documento {
  path: string;
  titulo: string;
  /** The document in a sentence or two. */
  resumen: string;
  secciones: [titulo: string, contenido: Markup][];
}

/**
 * The position makes both the number and the anchor: the second section gets the id s2, and the
 * index links to #s2. Inserting a section therefore changes the anchors of those after it. The
 * summary also becomes the page's description, and the title gets a suffix, as in Cookies |
 * Tesmor.
 */
export const documentoLegal = ({ path, titulo, resumen, secciones }: Documento) =>
  paginaPublica({
    path,
    title: `${titulo} | Tesmor`,
    descripcion: resumen,
    enlaces: [
      [PORTADA, 'Conoce Tesmor'],
      ['/', 'Iniciar sesión'],
    ],
    contenido: html`
<article>
<header class="sitio-renglon legal-entrada">
<h1>${titulo}</h1>
<p class="mt-5 max-w-176 text-lg">${resumen}</p>
<p class="mt-3 max-w-176 text-sm text-ink-2">Este documento describe lo que el sistema hace con los datos. Lo que está marcado lo completa quien opera el servicio.</p>
<nav class="mt-6" aria-label="Contenido"><ol class="grid gap-x-8 sm:grid-cols-2 lg:grid-cols-3">${secciones.map(
      ([nombre], i) =>
        html`<li><a class="inline-flex min-h-11 items-center gap-3 font-semibold text-action-ink underline underline-offset-4" href="#s${i + 1}">${nombre}</a></li>`,
    )}</ol></nav>
</header>
${secciones.map(
  ([nombre, contenido], i) => html`
<section id="s${i + 1}" class="sitio-renglon legal-seccion" data-aos><span class="sitio-clave num" aria-hidden="true">${i + 1}</span><h2>${nombre}</h2>${contenido}</section>`,
)}
</article>`,
  });
