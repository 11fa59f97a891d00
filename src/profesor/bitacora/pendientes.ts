// The behaviour log's outbox: entries wait in the offline engine's queue. If the page came without the engine, they
// wait in a queue of this screen until it is back.

import { siNadieLoHace } from '../../runtime/de-uno-en-uno';
import { Cola } from '../../runtime/pendientes/cola';
import { esRegistro, idDe, type Registro, registroDe } from '../../runtime/registro';
import { peticionDeAnotar } from '../comun/datos/bitacora';
import { copias } from '../comun/dispositivo';
import { esDe, type Propietario, propietarioActual } from '../comun/propietario';

interface Captura extends Partial<Propietario> {
  /** `LOCAL_` and the moment of its capture. */
  id: string;
  payload: Registro;
  timestamp: number;
}

const cola = new Cola<Captura>({
  nombre: 'bitacora',
  clave: () => 'tesmor_profesor_cola_bitacora',
  dueno: () => Object.values(propietarioActual()).join('/'),
  esSuya: (guardada) => esDe(propietarioActual(), guardada),
  leer: ({ id, payload, timestamp }) =>
    esRegistro(payload) ? { id: idDe(id), payload, timestamp: Number(timestamp) } : undefined,
  peticion: ({ payload }) => peticionDeAnotar(payload),
  // Refused entries wait for the engine, which tells their author why.
  insiste: true,
});

let ultima = 0;

function dejarAqui(payload: Registro) {
  ultima = Math.max(Date.now(), ultima + 1); // no two share an id
  return cola.agregar({ id: `LOCAL_${ultima}`, payload, timestamp: ultima, ...propietarioActual() });
}

export const dejarPendiente = async (payload: Registro): Promise<object> =>
  copias()?.encolarBitacora(payload) ?? dejarAqui(payload);

export async function leerPendientes(): Promise<Registro[]> {
  const capturas = (await copias()?.obtenerColaBitacora()) ?? cola.propias();
  return capturas.map(({ payload }) => registroDe(payload));
}

async function pasarAlMotor(almacen: NonNullable<ReturnType<typeof copias>>): Promise<void> {
  for (const espera of cola.propias()) if (await almacen.encolarBitacora(espera.payload)) cola.quitar(espera);
}

/** Empties this screen's queue: into the engine's, or without an engine to the server. */
export async function vaciarCola(): Promise<void> {
  const almacen = copias();
  try {
    // Where the network is back all tabs hear it at once: one of them is enough.
    await (almacen ? siNadieLoHace('tesmor-bitacora-al-motor', () => pasarAlMotor(almacen)) : cola.enviar());
  } catch (error) {
    console.warn('[Bitácora] Los registros esperan a otra conexión:', error);
  }
}
