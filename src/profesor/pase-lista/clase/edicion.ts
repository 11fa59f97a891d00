import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { dejarSesion } from '../dejar-clase';
import { state } from '../estado';
import { renderizarAlumnos } from '../filas/lista';
import { actualizarBannerActivacion } from './banner';

function ponerEdicion(activa: boolean) {
  state.modoEdicion = activa;
  actualizarBannerActivacion();
  renderizarAlumnos();
}

/** Starts the correction of a concluded class's marks. */
export function iniciarEdicionClase(): void {
  ponerEdicion(true);
  mostrarNotificacion('Modo de edición activado', 'info', {
    texto: 'Puedes modificar las asistencias, justificar faltas o corregir retardos.',
  });
}

/** Ends the correction, once its marks are saved. */
export async function concluirEdicionClase(): Promise<void> {
  if (!(await dejarSesion())) return;
  ponerEdicion(false);
  mostrarNotificacion('Modo de edición concluido', 'success');
}
