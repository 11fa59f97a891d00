import { html } from 'lit-html';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { campoPorId, escribir } from '../../runtime/elementos';
import { SIN_HORA } from '../../runtime/formato/hora';
import { ABREN } from '../../runtime/formato/hora-escolar';
import { type Datos, llenarFormulario } from '../../runtime/formulario/campos';
import { cederAlEscribir } from '../../runtime/formulario/ceder-al-escribir';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { icono } from '../../runtime/icono';
import { moverClase } from '../comun/datos/cambios-de-horario';
import { textoGradoYGrupo } from '../comun/datos/clases';
import { type ClaseSemanal, leerClaseSemanal } from '../comun/datos/horario';
import { cambiar, sonHorasValidas } from './avisos';

const panel = () => prepararPanel('modal-mover-horario');

let clase = leerClaseSemanal({});

const enCampo = (hora: string) => (hora === SIN_HORA ? '' : hora);

export function abrirModalMover(elegida: ClaseSemanal): void {
  clase = elegida;
  const { materia, dia, inicio, fin, aula } = elegida;
  escribir('mover-materia', materia);
  escribir('mover-grupo', `Grupo: ${textoGradoYGrupo(elegida) || 'Sin grupo'} • Aula: ${aula || 'Sin asignar'}`);
  escribir('mover-actual', `Horario actual: ${dia} de ${inicio} a ${fin}`);
  llenarFormulario('form-mover-horario', {
    nuevoDia: dia,
    nuevaHoraInicio: enCampo(inicio),
    nuevaHoraFin: enCampo(fin),
    aula: aula === 'Sin asignar' ? '' : aula,
  });
  campoPorId('mover-inicio').min = inicio < ABREN ? '' : ABREN; // "12:30" is soon typed as half past midnight
  panel().abrir();
}

export const cerrarModalMover = () => panel().cerrar();

const aceptaLaResponsabilidad = ({ nuevoDia, nuevaHoraInicio, nuevaHoraFin }: Datos): Promise<boolean> =>
  confirmar({
    titulo: 'Aviso de responsabilidad docente',
    contenido: html`
      <p>Estás por reubicar la clase de <strong>${clase.materia}</strong> (${textoGradoYGrupo(clase)}) a los
        <strong>${nuevoDia} de ${nuevaHoraInicio} a ${nuevaHoraFin}</strong>.</p>
      <div class="tesmor-notice is-warn my-4 text-start">${icono('warning')}<div class="grow">
        <strong>Aviso: modificación bajo estricta responsabilidad</strong>
        <p>Esta acción altera la parrilla escolar oficial y la ventana para el pase de lista de los alumnos. El movimiento
          quedará registrado a tu nombre y se emitirá una notificación inmediata a la
          <strong>Jefatura de Docentes</strong> para su auditoría y supervisión.</p></div></div>
      <p><em>¿Confirmas que asumes la responsabilidad y deseas proceder?</em></p>`,
    confirmar: 'Acepto la responsabilidad y reubicar',
    tono: 'precaucion',
  });

const mover = ({ nuevoDia = '', nuevaHoraInicio = '', nuevaHoraFin = '', aula = '', motivo = '' }: Datos) =>
  cambiar({
    pedir: () => moverClase({ idHorarioClase: clase.id, nuevoDia, nuevaHoraInicio, nuevaHoraFin, aula, motivo }),
    quedaria: (una) =>
      una.id === clase.id &&
      una.dia === nuevoDia &&
      una.inicio === nuevaHoraInicio &&
      una.fin === nuevaHoraFin &&
      (!aula || una.aula === aula),
    conflicto: 'Conflicto de horario',
    cerrar: cerrarModalMover,
    hecho: 'Horario reubicado exitosamente',
    texto:
      'La clase fue reubicada en la parrilla semanal y la Jefatura de Docentes ha sido notificada para su supervisión.',
  });

export function prepararMover(): void {
  cederAlEscribir(campoPorId('mover-aula'));
  prepararFormulario('form-mover-horario', {
    mientras: 'Reubicando...',
    antes: (datos) => sonHorasValidas(datos.nuevaHoraInicio, datos.nuevaHoraFin) && aceptaLaResponsabilidad(datos),
    guardar: mover,
  });
}
