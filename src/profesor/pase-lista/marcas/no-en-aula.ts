import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { sesionAbierta, sigueAbierta } from '../sesion';
import { programarAutoguardado } from './guardado';
import { ponerMarca, puedeMarcar } from './marcar';

/** Marks a student as absent who is at school but not in the room. */
export async function marcarNoEnAula(idAlumnado: string, nombre: string): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !puedeMarcar()) return;
  const noEsta = await confirmar({
    titulo: 'Indicar inasistencia en aula',
    contenido: html`
      <p>¿Confirmas que el alumno <b>${nombre}</b> ingresó a la escuela pero <b>no se encuentra en el salón de clases</b>?</p>
      <p class="tesmor-notice is-warn mt-4">Se marcará su asistencia como ausente y se registrará la incidencia de que está fuera del aula.</p>`,
    confirmar: 'Sí, no está en el aula',
  });
  if (!noEsta || !sigueAbierta(sesion) || !puedeMarcar()) return;
  ponerMarca(idAlumnado, 'AUSENTE');
  state.noEnAula[idAlumnado] = true;
  actualizarAlumnos();
  mostrarNotificacion(`${nombre} marcado como ausente del aula`);
  programarAutoguardado();
}
