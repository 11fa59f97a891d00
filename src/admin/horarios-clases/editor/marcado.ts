import { campo, seccion } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { DE_LUNES_A_VIERNES } from '../../comun/horarios/dias';
import { campoDia, campoHora, casillasDeDias } from '../../comun/horarios/marcado';

const eleccion = (nombre: string, etiqueta: string, ninguna: string, catalogo?: string) =>
  campo({
    id: `clase-${nombre}`,
    nombre,
    etiqueta,
    ancho: catalogo ? 'tercio' : undefined,
    opciones: [['', ninguna]],
    atributos: catalogo ? html`data-catalogo="${catalogo}"` : undefined,
  });

export const editor = panelLateral({
  id: 'horario-clase-modal',
  titulo: 'Programar horario de clase',
  contenido: html`<form id="clase">
${seccion('Grupo escolar', [
  eleccion('idGrado', 'Grado *', 'Seleccione grado...', 'grados'),
  eleccion('idGrupo', 'Grupo *', 'Seleccione grupo...', 'grupos'),
  eleccion('idTurno', 'Turno *', 'Seleccione turno...', 'turnos'),
])}
${seccion('Materia y Docente', [
  eleccion('idMateria', 'Materia *', 'Seleccione materia...'),
  eleccion('idAsignacion', 'Docente Asignado *', 'Seleccione asignación...'),
])}
${seccion('Programación de horario y aula', [
  casillasDeDias('clase-dias', 'Día(s) de impartición *', [
    ['Lun-Vie', DE_LUNES_A_VIERNES],
    ['Lun-Mié-Vie', ['Lunes', 'Miércoles', 'Viernes']],
    ['Mar-Jue', ['Martes', 'Jueves']],
  ]),
  html`<div id="clase-un-dia" class="hidden">${campoDia('clase-dia', 'Día de impartición *')}</div>`,
  campoHora('clase-inicio', 'inicio', 'Hora Inicio *', { valor: '08:00' }),
  campoHora('clase-fin', 'fin', 'Hora Fin *', { valor: '09:00' }),
  campo({
    id: 'clase-aula',
    nombre: 'aula',
    etiqueta: 'Aula / Espacio',
    atributos: html`placeholder="Ej: A-101, Lab-Física" autocomplete="off"`,
  }),
])}
<div id="clase-resultado" class="mt-4" aria-live="polite"></div>
</form>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="clase-validar" class="tesmor-btn is-primary">Validar Horario</button>
<button form="clase" id="clase-guardar" class="tesmor-btn is-primary hidden">Confirmar y Guardar</button>`,
});
