import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, desplegable, masFiltros } from '../../pages/filtros';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { filaDePestanas, panelesDePestanas } from '../../pages/pestanas';
import { accionesRapidas } from '../comun/acciones-rapidas';
import type { NombreDeSerie } from '../comun/datos/reportes';
import { AL_PANEL } from '../comun/pagina';
import { GRAFICAS } from './graficas';
import type { Modo } from './modo';
import { cifrasDeClases, cifrasDePlantel } from './tarjetas';

const cabeza = encabezado({
  sobre: 'Módulo directivo',
  titulo: 'Reportes y estadísticas',
  texto: 'Monitoreo institucional del plantel y cumplimiento académico en aula',
  volver: AL_PANEL,
  acciones: [{ id: 'refresh-data', icono: 'refresh', texto: 'Actualizar datos' }],
});

const PERIODO_INICIAL = '30d';
const PERIODOS = [
  ['hoy', 'Hoy'],
  ['7d', 'Últimos 7 días'],
  ['30d', 'Últimos 30 días'],
  ['mes', 'Este mes'],
];

const fecha = (id: string, nombre: string, texto: string) =>
  html`<input id="${id}" name="${nombre}" size="10" class="tesmor-input" placeholder="${texto}" aria-label="${texto}">`;

const filtros = html`
<section class="tesmor-card mb-4" aria-labelledby="filtros-titulo">
<header class="-mb-2 flex narrow:sr-only flex-wrap items-center justify-between gap-2 px-4 pt-3"><h2 id="filtros-titulo" class="text-base">Filtros de análisis y segmentación</h2><span id="label-modo-activo" class="text-xs text-ink-2"></span></header>
${barraDeFiltros(
  'filtros',
  [
    html`<div id="periodos" class="tesmor-chips" role="group" aria-label="Periodo:">${PERIODOS.map(
      ([valor, texto]) =>
        html`<button type="button" class="tesmor-chip" data-preset="${valor}" value="${valor}" aria-pressed="${String(valor === PERIODO_INICIAL)}">${texto}</button>`,
    )}</div>`,
    masFiltros([
      fecha('fecha-inicio', 'fechaInicio', 'Fecha inicio'),
      fecha('fecha-fin', 'fechaFin', 'Fecha fin'),
      desplegable({
        nombre: 'idGrado',
        id: 'filter-grado',
        leyenda: 'Grado',
        todos: 'Todos los grados',
        catalogo: 'grados',
      }),
      desplegable({
        nombre: 'idGrupo',
        id: 'filter-grupo',
        leyenda: 'Grupo',
        todos: 'Todos los grupos',
        catalogo: 'grupos',
      }),
      desplegable({
        nombre: 'idTurno',
        id: 'filter-turno',
        leyenda: 'Turno',
        todos: 'Todos los turnos',
        catalogo: 'turnos',
      }),
    ]),
  ],
  html`<button id="aplicar-filtros" class="tesmor-btn is-primary">Aplicar filtros</button>`,
)}
</section>`;

const informes = accionesRapidas([
  {
    atributos: html`data-report="general" data-permission="estadisticas_plantel"`,
    icono: 'table',
    texto: 'Reporte general',
    detalle: 'Métricas consolidadas',
  },
  {
    atributos: html`data-report="alumno" data-permission="estadisticas_plantel"`,
    icono: 'person',
    texto: 'Reporte por alumno',
    detalle: 'Kardex de asistencia',
  },
  {
    atributos: html`data-report="grupo" data-permission="estadisticas_plantel"`,
    icono: 'groups',
    texto: 'Reporte por grupo',
    detalle: 'Comparativa por salón',
  },
  {
    atributos: html`data-report="exportar"`,
    icono: 'download',
    texto: 'Exportar datos',
    detalle: 'Excel y PDF directo',
  },
]);

/** Height of a ring or a pie, which names its parts below it. */
const ALTO_DE_REDONDA = 200;

const graficas = (alto: number, columnas: string, series: NombreDeSerie[]) => html`
<div class="mb-4 grid gap-4 ${columnas}">${series.map((serie) => {
  const grafica = GRAFICAS[serie];
  return tarjetaDeGrafica({ id: serie, alto: 'colores' in grafica ? ALTO_DE_REDONDA : alto, ...grafica });
})}
</div>`;

interface Ranking {
  id: string;
  titulo: string;
  texto: string;
  etiqueta: string;
  mientras: string;
}

const ranking = ({ id, titulo, texto, etiqueta, mientras }: Ranking) => html`
<section class="tesmor-card is-list overflow-clip" aria-labelledby="${id}-titulo">
<header class="border-b border-line p-4"><div class="flex flex-wrap items-center justify-between gap-2"><h2 id="${id}-titulo" class="text-lg">${titulo}</h2><span class="tesmor-badge is-bad">${etiqueta}</span></div>
<p class="text-sm text-ink-2">${texto}</p></header>
<div id="${id}" class="ranking" data-mientras="${mientras}"></div>
</section>`;

/** Stands on paper in the filters' place. */
const deQue = (modo: Modo) => html`<p id="${modo}-de-que" class="mb-4 hidden print:block"></p>`;

const AMBITOS = [
  {
    id: 'plantel-dashboard-section',
    idBoton: 'tab-plantel',
    texto: 'Plantel escolar',
    permiso: 'estadisticas_plantel',
    contenido: html`${deQue('plantel')}
${cifrasDePlantel}
${graficas(380, 'xl:grid-cols-2', ['tendencia', 'comparativa'])}
${graficas(310, 'md:grid-cols-2 xl:grid-cols-3', ['metodo', 'llegada', 'semanal'])}
${ranking({
  id: 'ranking-faltas-body',
  titulo: 'Alumnos con más inasistencias al plantel',
  texto: 'Monitoreo preventivo para retención y contacto con tutores',
  etiqueta: 'Prioridad alta',
  mientras: 'Cargando datos del plantel...',
})}`,
  },
  {
    id: 'clases-dashboard-section',
    idBoton: 'tab-clases',
    texto: 'Clases y materias',
    permiso: 'estadisticas_clases',
    contenido: html`${deQue('clases')}
${cifrasDeClases}
${graficas(380, 'xl:grid-cols-2', ['clases-tendencia', 'clases-materias'])}
${graficas(310, 'md:grid-cols-2 xl:grid-cols-3', ['clases-profesores', 'clases-estados', 'clases-metodos'])}
${ranking({
  id: 'clases-ranking-body',
  titulo: 'Alumnos con más inasistencias a clases',
  texto: 'Identificación de estudiantes en riesgo por ausencias acumuladas en aula',
  etiqueta: 'Alerta de ausentismo escolar',
  mientras: 'Cargando datos de clases...',
})}`,
  },
];

const busqueda = panelLateral({
  id: 'busqueda-alumno-modal',
  titulo: 'Buscar alumno para reporte',
  contenido: html`<form id="busqueda-alumno"><p id="busqueda-alumno-texto" class="mb-3 text-ink-2">Ingresa el nombre o número de control escolar</p>
<input type="search" id="busqueda-alumno-input" class="tesmor-input" autocomplete="off" placeholder="Nombre completo o no. de control..." aria-labelledby="busqueda-alumno-texto">
<div id="busqueda-alumno-hallados" class="mt-2 hidden"></div></form>`,
  pie: html`
<button type="button" id="busqueda-alumno-cancelar" class="tesmor-btn" data-close-modal>Cancelar</button>
<button id="busqueda-alumno-buscar" form="busqueda-alumno" class="tesmor-btn is-primary">Buscar kardex</button>`,
});

const espera = html`
<div id="loading-overlay" class="hidden" role="status"><div>${icono('sync')}<strong id="loading-titulo"></strong><p>Consultando base de datos en tiempo real...</p></div></div>`;

export const pantalla = html`
${cabeza}
<div class="mb-4">${filaDePestanas('Selección de ámbito de estadísticas', AMBITOS)}</div>
${filtros}
${informes}
<div class="mt-4">${panelesDePestanas(AMBITOS)}</div>
<div id="reporte-especifico" class="hidden"></div>
${busqueda}
${espera}`;
