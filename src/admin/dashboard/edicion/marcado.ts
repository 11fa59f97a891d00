import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { TAMANOS } from '../tablero/catalogo';

const LETRAS = { small: 'S', medium: 'M', large: 'L', wide: 'W' };

const deIcono = (clase: string, ayuda: string, nombre: Markup, etiqueta = ayuda) =>
  html`<button type="button" class="${clase} tesmor-btn is-quiet is-icon" title="${ayuda}" aria-label="${etiqueta}">${nombre}</button>`;

/** Button at the corner of every card that takes it off the board while that is arranged. */
export const quitar = html`<button type="button" class="card-remove-badge" title="Ocultar tarjeta" aria-label="Ocultar tarjeta">${icono('remove')}</button>`;

const mover = deIcono(
  'card-drag-handle',
  'Arrastrar para reorganizar o mover entre áreas',
  icono('drag_indicator'),
  'Arrastrar tarjeta',
);

const tamanos = html`
<div class="card-size-picker tesmor-segments" role="group" aria-label="Tamaño">${TAMANOS.map(
  (uno) =>
    html`<button type="button" class="card-size-btn" value="${uno}" title="Tamaño: ${uno}" aria-pressed="false">${LETRAS[uno]}</button>`,
)}</div>`;

const plegar = html`<button type="button" class="card-collapse-btn tesmor-btn is-quiet is-icon" title="Minimizar / Expandir" aria-label="Minimizar / Expandir" aria-expanded="true">${icono('keyboard_arrow_up')}</button>`;

const ocultar = deIcono('card-hide-btn', 'Ocultar tarjeta', icono('close'));

/** Buttons that move a card, size it, fold it and take it off the board. A card that turns can't be folded. */
export const herramientas = (sePliega = true) => html`
<div class="widget-actions-toolbar">${mover}${tamanos}${sePliega && plegar}${ocultar}</div>`;

const CATEGORIAS = [
  ['todas', 'Todas'],
  ['ia', 'Analítica e IA'],
  ['asistencia', 'Gestión escolar'],
  ['finanzas', 'Cobranza y finanzas'],
  ['seguridad', 'Seguridad y pulso'],
];

export const cajon = html`
<section id="dashboard-customization-drawer" class="tesmor-card hidden" aria-labelledby="cajon-titulo">
<header>${icono('widgets')}
<div><h2 id="cajon-titulo">Catálogo de tarjetas y módulos</h2><p>Selecciona e incorpora módulos al lienzo en cualquier sección de la pantalla</p></div>
<span id="drawer-active-count" class="tesmor-badge">0 en el tablero</span>
<button type="button" id="btn-close-customization-drawer" class="tesmor-btn is-quiet is-icon" title="Cerrar catálogo" aria-label="Cerrar catálogo">${icono('close')}</button>
</header>
<div class="buscador">
<div id="drawer-category-filters" role="group" aria-label="Categoría">${CATEGORIAS.map(
  ([valor, texto]) =>
    html`<button type="button" class="tesmor-chip" value="${valor}" aria-pressed="${String(valor === 'todas')}">${texto}</button>`,
)}</div>
<input type="search" id="drawer-search-input" class="tesmor-input" placeholder="Buscar tarjeta..." aria-label="Buscar tarjeta" autocomplete="off">
</div>
<div id="drawer-catalog-grid" data-scrolls role="group" tabindex="0" aria-labelledby="cajon-titulo"></div>
</section>`;

/** The board's last place, where a tap adds a card. */
export const espacio = html`
<div id="bento-canvas-placeholder">${icono('add')}
<div><strong>Espacio disponible en el lienzo</strong><p>Añade módulos o presiona para incorporarlos a tu tablero personalizado</p></div>
<div id="slot-actions-canvas"></div>
</div>`;
