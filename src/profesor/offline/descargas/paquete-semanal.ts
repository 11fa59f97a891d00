import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { leerContestacion } from '../../../runtime/peticiones/contestacion';
import { esRegistro } from '../../../runtime/registro';
import { leerEntrada } from '../almacen/entradas';
import type { OfflineDB, PaqueteSemanal } from '../almacen/offline-db';
import { pedirPaquete } from '../datos/paquete';

const FRESCO_MS = 10 * 60_000;

export interface OpcionesDelPaquete {
  /** Downloads even when the last package is a few minutes old. */
  forzar?: boolean;
  /**
   * Nobody has asked for the download: the result isn't shown, and gradebooks, calendar and agenda don't come with it.
   */
  silencioso?: boolean;
}

export type ResultadoDelPaquete =
  | { success: true; data: PaqueteSemanal }
  | { success: true; reason: 'cached' }
  | { success: false; reason: 'offline' | 'invalid_response' }
  | { success: false; status: number }
  | { success: false; error: string };

function esFresco(): boolean {
  const edad = Date.now() - Number(leerEntrada('package_ts'));
  return edad >= 0 && edad < FRESCO_MS;
}

/** Downloads the teacher's week: classes, timetable and who is in each class. */
export async function autoDescargarPaqueteSemanal(
  almacen: OfflineDB,
  alLlegar: () => Promise<void>,
  { forzar = false, silencioso = true }: OpcionesDelPaquete = {},
): Promise<ResultadoDelPaquete> {
  try {
    const pedido = await almacen.empezarPedido();
    if (!forzar && esFresco()) return { success: true, reason: 'cached' };
    const respuesta = await pedirPaquete();
    if (!respuesta.ok) return { success: false, status: respuesta.status };
    const { success, data } = await leerContestacion(respuesta);
    if (success !== true || !esRegistro(data)) return { success: false, reason: 'invalid_response' };

    const guardado = await almacen.guardarPaqueteOffline(data, pedido);
    window.dispatchEvent(new CustomEvent('tesmor:offline-package-updated', { detail: data }));
    await alLlegar();
    if (!guardado) return { success: false, error: 'El dispositivo no pudo guardar el paquete.' };
    if (!silencioso) avisar(data, await (await import('../dialogos')).descargarFueraDelPaquete(almacen));
    return { success: true, data };
  } catch (error) {
    console.warn('[TesmorOffline] No se descargó el paquete semanal:', error);
    return { success: false, error: error instanceof Error ? error.message : String(error) };
  }
}

function avisar({ total_clases_semana = 0, total_alumnos = 0 }: PaqueteSemanal, faltan: string[]) {
  const texto = `Se descargaron ${total_clases_semana} clases y ${total_alumnos} alumnos para uso offline.`;
  if (!faltan.length) mostrarNotificacion('Datos sincronizados', 'success', { texto });
  else mostrarNotificacion('Descarga incompleta', 'warning', { texto: `${texto} Faltan: ${faltan.join(', ')}.` });
}
