import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { state } from '../estado';
import { renderizarAlumnos } from '../filas/lista';
import { dejarSesion } from '../salida';
import { actualizarBannerActivacion } from './banner';

function ponerEdicion(activa: boolean) {
  state.modoEdicion = activa;
  actualizarBannerActivacion();
  renderizarAlumnos();
}

/** Lets the marks of a concluded class be corrected. */
export function iniciarEdicionClase(): void {
  ponerEdicion(true);
  mostrarNotificacion('Modo de edición activado', 'info', {
    texto: 'Puedes modificar las asistencias, justificar faltas o corregir retardos.',
  });
}

export async function concluirEdicionClase(): Promise<void> {
  if (!(await dejarSesion())) return;
  ponerEdicion(false);
  mostrarNotificacion('Modo de edición concluido', 'success');
}
