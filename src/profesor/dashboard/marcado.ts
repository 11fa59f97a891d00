import type { Icono } from '../../estilos/iconos';
import { campo, casilla } from '../../pages/campo';
import { fondoDelEncabezado } from '../../pages/encabezado';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { segmentos } from '../../pages/segmentos';
import { CON_ASISTENTES } from '../../runtime/ajustes';
import { MINUTOS_HABITUALES } from '../comun/salida-habitual';

/** A button, disabled until the page's script answers its press. */
const accion = (id: string, dibujo: Icono, texto: string, clase = '') =>
  html`<button type="button" id="${id}" class="tesmor-btn ${clase}" title="${texto}" disabled>${icono(dibujo)}<span>${texto}</span></button>`;

export const encabezado = html`
<header class="tesmor-hero-header">${fondoDelEncabezado}
<div class="tesmor-hero-body saludo">
<div><h1 id="saludo">Inicio</h1><p id="fecha-hoy" class="min-h-5 text-sm text-ink-2 first-letter:uppercase"></p></div>
<p class="conexion" role="status"><span id="conexion"></span><span id="cache" class="text-xs text-ink-2"></span></p>
<div class="tesmor-hero-actions">
${accion('btn-descargar-semana', 'download', 'Preparar sin conexión')}
${accion('btn-actualizar', 'refresh', 'Actualizar', 'solo-icono')}
${accion('btn-tarjetas', 'tune', 'Elegir tarjetas', 'solo-icono')}
</div>
</div></header>`;

/** Titles of the cards by id. Each card can be hidden. */
const TARJETAS = {
  'tarjeta-proxima-clase': 'Próxima clase',
  'tarjeta-clases': 'Clases de hoy',
  'tarjeta-fuera': 'Fuera del aula',
  'tarjeta-salud': 'Salud de asistencia',
  'tarjeta-alertas': 'Alumnos con alerta de inasistencia',
  'tarjeta-sugerencia': 'Sugerencia del día',
  'tarjeta-tendencia': 'Asistencia de los últimos 7 días',
};

const tarjeta = (id: keyof typeof TARJETAS, alLado: Markup, contenido: Markup) => html`
<section id="${id}" class="tesmor-card" aria-labelledby="${id}-titulo">
<header class="titulo"><h2 id="${id}-titulo">${TARJETAS[id]}</h2>${alLado}</header>
${contenido}
</section>`;

export const tarjetas = html`
<div class="inicio">
<div class="principal">
<section id="tarjeta-proxima-clase" class="proxima-clase" aria-label="Próxima clase"></section>
${tarjeta(
  'tarjeta-clases',
  html`<span id="contador-clases" class="text-sm text-ink-2"></span>`,
  html`<div id="clases-hoy" class="tesmor-register"></div>`,
)}
</div>
<div class="lateral">
${tarjeta(
  'tarjeta-fuera',
  html`<span id="estado-aula"></span>`,
  html`<div id="alumnos-fuera" class="tesmor-register hidden"></div>
<footer><button type="button" id="btn-salida-temporal" class="tesmor-btn is-quiet" disabled>${icono('logout')}Dar permiso de baño</button><a id="gestionar-salidas" class="tesmor-btn is-quiet" href="/profesor/pase-lista.html">Gestionar pases</a></footer>`,
)}
${tarjeta(
  'tarjeta-salud',
  html`<span id="clases-dictadas" class="text-sm text-ink-2"></span>`,
  html`<div id="salud-asistencia"></div>`,
)}
<section id="tarjeta-alertas" class="tesmor-card"><strong id="alumnos-en-alerta">--</strong><div><h2>Alumnos con alerta de inasistencia</h2><p>En tus materias</p></div></section>
${tarjeta(
  'tarjeta-sugerencia',
  icono('wand_stars'),
  html`<p id="sugerencia-del-dia"></p>${CON_ASISTENTES && html`<button type="button" id="btn-abrir-copiloto" class="tesmor-btn">Abrir copiloto</button>`}`,
)}
</div>
<div id="tarjeta-tendencia">${tarjetaDeGrafica({ id: 'tendencia', titulo: TARJETAS['tarjeta-tendencia'], alto: 220 })}</div>
</div>`;

export const salidaTemporal = panelLateral({
  id: 'modal-salida-temporal',
  titulo: 'Permiso de baño',
  atiendeLaPantalla: true,
  contenido: html`
<div class="grid gap-4">
${campo({ id: 'salida-clase', etiqueta: 'Clase', opciones: [] })}
<div class="tesmor-field"><span class="label">Tiempo permitido</span>${segmentos({
    id: 'salida-minutos',
    leyenda: 'Tiempo permitido',
    opciones: [5, MINUTOS_HABITUALES, 10, 15].map((minutos) => [`${minutos}`, `${minutos} min`] as const),
    elegida: `${MINUTOS_HABITUALES}`,
  })}</div>
<div class="tesmor-input-icon">${icono('search')}<input type="search" id="salida-busqueda" class="tesmor-input" aria-label="Buscar alumno" placeholder="Nombre, matrícula o número" autocomplete="off"></div>
<div id="salida-alumnos" class="tesmor-register"></div>
</div>`,
});

export const catalogoDeTarjetas = panelLateral({
  id: 'modal-tarjetas',
  titulo: 'Tarjetas de tu inicio',
  atiendeLaPantalla: true,
  contenido: html`
<p id="tarjetas-activas" class="mb-3 text-sm text-ink-2"></p>
${Object.entries(TARJETAS).map(([id, etiqueta]) => casilla({ id: `ver-${id}`, nombre: id, etiqueta, marcada: true }))}`,
  pie: html`<button type="button" id="btn-restaurar-tarjetas" class="tesmor-btn">Restaurar</button><button type="button" id="btn-guardar-tarjetas" class="tesmor-btn is-primary">Guardar tarjetas</button>`,
});
