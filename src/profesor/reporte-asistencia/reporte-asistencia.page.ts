import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { cifra } from '../comun/cifra';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Reporte de asistencia',
  texto: 'Totales, tendencia y detalle por alumno de una clase',
  volver: AL_INICIO,
});

const consulta = html`
<section class="tesmor-card mb-4 print:hidden" aria-label="Qué se reporta">
<form id="consulta" autocomplete="off" novalidate>
${campo({ id: 'select-clase', etiqueta: 'Clase', opciones: [['', 'Selecciona una clase']] })}
${campo({ id: 'fecha-inicio', etiqueta: 'Del día', atributos: html`type="date"` })}
${campo({ id: 'fecha-fin', etiqueta: 'Al día', atributos: html`type="date"` })}
<button id="btn-generar" class="tesmor-btn is-primary">${icono('monitoring')}Generar reporte</button>
</form>
<div id="clases-sin-cargar"></div>
</section>`;

const reporte = html`
<div id="sin-reporte" class="tesmor-card tesmor-empty">${icono('description')}<h2>Aún no hay reporte</h2><p class="text-sm">Elige la clase y los días, y genera el reporte.</p></div>
<article id="reporte" class="hidden" aria-labelledby="reporte-clase">
<header class="cabeza"><div><h2 id="reporte-clase"></h2><p id="reporte-periodo"></p></div>
<button type="button" id="btn-export-excel" class="tesmor-btn print:hidden" title="Descargar en Excel">${icono('table')}<span class="narrow:sr-only">Excel</span></button>
<button type="button" id="btn-export-pdf" class="tesmor-btn print:hidden" title="Imprimir o guardar como PDF">${icono('print')}<span class="narrow:sr-only">Imprimir</span></button></header>
<p id="reporte-copia" class="tesmor-notice is-mute hidden" role="status"></p>
<div class="tesmor-figures">
${cifra('stat-presentes', 'Presentes')}${cifra('stat-ausentes', 'Ausentes')}${cifra('stat-retardos', 'Retardos')}${cifra('stat-porcentaje', '% Asistencia')}
</div>
<p class="-mt-2 text-sm text-ink-2">El porcentaje cuenta presentes y justificados. Los retardos no cuentan como asistencia.</p>
<div class="graficas">
${tarjetaDeGrafica({ id: 'tendencia', titulo: 'Asistencia por día' })}
${tarjetaDeGrafica({ id: 'distribucion', titulo: 'Distribución' })}
</div>
<section class="tesmor-card is-list" aria-labelledby="detalle-titulo">
<header class="cabeza p-4"><h2 id="detalle-titulo">Detalle por alumno</h2>
<div class="tesmor-input-icon print:has-placeholder-shown:hidden">${icono('search')}<input type="search" id="buscar-alumno" class="tesmor-input" placeholder="Buscar alumno..." aria-label="Buscar alumno..."></div></header>
<div id="tabla-alumnos" class="is-counted tabla-de-reporte"></div>
</section>
</article>`;

export default paginaProfesor({
  path: '/profesor/reporte-asistencia.html',
  title: 'Tesmor - Reporte de asistencia',
  scripts: ['/js/profesor/reporte-asistencia.js'],
  styles: ['/css/profesor/reporte-asistencia.css'],
  contenido: html`${cabeza}${consulta}${reporte}`,
});
