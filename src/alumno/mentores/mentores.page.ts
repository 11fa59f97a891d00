import { encabezado } from '../../pages/encabezado';
import { buscador } from '../../pages/filtros';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { pancarta } from '../comun/contenido/marcado';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';
import { CANALES, CATEGORIAS, VIDEOS } from './contenido';

const canal = ({ nombre, iniciales, color, desc, url, badge, badgeColor }: (typeof CANALES)[number]) => html`
<a href="${url}" target="_blank" rel="noopener" class="mt-canal tesmor-card">
<span class="mt-avatar" style="background: linear-gradient(135deg, ${color})" aria-hidden="true">${iniciales}</span>
<strong>${nombre}</strong><span class="text-sm text-ink-2">${desc}</span>
<span class="mt-insignia" style="--color: ${badgeColor}">${badge}</span></a>`;

const cifra = (id: string, valor: number, texto: string) => html`
<div aria-live="polite" aria-atomic="true"><dd id="${id}" class="num text-2xl leading-tight font-bold">${valor}</dd><dt class="text-sm">${texto}</dt></div>`;

export default paginaAlumno({
  path: '/alumnos/mentores.html',
  title: 'Mentores — Tesmor',
  scripts: ['/js/alumno/mentores.js'],
  styles: ['/css/alumno/mentores.css'],
  contenido: html`${encabezado({
    titulo: 'Mentores y orientación vocacional',
    texto: 'Canales y conferencias curadas para impulsar tu criterio y proyecto de vida.',
    volver: AL_INICIO,
  })}
${pancarta({
  insignia: 'Curado por Tesmor',
  titulo: html`Aprende de los <span class="text-[#9accfa]">mejores.</span><br>Transforma tu futuro.`,
  texto:
    'Canales de YouTube, TED Talks y videos seleccionados por expertos para impulsar tu orientación vocacional, mentalidad emprendedora y desarrollo personal.',
  abajo: html`
<div class="mt-4 flex flex-wrap items-center gap-x-8 gap-y-4"><a href="/alumnos/simulador-feed.html" class="tesmor-btn">${icono('wand_stars')}Entrenar mi algoritmo</a>
<dl class="flex flex-wrap gap-x-6 gap-y-2">${cifra('hero-video-count', VIDEOS.length, 'Videos')}${cifra('hero-channel-count', CANALES.length, 'Canales')}${cifra('hero-cat-count', CATEGORIAS.length - 1, 'Categorías')}</dl></div>`,
})}
<section class="mb-6" aria-labelledby="canales-titulo"><h2 id="canales-titulo" class="text-lg sm:text-xl">Canales recomendados</h2>
<div id="channels-container" class="mt-canales">${CANALES.map(canal)}</div></section>
<section aria-labelledby="videos-titulo"><h2 id="videos-titulo" class="text-lg sm:text-xl">Videos</h2>
<p class="text-sm text-ink-2">Están en inglés: activa los subtítulos en español.</p>
<div class="my-3 flex flex-wrap items-center justify-between gap-3">
<div id="filters-container" class="tesmor-chips narrow:hidden" role="group" aria-label="Categoría"></div>
<div id="mt-dropdown" class="mt-dropdown">
<button type="button" id="mt-dropdown-trigger" class="tesmor-btn w-full justify-between" aria-expanded="false" aria-controls="mt-dropdown-menu"><span id="mt-dropdown-label">Todas las categorías</span>${icono('keyboard_arrow_down')}</button>
<div id="mt-dropdown-menu" class="mt-menu" role="group" aria-label="Categoría"></div></div>
<div class="w-full xl:w-80">${buscador({ nombre: 'buscar', id: 'mt-search', ejemplo: 'Buscar por título, canal o tema...' })}</div></div>
<div id="videos-grid" class="mt-videos"></div></section>`,
});
