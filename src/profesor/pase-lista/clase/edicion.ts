import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { dejarSesion } from '../dejar-clase';
import { cambiar } from '../estado';
import { acomodarAlumnos } from '../filas/lista';

function ponerEdicion(activa: boolean) {
  cambiar().modoEdicion = activa;
  acomodarAlumnos();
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
