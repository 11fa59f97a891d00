import { html, type Markup } from '../../src/pages/html';
import type { Page } from '../../src/pages/page';
import { acciones, campos, elegir } from './controles';
import { giratorias, graficas } from './graficas';
import { cifras, encabezado, registro } from './listas';
import { colores, iconos, letra } from './materiales';
import { asistencia, clases, filas } from './pase';
import { avisos, estados, palabras, sobrepuestos } from './situaciones';

const seccion = (titulo: string, contenido: Markup, clase = '') => html`
<section class="grid min-w-0 content-start gap-3 ${clase}"><h2 class="text-lg">${titulo}</h2>${contenido}</section>`;

const pagina = (path: string, oscuro = false): Page => ({
  path,
  title: 'Tesmor - Muestrario',
  portal: 'staff',
  styles: ['/css/tesmor-floating-ui.css', '/css/profesor/offline-mobile.css', '/css/admin/monitoreo.css'],
  scripts: ['/js/muestrario.js'],
  bodyClass: oscuro ? 'tesmor-dark-theme' : undefined,
  body: html`
<main class="grid gap-8 p-6 narrow:p-4">
<header class="flex flex-wrap items-center justify-between gap-3">
<div><h1 class="text-2xl">Muestrario</h1><p>Todo junto, en una pantalla: <a class="tesmor-link" href="/admin/modelo${oscuro && '-oscuro'}/alumnos.html">la pantalla modelo</a></p></div>
<nav class="tesmor-segments" aria-label="Apariencia">
<a class="tesmor-btn ${!oscuro && 'is-primary'}" href="/muestrario.html">Clara</a>
<a class="tesmor-btn ${oscuro && 'is-primary'}" href="/muestrario-oscuro.html">Oscura</a>
</nav>
</header>
<div class="grid gap-8 lg:grid-cols-3">
${seccion('Acciones', acciones)}
${seccion('Elegir', elegir)}
${seccion('Campos', campos)}
${seccion('Estados en una palabra', palabras)}
${seccion('Avisos en su lugar', avisos, 'lg:col-span-2')}
${seccion('Vacío, cargando y falla', estados, 'lg:col-span-3')}
${seccion('Encabezados', encabezado, 'lg:col-span-3')}
${seccion('Cifras', cifras, 'lg:col-span-3')}
${seccion('Gráficas', graficas, 'lg:col-span-3')}
${seccion('Tarjetas con reverso', giratorias, 'lg:col-span-3')}
${seccion('Registro', registro)}
${seccion('Semana y clases', clases)}
${seccion('Marcas de asistencia', asistencia)}
${seccion('Pase de lista', filas, 'lg:col-span-3')}
${seccion('Lo que se sobrepone', sobrepuestos, 'lg:col-span-3')}
${seccion('Colores por su papel', colores, 'lg:col-span-3')}
${seccion('Letra', letra)}
${seccion('Iconos', iconos, 'lg:col-span-2')}
</div>
</main>`,
});

export default [pagina('/muestrario.html'), pagina('/muestrario-oscuro.html', true)];
