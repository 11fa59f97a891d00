import { html, render } from 'lit-html';
import { escribir, porId } from '../../runtime/elementos';
import { EXPEDIENTES_SANDBOX, type Materia } from './expedientes';

const ventana = () => porId('modalExpediente', HTMLDialogElement);

const cifra = (texto: string, enRiesgo: boolean) =>
  html`<td class="num ${enRiesgo ? 'text-bad-ink' : 'text-ok-ink'}">${texto}</td>`;

const fila = ({ materia, docente, asistencia, calificacion }: Materia) => html`
  <tr><th scope="row">${materia}</th><td>${docente}</td>${cifra(`${asistencia}%`, asistencia < 70)}${cifra(calificacion.toFixed(1), calificacion < 6)}</tr>`;

export function abrirModalExpediente(id: number): void {
  const expediente = EXPEDIENTES_SANDBOX.find((uno) => uno.id === id);
  if (!expediente) return;
  const { nombre, matricula, grupo, carrera, scoreEWS, semaforo, patronRiesgo, observaciones } = expediente;
  escribir('modalExpNombre', nombre);
  escribir('modalExpMatricula', [matricula, grupo, carrera].join(' • '));
  escribir('modalExpScore', `${scoreEWS} / 100`);
  escribir('modalExpSemaforo', `Semáforo ${semaforo.toLowerCase()}`);
  escribir('modalExpPatron', patronRiesgo);
  escribir('modalExpObs', observaciones);
  render(expediente.detalleMaterias.map(fila), porId('modalMateriasBody'));
  ventana().showModal();
}

export const cerrarModalExpediente = (): void => ventana().close();

export function prepararFichas(): void {
  porId('cerrarExpediente').addEventListener('click', cerrarModalExpediente);
  // A press on the dialog itself, not on its content, is one on the backdrop.
  ventana().addEventListener('click', ({ target, currentTarget }) => {
    if (target === currentTarget) cerrarModalExpediente();
  });
}
