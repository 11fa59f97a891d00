import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { type Entrega, entregarMarcas } from '../comun/datos/pase-lista';
import { sinConexion } from '../comun/dispositivo';
import { asentar, type Hoja, loteDe } from './estado';
import { guardarCopia } from './lista';

function resultado(entrega: Entrega, habiaRed: boolean): [texto: string, tipo: TipoNotificacion] {
  switch (entrega.fin) {
    case 'servidor':
      return ['Asistencia guardada correctamente', 'success'];
    case 'rechazo':
      return [entrega.motivo || 'Error al guardar', 'error'];
    case 'ninguna parte':
      return ['Error al guardar asistencia', 'error'];
    case 'dispositivo':
      return habiaRed
        ? ['Fallo de red: guardado localmente en el dispositivo. Se sincronizará automáticamente.', 'info']
        : ['Asistencia guardada en el dispositivo (modo offline). Se sincronizará al volver la conexión.', 'info'];
  }
}

/** Saves the marks of this class, and of no other. */
export async function guardar(hoja: Hoja): Promise<void> {
  const lote = loteDe(hoja);
  if (!lote.asistencias.length) return mostrarNotificacion('No hay cambios para guardar', 'warning');
  const habiaRed = !sinConexion();
  const entrega = await entregarMarcas(lote);
  const [texto, tipo] = resultado(entrega, habiaRed);
  mostrarNotificacion(texto, tipo, { dura: 3500 });
  if (tipo === 'error') return;
  asentar(hoja, lote);
  if (entrega.fin === 'servidor') asentar(hoja, { asistencias: entrega.vigentes });
  guardarCopia(hoja);
  window.TesmorOffline?.hapticFeedback(entrega.fin === 'servidor' ? 'success' : 'medium');
}
