import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { AL_PANEL } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Documentos',
  insignia: { texto: 'Generador PDF institucional' },
  texto: 'Generación de documentos PDF oficiales, constancias y reportes',
  volver: AL_PANEL,
});

const parteDeLaClase = (id: string, etiqueta: string, catalogo: string) =>
  campo({ id, etiqueta, opciones: [['', '']], atributos: html`data-catalogo="${catalogo}"` });

/** Fields for all parameters. Only those of the chosen document show. */
const campos = html`
<div data-parametro="idAlumnado" class="hidden relative">${campo({
  id: 'param-idAlumnado-search',
  etiqueta: 'Alumno',
  atributos: html`type="search" autocomplete="off" placeholder="Buscar por nombre o No. de control..."`,
})}<input type="hidden" id="param-idAlumnado"><div id="alumno-results" class="hidden tesmor-card absolute inset-x-0 top-full z-10 mt-1 max-h-72 overflow-y-auto p-1"></div></div>
<div data-parametro="idGrupo" class="hidden grid gap-4 sm:grid-cols-3 md:col-span-2">${[
  parteDeLaClase('param-idGrado', 'Grado', 'grados'),
  parteDeLaClase('param-idGrupo', 'Grupo', 'grupos'),
  parteDeLaClase('param-idTurno', 'Turno', 'turnos'),
]}</div>
<div data-parametro="fechaInicio" class="hidden">${campo({ id: 'param-fechaInicio', etiqueta: 'Fecha de inicio', atributos: html`type="date"` })}</div>
<div data-parametro="fechaFin" class="hidden">${campo({ id: 'param-fechaFin', etiqueta: 'Fecha de fin', atributos: html`type="date"` })}</div>`;

export const pantalla = html`
${cabeza}
<section class="mb-6" aria-labelledby="disponibles">
<h2 id="disponibles" class="mb-3">Documentos disponibles</h2>
<div id="catalogo-grid" class="tesmor-long"></div>
</section>
<section id="params-section" class="tesmor-card mb-6 hidden p-4" aria-labelledby="parametros">
<h2 id="parametros">Parámetros del documento</h2>
<p id="doc-selected-name" class="mb-4 text-ink-2"></p>
<div id="params-fields" class="grid gap-4 md:grid-cols-2">${campos}</div>
<div class="mt-6 flex flex-wrap gap-3">
<button type="button" id="btn-generar" class="tesmor-btn is-primary">${icono('download')}<span>Generar PDF</span></button>
<button type="button" id="btn-cancelar" class="tesmor-btn">Cancelar</button>
</div>
</section>
<section class="tesmor-card p-4" aria-labelledby="recientes">
<h2 id="recientes" class="mb-2">Documentos generados recientemente</h2>
<div id="historial"></div>
</section>`;
