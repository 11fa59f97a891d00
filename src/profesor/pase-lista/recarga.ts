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

/** Asks for the open class again, or for the day's classes where none is open. */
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

/** Others may have marked students meanwhile: the server is asked, and what only this device knows of the class stays. */
export const ponerseAlDia = (): Promise<boolean> => recargarClase({ sigueComoEsta: true });

/** The server is asked again once it can be reached and nothing waits here. */
export function ponerseAlDiaTrasLaDesconexion(): void {
  window.TesmorOffline?.Sync.onStatusChange((envio) => {
    const estuvoSinServidor = envio.state === 'synced' && (envio.count > 0 || state.estadoActivacion?.es_offline);
    if (estuvoSinServidor && sesionAbierta()) void ponerseAlDia();
  });
}
