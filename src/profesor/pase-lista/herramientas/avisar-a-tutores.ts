import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { negativaDe } from '../../../runtime/pendientes/negativa';
import { registrarMarcas } from '../../comun/datos/pase-lista';
import { esDeHoy, sesionAbierta } from '../sesion';

/** Tells the school whether families are to hear of the open class: the marks that it has already don't say so. */
export async function avisarATutores(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !esDeHoy(sesion)) return;
  const interruptor = porId('toggle-notificar-faltas', HTMLInputElement);
  const notificar_tutores = interruptor.checked;
  const lote = { id_horario_clase: sesion.clase.id, fecha: sesion.fecha, asistencias: [] };
  const respuesta = await registrarMarcas(lote, { notificar_tutores }).catch(() => undefined);
  if (respuesta?.aceptada) return;
  // A server that takes no roll without marks hears of the switch with the next ones.
  if (respuesta && negativaDe(respuesta.estado) === 'definitiva') {
    mostrarNotificacion('«Avisar a los tutores» no se pudo aplicar a lo ya guardado', 'warning', {
      texto: 'Vale para lo que marques desde ahora.',
    });
    return;
  }
  interruptor.checked = !notificar_tutores;
  mostrarNotificacion('«Avisar a los tutores» quedó como estaba', 'error', {
    texto: respuesta?.mensaje || 'Revisa tu conexión y vuelve a intentarlo.',
  });
}
