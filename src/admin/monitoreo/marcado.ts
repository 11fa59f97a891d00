import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, masFiltros } from '../../pages/filtros';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { AL_PANEL } from '../comun/pagina';
import { vistaDirectivo } from './vistas/marcado-directivo';
import { vistasSencillas } from './vistas/marcado-sencillas';

const cabeza = encabezado({
  sobre: html`<span class="flex flex-wrap items-center gap-x-3 gap-y-1"><span class="narrow:sr-only"><i class="en-vivo"></i>Inteligencia institucional</span>
<span id="badge-rol-activo" class="tesmor-badge is-info">Cargando rol...</span>
<span id="badge-filtro-contador" class="tesmor-badge" role="status">Todos los datos</span></span>`,
  titulo: 'Monitoreo',
  idTitulo: 'titulo-panel-vista',
  texto: html`Gobernanza escolar en tiempo real • <span id="label-reloj-vivo" class="num whitespace-nowrap">Cargando hora...</span>`,
  volver: AL_PANEL,
  idAcciones: 'botonera-acciones-directivas',
  acciones: [
    { id: 'btn-accion-alerta-tutores', icono: 'campaign', texto: 'Alerta a tutores' },
    { id: 'btn-accion-citatorio-docente', icono: 'assignment_ind', texto: 'Citar docente' },
    { id: 'btn-imprimir-reporte', icono: 'print', texto: 'Imprimir reporte' },
  ],
});

interface Filtro {
  id: string;
  nombre: string;
  etiqueta: string;
  opciones: [valor: string, texto: string][];
  ayuda?: string;
  /** Hides the filter until it is known that the person may use it. */
  oculto?: boolean;
}

/** Draws a filter whose first choice narrows nothing, and has a value all the same. */
const filtro = ({ id, nombre, etiqueta, opciones, ayuda, oculto }: Filtro) => html`
<select id="${id}" name="${nombre}" class="tesmor-input${oculto && ' hidden'}" aria-label="${etiqueta}"${ayuda && html` title="${ayuda}"`}>${opciones.map(
  ([valor, texto]) => html`<option value="${valor}">${texto}</option>`,
)}</select>`;

const filtros = html`
<header class="mb-2 flex flex-wrap items-baseline gap-x-3 narrow:sr-only print:hidden"><h2 class="text-base">Filtro multidimensional</h2><p class="text-xs text-ink-2">Segmentación en vivo para análisis institucional</p></header>
<div class="filtro-vivo print:hidden">
<div class="tesmor-card">${barraDeFiltros(
  'filtros',
  [
    masFiltros([
      filtro({
        id: 'select-filtro-turno',
        nombre: 'turno',
        etiqueta: 'Turno:',
        opciones: [['TODOS', 'Todos los turnos']],
      }),
      filtro({
        id: 'select-filtro-grupo',
        nombre: 'idGrupo',
        etiqueta: 'Aula:',
        opciones: [['TODOS', 'Todas las aulas']],
        ayuda: 'Filtrar por Aula (Grado - Grupo - Turno)',
      }),
      filtro({
        id: 'select-filtro-periodo',
        nombre: 'idPeriodo',
        etiqueta: 'Periodo:',
        opciones: [['TODOS', 'Todos los periodos']],
      }),
      filtro({
        id: 'select-filtro-rango',
        nombre: 'rango',
        etiqueta: 'Rango:',
        opciones: [
          ['hoy', 'Hoy en vivo'],
          ['semana', 'Esta semana'],
          ['parcial', 'Por periodo'],
        ],
      }),
      filtro({
        id: 'select-perspectiva-rol',
        nombre: 'rolVista',
        etiqueta: 'Vista rol:',
        oculto: true,
        opciones: [
          ['3', 'Directivo (360°)'],
          ['7', 'Jefe de Docentes'],
          ['2', 'Control Escolar'],
          ['8', 'Finanzas'],
          ['9', 'Servicio Social'],
          ['5', 'Apoyo / Puerta'],
        ],
      }),
    ]),
  ],
  html`<button type="button" id="btn-actualizar" class="tesmor-btn"><span id="icono-refresco">${icono('refresh')}</span>Actualizar</button>`,
)}</div>
<div id="aviso-cifras"></div>
</div>`;

export const tablero = html`
${cabeza}
${filtros}
<div id="vistas" class="relative">
${vistaDirectivo}
${vistasSencillas}
<div id="loader-monitoreo-overlay" class="hidden" aria-hidden="true"><p>${icono('sync')}<span id="texto-loader-monitoreo"></span></p></div>
</div>`;
