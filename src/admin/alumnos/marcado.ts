import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, buscador, desplegable, filtroRapido, masFiltros } from '../../pages/filtros';
import { html } from '../../pages/html';
import { AL_PANEL } from '../comun/pagina';
import { expediente } from './expediente/marcado';
import { ficha, reasignacion } from './ficha/marcado';
import { importacion } from './importar/marcado';
import { lotes } from './lotes/marcado';

const cabeza = encabezado({
  sobre: 'Gestión escolar · Matrícula en línea',
  titulo: 'Alumnos',
  texto: 'Expedientes y matrícula escolar',
  volver: AL_PANEL,
  acciones: [
    {
      id: 'btn-exportar-excel',
      icono: 'download',
      texto: 'Exportar Excel',
      ayuda: 'Exportar padrón a Excel con formato institucional',
    },
    {
      id: 'btn-operaciones-lote',
      icono: 'groups',
      texto: 'Gestión por lotes',
      ayuda: 'Promover grupos o dar de baja por bloque',
      permiso: ['alumnos_editar', 'alumnos_eliminar'],
    },
    {
      id: 'import-excel-button',
      icono: 'upload_file',
      texto: 'Importar Excel',
      ayuda: 'Importar padrón desde archivo Excel',
      permiso: 'alumnos_agregar',
    },
    {
      id: 'add-student-button',
      icono: 'person_add',
      texto: 'Agregar alumno',
      permiso: 'alumnos_agregar',
      principal: true,
      clase: 'btn-primary',
    },
  ],
});

const ESTADOS = [
  ['Activo', 'Activos'],
  ['Huerfano', 'Huérfanos (sin grupo)', 'warning'],
  ['Inactivo', 'Inactivos'],
] as const;

const filtros = barraDeFiltros(
  'filtros',
  [
    filtroRapido({
      nombre: 'vista',
      id: 'quick-filter-chips',
      leyenda: 'Qué alumnos se ven',
      opciones: [['', 'Todos'], ...ESTADOS, ['sin-tutor', 'Sin tutor asignado']],
    }),
    buscador({ nombre: 'buscar', id: 'search-input', ejemplo: 'Buscar por nombre, no. control o CURP...' }),
    masFiltros([
      desplegable({ nombre: 'grado', id: 'filter-grado', todos: 'Todos los grados', catalogo: 'grados' }),
      desplegable({ nombre: 'grupo', id: 'filter-grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
      desplegable({ nombre: 'turno', id: 'filter-turno', todos: 'Todos los turnos', catalogo: 'turnos' }),
      desplegable({
        nombre: 'estado',
        id: 'filter-estado',
        todos: 'Todos los estados',
        opciones: ESTADOS.map(([valor, texto]) => [valor, texto]),
      }),
    ]),
  ],
  html`<button id="btn-consultar-alumnos" class="tesmor-btn is-primary">Consultar</button>`,
);

export const pantalla = html`
${cabeza}
<section id="resumen" class="mb-4 min-h-42 lg:min-h-27" aria-label="Resumen del padrón"></section>
<section class="tesmor-card is-list" aria-label="Lista de alumnos">
${filtros}
<div id="aviso-filtros" class="px-4"></div>
<div id="alumnos"></div>
</section>
${ficha}
${expediente}
${lotes}
${reasignacion}
${importacion}`;
