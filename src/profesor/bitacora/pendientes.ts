// Entries that wait until they can be sent. They belong to the offline engine; where the page came without it, they stay
// here until it is back.
import { esLista, type Registro, registroDe } from '../../runtime/registro';
import { anotar } from '../comun/datos/bitacora';
import { copias } from '../comun/dispositivo';
import { esDe, type Propietario, propietarioActual } from '../comun/propietario';

const COLA = 'tesmor_profesor_cola_bitacora';

interface Captura extends Partial<Propietario> {
  /** `LOCAL_` and the moment of its capture. */
  id: string;
  payload: Registro;
  timestamp: number;
}

function leerCola(): Captura[] {
  try {
    const cola: unknown = JSON.parse(localStorage.getItem(COLA) ?? '[]');
    return esLista(cola) ? (cola as unknown[] as Captura[]) : [];
  } catch {
    return []; // as if nothing waited
  }
}

/** Fails when the browser's storage is full. */
const guardarCola = (cola: Captura[]) => localStorage.setItem(COLA, JSON.stringify(cola));

const propias = () => leerCola().filter((captura) => esDe(propietarioActual(), captura));

function dejarAqui(payload: Registro) {
  const cola = leerCola();
  const timestamp = Math.max(Date.now(), ...cola.map((captura) => captura.timestamp + 1)); // no two share an id
  guardarCola([...cola, { id: `LOCAL_${timestamp}`, payload, timestamp, ...propietarioActual() }]);
}

export async function dejarPendiente(payload: Registro): Promise<void> {
  const almacen = copias();
  if (almacen) await almacen.encolarBitacora(payload);
  else dejarAqui(payload);
  void window.TesmorOffline?.actualizarBadgesTabbar();
}

export async function leerPendientes(): Promise<Registro[]> {
  const capturas = (await copias()?.obtenerColaBitacora()) ?? propias();
  return capturas.map(({ payload }) => registroDe(payload));
}

/** Tells whether somebody has taken the entry over: the engine, or the server itself. */
async function entregar(payload: Registro): Promise<boolean> {
  const almacen = copias();
  if (almacen) return Boolean(await almacen.encolarBitacora(payload));
  return (await anotar(payload)).aceptada;
}

/** Sends on what has been waiting here. What the server refuses stays for the engine, which tells its author why. */
export async function vaciarCola(): Promise<void> {
  if (!navigator.onLine && !copias()) return;
  try {
    for (const { id, payload } of propias())
      if (await entregar(payload)) guardarCola(leerCola().filter((captura) => captura.id !== id));
  } catch (error) {
    console.warn('[Bitácora] Los registros esperan a otra conexión:', error);
  }
}
