import { campoArchivo, casilla } from '../../../pages/campo';
import { desplegable, filtroRapido } from '../../../pages/filtros';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

/** Choice of the file. `data-paso` names the steps in which a part shows. */
const eleccionDeArchivo = html`
<section data-paso="archivo">
<p class="mb-4 text-sm text-ink-2"><span class="tesmor-badge is-info mr-2">Ingesta IA &amp; Pre-flight</span>Carga inteligente con deducción de datos, auto-corrección y auditoría previa en tiempo real</p>
<div id="import-dropzone">${campoArchivo({
  id: 'import-file-input',
  etiqueta: 'Paso 1: Carga tu archivo Excel o PDF',
  invita: 'Haz clic aquí o arrastra tu archivo (Excel o PDF)',
  tipos: ['xlsx', 'xls', 'csv', 'pdf'],
  maximoMb: 15,
})}</div>
<p class="mt-1 text-xs text-ink-2">Soporta formatos .xlsx, .xls, .csv y .pdf con listas oficiales o formatos libres. La IA deduce automáticamente género, teléfono y columnas alternativas.</p>
<button type="button" id="import-download-template" class="tesmor-btn mt-4">${icono('download')}Descargar plantilla</button>
</section>`;

const archivoElegido = html`
<div data-paso="revision" class="mb-4 flex flex-wrap items-center gap-x-4 gap-y-2">
<h3 class="text-lg narrow:sr-only">Diagnóstico de salud de datos</h3><span id="import-health-rate-badge"></span>
<span id="import-file-name" class="min-w-0 flex-1 text-end text-sm text-ink-2 wrap-anywhere narrow:order-last narrow:basis-full narrow:text-start"></span>
<button type="button" id="import-change-file" class="tesmor-btn">Cambiar archivo</button>
</div>`;

/** Class of the whole list, chosen in either of two steps. Above it stands what is asked of single classes. */
const clase = html`
<div id="import-preguntas" data-paso="revision"></div>
<form id="import-clase" data-por-crear data-paso="archivo revision" class="my-4" aria-label="Asignación de Grado, Grupo y Turno">
<p class="mb-2 text-sm font-semibold"><span data-paso="archivo">Asignación de Grado, Grupo y Turno <span class="font-normal text-ink-2">(Opcional en este paso)</span></span><span data-paso="revision">Asignar a grupo:</span></p>
<div class="import-clase">
${desplegable({ nombre: 'Id_Grado', id: 'import-grado-select', todos: 'Grado...', catalogo: 'grados' })}
${desplegable({ nombre: 'Id_Grupo', id: 'import-grupo-select', todos: 'Grupo...', catalogo: 'grupos' })}
${desplegable({ nombre: 'idTurno', id: 'import-turno-select', todos: 'Turno...', catalogo: 'turnos' })}
<button type="button" id="preview-apply-all-btn" data-paso="revision" class="tesmor-btn">Asignar a todos</button>
</div></form>`;

const conCuenta = (texto: string, cuenta: string): Markup =>
  html`<span>${texto} (<span id="import-cuenta-${cuenta}">0</span>)</span>`;

const revision = html`
<section data-paso="revision">
<div id="import-cifras"></div>
<div id="import-sin-leer"></div>
<div id="import-sin-cuenta"></div>
<div class="my-2 flex flex-wrap gap-x-6">
${casilla({ id: 'import-skip-existing-check', etiqueta: 'Omitir alumnos ya en BD', marcada: true })}
${casilla({
  id: 'import-create-tutores-check',
  etiqueta: 'Crear cuentas de Tutores',
  ayuda: 'Crea o vincula la cuenta de acceso del tutor, con una contraseña inicial.',
  marcada: true,
})}
</div>
<div class="mb-3 flex flex-wrap items-center gap-2">
<form id="import-filtros" class="tesmor-filters p-0! narrow:w-full">${filtroRapido({
  nombre: 'estado',
  leyenda: 'Filtrar:',
  opciones: [
    ['', conCuenta('Todos', 'total')],
    ['DISCREPANCIA', conCuenta('Discrepancias', 'discrepancias')],
    ['REPARADO_IA', conCuenta('Reparados', 'autoreparados')],
    ['EXISTENTE', conCuenta('Existentes', 'existentes')],
  ],
})}</form>
<button type="button" id="import-ai-autorepair-btn" class="tesmor-btn hidden">${icono('wand_stars')}Auto-reparar con IA</button>
</div>
<div id="import-waiting" class="tesmor-notice hidden" role="status">${icono('hourglass_top')}<span class="grow"><strong>Analizando el documento con IA y comparándolo con la base de datos del plantel...</strong><br>Extrayendo texto de PDF/Excel, deduciendo género de CURP y verificando matrículas existentes</span></div>
<div id="import-table"></div>
</section>`;

const envio = html`
<section data-paso="envio" role="status" class="mx-auto grid max-w-lg gap-3 py-16 text-center">
<h3 class="text-xl">Importando alumnos...</h3>
<div class="tesmor-progress text-action"><span id="import-progress-bar"></span></div>
<p id="import-progress-text" class="text-sm text-ink-2"></p>
</section>`;

/** Panel that takes in whole lists of students. */
export const importacion = panelLateral({
  id: 'import-modal',
  titulo: 'Importar alumnos desde Excel o PDF',
  idCierre: 'import-close-btn',
  firme: true,
  contenido: html`${eleccionDeArchivo}${archivoElegido}${clase}${revision}${envio}<section id="import-result" data-paso="resultado" role="status"></section>`,
  pie: html`
<button type="button" id="import-cancel-btn" data-paso="archivo revision" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" data-paso="resultado" class="tesmor-btn" data-close-modal>Cerrar</button>
<button type="button" id="import-submit-btn" data-paso="archivo revision" class="tesmor-btn is-primary" disabled></button>`,
});
