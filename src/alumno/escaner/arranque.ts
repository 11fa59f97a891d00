import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { estaAbierto } from '../../runtime/elementos';
import { alEnviarse } from '../../runtime/pendientes/envios';
import { registerBackHandler } from '../../shell/atras/atras';
import { colaDeRegistros } from '../comun/datos/asistencias';
import { actualizarEstadoBotones, esOtroDia } from './botones';
import { volverALosBotones } from './intento';
import { mostrarBotonVincular, verificarEstadoWebAuthn } from './llave';

export async function reconocerLlave(): Promise<void> {
  await verificarEstadoWebAuthn();
  mostrarBotonVincular();
}

/**
 * Keeps the two buttons up to date: after check-ins that waited on the phone were sent, and when the phone is taken out
 * again, maybe on another day.
 */
export function mantenerBotonesAlDia(): void {
  alEnviarse(colaDeRegistros, ({ entregadas, negadas }) => {
    if (entregadas.length || negadas.length) void actualizarEstadoBotones();
  });
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) void (esOtroDia() ? volverALosBotones() : actualizarEstadoBotones());
  });
}

/** Has the phone app's back button lead from the camera or a result to the two buttons. */
export function atenderRegreso(): void {
  registerBackHandler(() => {
    if (hayDialogoDelKit() || estaAbierto('selection-screen')) return false;
    volverALosBotones();
    return true;
  });
}
