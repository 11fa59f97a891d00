import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { cargarAlumnos, cargarPresenciaPlantel } from './clase/lista';
import { cargarClases } from './dia/clases';
import { guardarAsistencia } from './marcas/guardado';
import { sesionAbierta } from './sesion';

async function recargarClase(): Promise<boolean> {
  await guardarAsistencia();
  const [respondio] = await Promise.all([cargarAlumnos(), cargarPresenciaPlantel()]);
  return respondio;
}

/** Asks for the open class again, or for the day's classes where none is open. */
export async function recargar(): Promise<void> {
  const boton = porId<HTMLButtonElement>('btn-recargar');
  const conClase = sesionAbierta() !== undefined;
  boton.disabled = true;
  boton.firstElementChild?.classList.add('animate-spin');
  const respondio = await (conClase ? recargarClase() : cargarClases());
  boton.disabled = false;
  boton.firstElementChild?.classList.remove('animate-spin');
  if (respondio) mostrarNotificacion(conClase ? 'Datos recargados' : 'Clases recargadas', 'success');
  else mostrarNotificacion('Error al recargar datos', 'error', { texto: 'Ves los últimos que llegaron.' });
}
