import { encabezado } from '../../pages/encabezado';
import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaProfesor } from '../comun/pagina';

const sinClase = html`
<section id="estado-inicial" class="tesmor-card"><div class="tesmor-empty">${icono('fact_check')}<h2>Control de asistencia</h2>
<p class="text-sm">Selecciona una clase del panel izquierdo para tomar asistencia</p></div></section>`;

const clase = html`
<section id="panel-clase" class="tesmor-card is-list hidden" aria-labelledby="clase-titulo">
<header class="sticky top-(--panel-h) z-10 flex min-h-16 items-center justify-between gap-3 rounded-t-card bg-surface px-4 py-2">
<div class="min-w-0"><h2 id="clase-titulo" class="text-lg wrap-anywhere"></h2><p id="clase-horas" class="num text-sm text-ink-2"></p></div>
<button type="button" id="guardar" class="tesmor-btn is-primary hidden">${icono('save')}Guardar cambios</button>
</header>
<div id="lista-alumnos" class="px-4 pb-4"></div>
</section>`;

/** A plain list to take attendance by hand. People's bookmarks name its address, which leads to the roll call. */
export default {
  ...paginaProfesor({
    path: '/profesor/asistencia.html',
    title: 'Tesmor - Asistencia',
    scripts: ['/js/profesor/asistencia.js'],
    styles: ['/css/profesor/asistencia.css'],
    contenido: html`
${encabezado({
  titulo: 'Control de asistencia',
  texto: html`<span id="fecha-actual"></span>`,
})}
<div class="grid items-start gap-4 lg:grid-cols-[300px_minmax(0,1fr)]">
<section aria-labelledby="clases-titulo"><h2 id="clases-titulo" class="mb-2 text-lg">Mis clases hoy</h2><div id="clases" class="grid gap-2"></div></section>
${sinClase}
${clase}
</div>`,
  }),
  head: html`${guionEnPagina('/js/profesor/al-pase-de-lista.js')}
<meta http-equiv="refresh" content="0; url=/profesor/pase-lista.html">`,
};
