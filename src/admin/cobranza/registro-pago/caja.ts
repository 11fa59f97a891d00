import { mensajeDe } from '../../../runtime/controles';
import { pedirSesionAbierta } from '../../comun/datos/cobranza/caja';
import { alVolver } from '../comun/al-volver';
import { cambiarCuenta } from './cuenta';

/** Payments are taken only while the cash desk is open. */
export async function revisarCaja(): Promise<void> {
  try {
    const caja = (await pedirSesionAbierta()) ? 'abierta' : 'cerrada';
    cambiarCuenta((cuenta) => ({ ...cuenta, caja, fallos: { ...cuenta.fallos, caja: undefined } }));
  } catch (error) {
    const fallo = { motivo: `No se sabe si la caja está abierta. ${mensajeDe(error)}`, reintentar: revisarCaja };
    cambiarCuenta((cuenta) => ({ ...cuenta, fallos: { ...cuenta.fallos, caja: fallo } }));
  }
}

export function vigilarCaja(): Promise<void> {
  alVolver(revisarCaja);
  return revisarCaja();
}
