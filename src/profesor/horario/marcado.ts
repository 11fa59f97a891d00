import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';
import { ABREN } from '../../runtime/formato/hora-escolar';
import { DIAS_COMPLETOS } from './dias-de-clase';

const DIAS = DIAS_COMPLETOS.map((dia) => [dia, dia] as const);

const hora = (id: string, nombre: string, etiqueta: string, desde?: string) =>
  campo({ id, nombre, etiqueta, atributos: html`type="time"${desde && html` min="${desde}"`}` });

/** No new class begins before `desde`; one that already does can still be moved. */
const horas = (dialogo: string, inicio: string, fin: string, desde?: string) => html`
<div class="grid grid-cols-2 gap-3">${hora(`${dialogo}-inicio`, inicio, 'Empieza', desde)}${hora(`${dialogo}-fin`, fin, 'Termina', desde)}</div>`;

export const dialogoMover = panelLateral({
  id: 'modal-mover-horario',
  titulo: 'Mover clase',
  idCierre: 'btn-cerrar-mover-modal',
  atiendeLaPantalla: true,
  contenido: html`
<form id="form-mover-horario" class="grid gap-4">
<div class="text-sm"><strong id="mover-materia" class="block text-base"></strong><span id="mover-grupo" class="block"></span><span id="mover-actual" class="block text-ink-2"></span></div>
${campo({ id: 'mover-dia', nombre: 'nuevoDia', etiqueta: 'Nuevo día', opciones: DIAS })}
${horas('mover', 'nuevaHoraInicio', 'nuevaHoraFin')}
${campo({ id: 'mover-aula', nombre: 'aula', etiqueta: 'Aula' })}
${campo({ id: 'mover-motivo', nombre: 'motivo', etiqueta: 'Motivo', ayuda: 'Lo lee la Jefatura de Docentes.', largo: true })}
</form>`,
  pie: html`
<button type="button" id="btn-cancelar-mover" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="form-mover-horario" class="tesmor-btn is-primary">Reubicar clase</button>`,
});

export const dialogoAgregar = panelLateral({
  id: 'modal-agregar-clase',
  titulo: 'Agregar clase',
  idCierre: 'btn-cerrar-agregar-modal',
  atiendeLaPantalla: true,
  contenido: html`
<form id="form-agregar-clase" class="grid gap-4">
${campo({ id: 'agregar-asignacion', nombre: 'idAsignacion', etiqueta: 'Materia y grupo', opciones: [], atributos: html`data-tal-cual` })}
${campo({ id: 'agregar-dia', nombre: 'dia', etiqueta: 'Día', opciones: DIAS })}
${horas('agregar', 'horaInicio', 'horaFin', ABREN)}
${campo({ id: 'agregar-aula', nombre: 'aula', etiqueta: 'Aula' })}
</form>`,
  pie: html`
<button type="button" id="btn-cancelar-agregar" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="form-agregar-clase" class="tesmor-btn is-primary">Agregar clase</button>`,
});
