import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { estaAbierto } from '../../runtime/elementos';
import { escucharEventos } from '../../runtime/eventos';
import { alEnviarse } from '../../runtime/pendientes/envios';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { registerBackHandler } from '../../shell/atras/atras';
import { colaDeRegistros } from '../comun/datos/asistencias';
import { actualizarEstadoBotones, esOtroDia } from './botones';
import { volverALosBotones } from './intento';
import { mostrarBotonVincular, verificarEstadoWebAuthn } from './llave';

export async function reconocerLlave(): Promise<void> {
  await verificarEstadoWebAuthn();
  mostrarBotonVincular();
}

const ponerAlDia = () => void (esOtroDia() ? volverALosBotones() : actualizarEstadoBotones());

/**
 * Keeps the two buttons up to date: after check-ins that waited on the phone were sent, when a class opens or the
 * student is marked, and when the phone is taken out again, maybe on another day. The phone apps hear no events: there
 * the minute tells.
 */
export function mantenerBotonesAlDia(): void {
  alEnviarse(colaDeRegistros, ({ entregadas, negadas }) => {
    if (entregadas.length || negadas.length) void actualizarEstadoBotones();
  });
  escucharEventos({
    clase_activada: ponerAlDia,
    clase_cerrada: ponerAlDia,
    asistencia_actualizada: ponerAlDia,
    asistencia_updated: ponerAlDia,
  });
  seguirReloj(ponerAlDia);
}

/** Has the phone app's back button lead from the camera or a result to the two buttons. */
export function atenderRegreso(): void {
  registerBackHandler(() => {
    if (hayDialogoDelKit() || estaAbierto('selection-screen')) return false;
    volverALosBotones();
    return true;
  });
}
