import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { cargarAlumnos, cargarPresenciaPlantel } from './clase/lista';
import { cargarClases } from './dia/clases';
import { state } from './estado';
import { guardarAsistencia } from './marcas/guardado';
import { sesionAbierta } from './sesion';

async function recargarClase(opciones?: Parameters<typeof cargarAlumnos>[0]): Promise<boolean> {
  await guardarAsistencia();
  const [respondio] = await Promise.all([cargarAlumnos(opciones), cargarPresenciaPlantel()]);
  return respondio;
}

/** Loads the open class again, or the day's classes where none is open. */
export async function recargar(): Promise<void> {
  const boton = porId('btn-recargar', HTMLButtonElement);
  const conClase = sesionAbierta() !== undefined;
  boton.disabled = true;
  boton.firstElementChild?.classList.add('animate-spin');
  const respondio = await (conClase ? recargarClase() : cargarClases());
  boton.disabled = false;
  boton.firstElementChild?.classList.remove('animate-spin');
  if (respondio) mostrarNotificacion(conClase ? 'Datos recargados' : 'Clases recargadas', 'success');
  else mostrarNotificacion('Error al recargar datos', 'error', { texto: 'Ves los últimos que llegaron.' });
}

/** Loads the open class again because others may have marked students. What only this device knows of it stays. */
export const ponerseAlDia = (): Promise<boolean> => recargarClase({ sigueComoEsta: true });

/** Has the open class loaded again after a time without a network, once everything from then has been sent. */
export function ponerseAlDiaTrasLaDesconexion(): void {
  window.TesmorOffline?.Sync.onStatusChange((envio) => {
    const estuvoSinServidor = envio.state === 'synced' && (envio.count > 0 || state.estadoActivacion?.es_offline);
    if (estuvoSinServidor && sesionAbierta()) void ponerseAlDia();
  });
}
