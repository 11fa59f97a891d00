import { campo, seccion } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

const GRADOS = ['1', '2', '3', '4', '5', '6'].map((grado) => [grado, `${grado}°`] as const);
const TURNOS = [
  ['MAT', 'Matutino'],
  ['VES', 'Vespertino'],
] as const;

const OBLIGATORIO = html`required`;

export const asistente = panelLateral({
  id: 'modal-asistente-inyeccion',
  titulo: 'Asistente de inyección de agenda escolar',
  contenido: html`<p class="mb-4 text-sm text-ink-2">Estructura y registra módulos de clase transaccionales sin requerir scripts SQL manuales</p>
<p class="tesmor-notice mb-4">Para los grados 1° a 6° de los turnos Matutino (MAT) y Vespertino (VES). Las clases de otros se registran con «Programar clase».</p>
<form id="agenda">
<div class="tesmor-section"><div>${[
    campo({
      id: 'agenda-profesor',
      nombre: 'idProfesor',
      etiqueta: 'Profesor asignado:',
      opciones: [['', 'Selecciona docente...']],
      atributos: OBLIGATORIO,
    }),
    campo({
      id: 'agenda-materia',
      nombre: 'idMateria',
      etiqueta: 'Materia curricular:',
      opciones: [['', 'Selecciona materia...']],
      atributos: OBLIGATORIO,
    }),
    campo({
      id: 'agenda-grado',
      nombre: 'idGrado',
      etiqueta: 'Grado:',
      ancho: 'tercio',
      opciones: GRADOS,
      atributos: OBLIGATORIO,
    }),
    campo({
      id: 'agenda-grupo',
      nombre: 'idGrupo',
      etiqueta: 'Grupo:',
      ancho: 'tercio',
      atributos: html`required value="C" placeholder="Ej. C" autocapitalize="characters" autocomplete="off"`,
    }),
    campo({
      id: 'agenda-turno',
      nombre: 'idTurno',
      etiqueta: 'Turno:',
      ancho: 'tercio',
      opciones: TURNOS,
      atributos: OBLIGATORIO,
    }),
    campo({
      id: 'agenda-periodo',
      nombre: 'periodo',
      etiqueta: 'Periodo escolar:',
      ancho: 'medio',
      atributos: html`required value="2026-2026" autocomplete="off"`,
    }),
    campo({
      id: 'agenda-aula',
      nombre: 'aula',
      etiqueta: 'Aula por defecto:',
      ancho: 'medio',
      atributos: html`value="AULA-3C" placeholder="Ej. AULA-3C" autocomplete="off"`,
    }),
  ]}</div></div>
${seccion('Módulos semanales de la clase:', [
  html`<div class="flex flex-wrap gap-2">
<button type="button" id="agenda-prellenar" class="tesmor-btn" title="Cargar 4 módulos matutinos de 50 min">Prellenar 4 módulos (Lun a Jue)</button>
<button type="button" id="agenda-agregar" class="tesmor-btn">${icono('add')}Agregar módulo</button>
</div>`,
  html`<div id="agenda-modulos" class="importar"></div>`,
])}
</form>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="agenda" class="tesmor-btn is-primary">Validar e inyectar agenda</button>`,
});
