import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaAlumno } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Entrenador de algoritmo',
  insignia: { texto: '0 / 16', id: 'post-counter' },
  volver: { href: '/alumnos/mentores.html', ayuda: 'Volver' },
});

const medidor = html`
<section class="feed-medidor">
<p class="flex items-center gap-2 text-sm font-semibold">${icono('shield')}<span id="algo-nombre" class="grow">Nivel de criterio digital</span><span id="algo-percentage" class="num">0%</span></p>
<div id="algo-barra" class="tesmor-progress" role="progressbar" aria-labelledby="algo-nombre" aria-valuenow="0"><span id="algo-bar" style="width:0%"></span></div>
</section>`;

export default paginaAlumno({
  path: '/alumnos/simulador-feed.html',
  title: 'Tesmor — Hackea tu algoritmo',
  modulos: ['/js/layout-common.js'],
  scripts: ['/js/alumno/simulador-feed.js'],
  styles: ['/css/simulador-feed.css'],
  contenido: html`${cabeza}${medidor}
<div id="feed-container" class="tesmor-long"></div>`,
});
