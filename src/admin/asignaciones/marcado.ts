import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, buscador, desplegable, masFiltros } from '../../pages/filtros';
import { html, type Markup } from '../../pages/html';
import { filaDePestanas, panelesDePestanas } from '../../pages/pestanas';
import { segmentos } from '../../pages/segmentos';
import { franja } from '../comun/franja';
import { AL_PANEL } from '../comun/pagina';
import { detalleDeAsignacion, editor } from './editor/marcado';
import { altaDeMateria, fichaDeMateria } from './materias/marcado';
import { altaDeProfesor, fichaDeProfesor } from './profesores/marcado';

const cabeza = encabezado({
  sobre: 'Gestión académica central',
  titulo: 'Plantilla docente',
  texto: 'Gestión centralizada de asignaciones multi-grupo, profesores y catálogo de materias',
  volver: AL_PANEL,
  acciones: [
    {
      id: 'btn-exportar-excel-hub',
      icono: 'download',
      texto: 'Exportar a Excel',
      ayuda: 'Exportar plantilla académica a hoja de cálculo Excel',
    },
    { id: 'btn-nuevo-profesor-hub', icono: 'person_add', texto: 'Nuevo profesor' },
    { id: 'btn-nueva-materia-hub', icono: 'menu_book', texto: 'Nueva materia' },
    { id: 'btn-nueva-asignacion', icono: 'add', texto: 'Nueva asignación', principal: true },
  ],
});

const cobertura = franja({
  sobre: 'Distribución institucional',
  titulo: 'Cobertura curricular y balance docente',
  texto: 'Monitoreo continuo de carga horaria, cátedras asignadas y disponibilidad de profesores',
  cifra: { id: 'stat-cobertura-pro', valor: '--', detalle: 'Plantel cubierto' },
  oscura: true,
});

const filtros = barraDeFiltros('filtros', [
  segmentos({
    id: 'vistas-asignaciones',
    leyenda: 'Vista',
    opciones: [
      ['por-profesor', 'Por profesor'],
      ['por-materia', 'Por materia'],
      ['tabla', 'Vista tabla'],
    ],
  }),
  html`<p class="flex-[1_1_60%] self-center text-sm text-ink-2 narrow:hidden">Consejo: Cada materia agrupa todos los grupos que atiende el docente.</p>`,
  desplegable({ nombre: 'profesor', id: 'filtro-profesor', todos: 'Todos los profesores' }),
  masFiltros([
    desplegable({ nombre: 'grado', id: 'filtro-grado', todos: 'Todos los semestres', catalogo: 'grados' }),
    desplegable({ nombre: 'materia', id: 'filtro-materia', todos: 'Todas las materias' }),
    desplegable({ nombre: 'grupo', id: 'filtro-grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
    desplegable({ nombre: 'ciclo', id: 'filtro-ciclo', todos: 'Ciclo actual' }),
  ]),
]);

const vista = (id: string) =>
  segmentos({
    id,
    leyenda: 'Vista',
    opciones: [
      ['cards', 'Tarjetas'],
      ['tabla', 'Tabla'],
    ],
  });

const total = (texto: string, id: string) => html`<p class="total">${texto} <strong id="${id}">--</strong></p>`;

const enTarjeta = (...contenido: Markup[]) => html`<section class="tesmor-card is-list">${contenido}</section>`;

const PESTANAS = [
  {
    id: 'hub-view-asignaciones',
    idBoton: 'tab-asignaciones',
    texto: 'Asignaciones y carga docente',
    contenido: enTarjeta(filtros, html`<div id="lista-asignaciones"></div>`),
  },
  {
    id: 'hub-view-profesores',
    idBoton: 'tab-profesores',
    texto: 'Plantilla de profesores',
    contenido: enTarjeta(
      barraDeFiltros('filtros-profesores', [
        buscador({
          nombre: 'buscar',
          id: 'buscar-profesor-input',
          ejemplo: 'Buscar por nombre, empleado o teléfono...',
        }),
        vista('vista-profesores'),
        total('Total en plantilla:', 'total-profesores-badge'),
      ]),
      html`<div id="directorio-profesores"></div>`,
    ),
  },
  {
    id: 'hub-view-materias',
    idBoton: 'tab-materias',
    texto: 'Catálogo de materias',
    contenido: enTarjeta(
      barraDeFiltros('filtros-materias', [
        buscador({ nombre: 'buscar', id: 'buscar-materia-input', ejemplo: 'Buscar por nombre o clave...' }),
        desplegable({ nombre: 'grado', id: 'filtro-materia-grado', todos: 'Todos los grados', catalogo: 'grados' }),
        vista('vista-materias'),
        total('Materias:', 'total-materias-badge'),
      ]),
      html`<div id="catalogo-materias"></div>`,
    ),
  },
];

export const pantalla = html`
${cabeza}
<div class="resumen">${cobertura}<section id="cifras" class="mb-4 min-h-19" aria-label="Resumen"></section></div>
${filaDePestanas('Secciones de la plantilla docente', PESTANAS, 'mb-4')}
${panelesDePestanas(PESTANAS)}
${[detalleDeAsignacion, fichaDeProfesor, fichaDeMateria, editor, altaDeProfesor, altaDeMateria]}`;
