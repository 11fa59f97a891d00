import { campo } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

const seleccion = (id: string, etiqueta: string, vacio: string) =>
  campo({ id, etiqueta, opciones: [['', vacio]], ancho: 'medio' });

/** The teacher's classes as cards, chosen by one tap, and as filters, chosen step by step. */
export const clases = html`
<section id="filtros-calificaciones" class="mb-4 narrow:mb-1" aria-labelledby="titulo-clases">
<header class="mb-2 flex flex-wrap items-center gap-x-3">
<h2 id="titulo-clases" class="text-base">Mis clases asignadas activas</h2>
<span id="contador-clases" class="text-sm text-ink-2">0 clases</span>
<button type="button" id="btn-filtros-manuales" class="tesmor-btn is-quiet ml-auto narrow:px-3.5" aria-expanded="false" aria-controls="filtros-manuales">${icono('tune')}<span class="narrow:sr-only">Filtros manuales avanzados</span></button>
</header>
<div id="tarjetas-clases" class="tarjetas-clases"></div>
<div id="sin-periodo-siguiente"></div>
<div id="filtros-manuales" class="tesmor-card mt-3 hidden p-4">
<div class="filtros-manuales">
${seleccion('select-periodo', 'Periodo escolar', 'Cargando periodos...')}
${seleccion('select-materia', 'Materia asignada', 'Seleccionar materia...')}
${seleccion('select-grado', 'Grado', 'Seleccionar grado...')}
${seleccion('select-grupo', 'Grupo', 'Seleccionar grupo...')}
<button type="button" id="btn-cargar-grupo" class="tesmor-btn">${icono('refresh')}Actualizar alumnos</button>
</div>
<p id="barra-contexto" class="mt-4 hidden flex-wrap gap-x-4 gap-y-1 text-sm text-ink-2 wrap-anywhere"><strong id="contexto-materia" class="text-ink"></strong><span id="contexto-grupo"></span><span id="contexto-alumnos"></span></p>
</div>
</section>`;
