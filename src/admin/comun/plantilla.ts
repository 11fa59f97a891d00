import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { descargarHoja } from '../../runtime/hoja';

/** Downloads a sheet that staff fill in and import. */
export async function descargarPlantilla(hoja: Parameters<typeof descargarHoja>[0]): Promise<void> {
  try {
    await descargarHoja(hoja);
  } catch (error) {
    console.error('[Tesmor] Plantilla sin descargar:', error);
    mostrarNotificacion('No se pudo descargar la plantilla', 'error', { texto: 'Revisa tu conexión y reintenta.' });
  }
}
