import { mensajeDe } from '../../../runtime/controles';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { esperarTurno } from '../../../runtime/inicio/documento';
import { soloLaUltima } from '../../../runtime/la-ultima';
import { pedirSesionAbierta } from '../../comun/datos/cobranza/caja';
import { type Cuenta, cambiarCuenta } from './cuenta';

const preguntar = soloLaUltima();

/** Asks whether the cash desk is open: payments are taken only then. */
export async function revisarCaja(): Promise<void> {
  const esLaUltima = preguntar();
  const anotar = (fallo: Cuenta['fallos']['caja'], sabido: Pick<Cuenta, 'caja'> = {}) => {
    if (esLaUltima()) cambiarCuenta((cuenta) => ({ ...cuenta, ...sabido, fallos: { ...cuenta.fallos, caja: fallo } }));
  };
  try {
    const sesion = await pedirSesionAbierta();
    await esperarTurno();
    anotar(undefined, { caja: sesion ?? 'cerrada' });
  } catch (error) {
    anotar({ motivo: `No se sabe si la caja está abierta. ${mensajeDe(error)}`, reintentar: revisarCaja });
  }
}

export function vigilarCaja(): Promise<void> {
  alVolverAVerla(revisarCaja);
  return revisarCaja();
}
