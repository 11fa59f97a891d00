import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { barraDeFiltros, buscador, filtroRapido } from '../../pages/filtros';
import { html } from '../../pages/html';
import { pestanas } from '../../pages/pestanas';
import { VINCULACION } from '../comun/buzon-departamento/departamentos';
import { buzonDeDepartamento, insigniaDelBuzon } from '../comun/buzon-departamento/marcado';
import { campoDeNumero } from '../comun/campo-numero';
import { cifrasDelPanel } from '../comun/cifras-del-panel';
import { AL_PANEL } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Servicio social',
  sobre: 'Portal institucional / Vinculación',
  insignia: { texto: 'Módulo de vinculación activo', tono: 'ok' },
  texto: 'Gestión de expedientes, registro de horas reglamentarias y emisión de cartas de liberación',
  volver: AL_PANEL,
  acciones: [
    { id: 'btn-carta-presentacion', icono: 'description', texto: 'Carta de presentación' },
    { id: 'btn-inscribir', icono: 'person_add', texto: 'Inscribir en servicio', principal: true },
  ],
});

const cifras = cifrasDelPanel([
  {
    leyenda: 'Alumnos en servicio',
    id: 'stat-ss-alumnos',
    detalle: html`<span id="stat-ss-dependencias">En dependencias receptoras</span>`,
    boton: { id: 'card-ss-todos', ayuda: 'Ver todos los alumnos en servicio' },
  },
  { leyenda: 'Horas validadas', id: 'stat-ss-horas', detalle: 'Acreditadas en el ciclo escolar' },
  {
    leyenda: 'Listos para liberar',
    id: 'stat-ss-listos',
    detalle: 'Cumplieron 480 horas',
    boton: { id: 'card-ss-listos', ayuda: 'Filtrar alumnos listos para liberar (480h)' },
  },
  {
    leyenda: 'Expedientes liberados',
    id: 'stat-ss-liberados',
    detalle: 'Constancias emitidas',
    boton: { id: 'card-ss-liberados', ayuda: 'Filtrar alumnos con constancia emitida' },
  },
]);

const padron = html`
${barraDeFiltros('filtros-ss', [
  filtroRapido({
    nombre: 'estatus',
    id: 'estatus-ss',
    leyenda: 'Estatus del servicio',
    opciones: [
      ['', 'Todos los alumnos'],
      ['EN_PROCESO', 'En proceso'],
      ['LISTOS', 'Listos para liberar (480h)'],
      ['LIBERADO', 'Liberados'],
    ],
  }),
  buscador({ nombre: 'busqueda', id: 'buscar-ss', ejemplo: 'Buscar por alumno o dependencia...' }),
])}
<div id="padron-ss" data-cargando="Cargando padrón de servicio social..."></div>`;

const buzon = html`
<header class="px-4">
<h2>Buzón institucional de servicio social</h2>
<p class="text-sm text-ink-2">Seguimiento de cumplimiento de 480 horas, entrega de reportes bimestrales y avisos</p>
</header>
${buzonDeDepartamento(VINCULACION)}`;

const acreditar = fichaLateral({
  id: 'modal-acreditar',
  titulo: 'Acreditar horas de servicio social',
  guardar: 'Validar horas',
  campos: [
    html`<div class="grid gap-4">${[
      campo({ id: 'acreditar-alumno', nombre: 'alumno', etiqueta: 'Alumno', atributos: html`readonly` }),
      campoDeNumero({
        id: 'acreditar-horas',
        nombre: 'horas',
        etiqueta: 'Horas a sumar',
        ayuda: 'Revisa las horas: después no se pueden cambiar.',
        minimo: 1,
        maximo: 240,
        atributos: html`required autofocus placeholder="Ej. 120"`,
      }),
      campo({
        id: 'acreditar-reporte',
        nombre: 'reporte',
        etiqueta: 'Nro. de reporte',
        opciones: [
          ['1', 'Reporte bimestral 1'],
          ['2', 'Reporte bimestral 2'],
          ['3', 'Reporte bimestral 3'],
          ['4', 'Reporte final de término'],
        ],
      }),
      campo({
        id: 'acreditar-observaciones',
        nombre: 'observaciones',
        etiqueta: 'Observaciones',
        largo: true,
        atributos: html`rows="2" placeholder="Cumplimiento satisfactorio de actividades..."`,
      }),
    ]}</div>`,
  ],
});

const inscribir = fichaLateral({
  id: 'modal-inscribir',
  titulo: 'Inscripción a servicio social',
  guardar: 'Registrar alumno',
  campos: [
    html`<div class="grid gap-4">
<div class="relative">${campo({
      id: 'inscribir-alumno',
      nombre: 'alumno',
      etiqueta: 'Nombre o matrícula',
      atributos: html`type="search" autocomplete="off" autofocus placeholder="Buscar estudiante..."`,
    })}<div id="inscribir-hallados" class="tesmor-card hidden absolute inset-x-0 top-full z-10 mt-1 max-h-72 overflow-y-auto p-1"></div></div>
${[
  campo({
    id: 'inscribir-dependencia',
    nombre: 'dependencia',
    etiqueta: 'Dependencia receptora',
    ayuda: 'Revisa los datos: después no se pueden cambiar.',
    atributos: html`placeholder="Ej. Presidencia Municipal / IMSS..."`,
  }),
  campo({
    id: 'inscribir-programa',
    nombre: 'programa',
    etiqueta: 'Programa o proyecto',
    atributos: html`placeholder="Ej. Apoyo administrativo..."`,
  }),
]}</div>`,
  ],
});

export const pantalla = html`
${cabeza}
${cifras}
<section class="tesmor-card is-list" aria-label="Expedientes de servicio social">
<div class="pt-4 [&>[role=tablist]]:mx-4">${pestanas('Servicio social', [
  { id: 'view-padron-ss-section', idBoton: 'tab-nav-ss-padron', texto: 'Padrón de prestadores', contenido: padron },
  {
    id: 'view-buzon-ss-section',
    idBoton: 'tab-nav-ss-buzon',
    texto: html`Buzón de avisos y liberaciones ${insigniaDelBuzon(VINCULACION)}`,
    contenido: buzon,
  },
])}</div>
</section>
${acreditar}
${inscribir}`;
