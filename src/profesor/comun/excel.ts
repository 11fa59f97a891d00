import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { descargarHoja } from '../../runtime/hoja';

export async function descargarExcel(
  partesDelNombre: string[],
  hoja: Omit<Parameters<typeof descargarHoja>[0], 'archivo'>,
): Promise<void> {
  try {
    await descargarHoja({ archivo: `${partesDelNombre.join('_').replace(/\s/g, '_')}.xlsx`, ...hoja });
    mostrarNotificacion('Excel descargado correctamente', 'success');
  } catch (error) {
    console.error('[Tesmor] Excel sin descargar:', error);
    mostrarNotificacion('No se pudo descargar el Excel', 'error', { texto: 'Revisa tu conexión y reintenta.' });
  }
}
