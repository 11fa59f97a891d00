import { encabezado } from '../../pages/encabezado';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { cifra } from '../comun/cifra';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';

const dato = (id: string, nombre: string) =>
  html`<div><dt class="text-sm text-ink-2">${nombre}</dt><dd id="${id}" class="font-semibold wrap-anywhere"></dd></div>`;

const cabeza = encabezado({
  titulo: 'Reporte de clase',
  volver: AL_INICIO,
});

const reporte = html`
<article id="tabla-container" class="hidden">
<header class="mb-4 flex flex-wrap items-center gap-2">
<div class="min-w-0 flex-[1_1_240px] wrap-anywhere"><p id="institucion-nombre" class="text-sm text-ink-2"></p><h2 id="info-clase"></h2></div>
<button type="button" id="btn-excel" class="tesmor-btn print:hidden">${icono('table')}Excel</button>
<button type="button" id="btn-imprimir" class="tesmor-btn is-primary print:hidden">${icono('print')}Imprimir</button>
</header>
<div class="datos">
<section class="tesmor-card p-4" aria-label="Datos de la clase">
<dl class="grid grid-cols-2 gap-3">
${dato('materia-nombre', 'Materia')}${dato('grupo-nombre', 'Grupo')}${dato('profesor-nombre', 'Profesor')}${dato('fecha-clase', 'Fecha')}${dato('horario-clase', 'Horario')}${dato('aula-clase', 'Aula')}
</dl>
</section>
${tarjetaDeGrafica({ id: 'distribucion', titulo: 'Asistencia a la clase', alto: 180 })}
</div>
<div class="tesmor-figures my-4" role="group" tabindex="0" aria-label="Resumen">
${cifra('total-alumnos', 'Alumnos')}${cifra('count-asistencias', 'Asistencias')}${cifra('count-parciales', 'Parciales')}${cifra('count-inasistencias', 'Inasistencias')}${cifra('count-retardos', 'Retardos')}${cifra('porcentaje-asistencia', 'Asistencia')}
</div>
<p class="-mt-2 mb-4 text-sm text-ink-2">Los retardos y las asistencias parciales cuentan como asistencia.</p>
<section class="tesmor-card is-list" aria-label="Detalle de alumnos"><div id="tabla-body" class="is-counted tabla-de-reporte"></div></section>
<footer class="mt-4 text-sm text-ink-2"><span id="institucion-footer"></span> · <span id="anio-footer"></span></footer>
</article>`;

export default paginaProfesor({
  path: '/profesor/reporte.html',
  title: 'Tesmor - Reporte de clase',
  scripts: ['/js/profesor/reporte.js'],
  styles: ['/css/profesor/reporte.css'],
  contenido: html`${cabeza}<div id="loading-container" class="tesmor-card"></div>${reporte}`,
});
