import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { cargarAlumnos, cargarPresenciaPlantel } from './clase/lista';
import { cargarClases } from './dia/clases';
import { guardarAsistencia } from './marcas/guardado';
import { sesionAbierta } from './sesion';

/** Asks for the open class again, or for the day's classes where none is open. */
export async function recargar(): Promise<void> {
  const boton = porId<HTMLButtonElement>('btn-recargar');
  boton.disabled = true;
  boton.firstElementChild?.classList.add('animate-spin');
  try {
    if (sesionAbierta()) {
      await guardarAsistencia();
      await Promise.all([cargarAlumnos(), cargarPresenciaPlantel()]);
      mostrarNotificacion('Datos recargados', 'success');
    } else {
      await cargarClases();
      mostrarNotificacion('Clases recargadas', 'success');
    }
  } catch (error) {
    console.error('[Pase de lista] Recarga interrumpida:', error);
    mostrarNotificacion('Error al recargar datos', 'error');
  } finally {
    boton.disabled = false;
    boton.firstElementChild?.classList.remove('animate-spin');
  }
}
