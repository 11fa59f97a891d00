import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, buscador, desplegable, masFiltros } from '../../pages/filtros';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';

const cabeza = encabezado({
  titulo: 'Asistencia diaria',
  texto: 'Controla, valida y registra la asistencia manual de los alumnos.',
  insignia: { texto: 'Control manual' },
  volver: { href: '/admin/dashboard.html', ayuda: 'Volver al panel administrativo' },
});

/** Fields for a day or a range. Neither brings a list without another filter. */
const dias = html`
<div class="dias"><input id="fecha" class="tesmor-input" placeholder="Seleccionar fecha" aria-label="Fecha">
<button type="button" id="elegir-rango" class="tesmor-btn is-icon" aria-pressed="false" title="Seleccionar rango de fechas" aria-label="Seleccionar rango de fechas">${icono('calendar_month')}</button>
<input type="hidden" id="rango-desde" name="fechaInicio"><input type="hidden" id="rango-hasta" name="fechaFin"></div>`;

const filtros = barraDeFiltros('filtros', [
  dias,
  desplegable({ nombre: 'grado', id: 'grado', leyenda: 'Grado', todos: 'Todos los grados', catalogo: 'grados' }),
  desplegable({ nombre: 'grupo', id: 'grupo', leyenda: 'Grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
  masFiltros([
    desplegable({ nombre: 'turno', id: 'turno', leyenda: 'Turno', todos: 'Todos los turnos', catalogo: 'turnos' }),
    desplegable({
      nombre: 'estado',
      id: 'estado',
      leyenda: 'Estado',
      todos: 'Todos los estados',
      opciones: [
        ['asistieron', 'Asistieron'],
        ['retrasos', 'Retrasos'],
        ['faltas', 'Faltas'],
      ],
    }),
  ]),
  buscador({ nombre: 'busqueda', id: 'busqueda', leyenda: 'Búsqueda', ejemplo: 'Nombre o matrícula...' }),
]);

const herramientas = html`
<div class="flex flex-wrap items-center gap-2 border-y border-line px-4 py-3">
<p class="mr-auto text-sm narrow:w-full" role="status">Alumnos listados: <strong id="cuantos" class="num">0</strong> <span id="cuales" class="text-ink-2"></span></p>
<button type="button" id="marcar-todos" class="tesmor-btn narrow:flex-1" title="Marcar asistencia a todos los alumnos listados">${icono('done_all')}Marcar asistencia a todos</button>
<button type="button" id="falta-todos" class="tesmor-btn narrow:flex-1" title="Marcar falta a todos los alumnos listados">${icono('close')}Marcar falta a todos</button>
</div>`;

const dia = (id: string, etiqueta: string) =>
  campo({ id, etiqueta, ancho: 'medio', atributos: html`placeholder="YYYY-MM-DD"` });

const rango = panelLateral({
  id: 'rango',
  titulo: 'Seleccionar rango de fechas',
  contenido: html`<div class="grid gap-4">${dia('fecha-inicio', 'Fecha de inicio')}${dia('fecha-fin', 'Fecha de fin')}</div>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="aplicar-rango" class="tesmor-btn is-primary">Aplicar rango</button>`,
});

const detalle = panelLateral({
  id: 'detalle',
  titulo: 'Detalles de asistencia',
  contenido: html`<div id="detalle-datos"></div>`,
  pie: html`<button type="button" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});

export const pantalla = html`
${cabeza}
<p id="hoy" class="-mt-2 mb-2 min-h-5 text-end text-sm text-ink-2 first-letter:uppercase"></p>
<div id="cifras" class="mb-4 min-h-14 lg:min-h-19"></div>
<section class="tesmor-card is-list" aria-label="Registros de asistencia">
${filtros}
<div id="aviso-filtros"></div>
${herramientas}
<div id="registros"></div>
</section>
<section id="analisis" class="tesmor-card mt-4 hidden p-4" aria-labelledby="analisis-titulo"><h2 id="analisis-titulo" class="mb-3 text-lg">Análisis de asistencia</h2><div id="analisis-datos"></div></section>
${rango}
${detalle}`;
