// Buttons and page-wide functions of radar and NFC receiver, and their start together with the class. What they do comes with the
// other tools.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { esAppDelTelefono } from '../../../../runtime/direcciones/anfitrion';
import { porId } from '../../../../runtime/elementos';
import { sePuedeMarcar, state } from '../../estado';
import { herramienta, herramientasTraidas, traerHerramientas } from '../../herramientas/traer';
import { momentos } from '../../momentos';
import { type Sesion, sesionAbierta, sigueAbierta } from '../../sesion';

export const isNfcReaderActive = (): boolean => herramientasTraidas()?.isNfcReaderActive() ?? false;

/** One of the two receivers. */
interface Modo {
  nombre: string;
  /** Tells whether the teacher wants it, the device has it, and it is not on yet. */
  puede: () => Promise<boolean>;
  /** Starts it, and tells whether it is on now. */
  empezar: () => Promise<boolean>;
}

/** Tells whether the browser hears no beacons. Most can use Bluetooth devices, and a radar there would hear nobody. */
const esSordo = () => navigator.bluetooth !== undefined && !navigator.bluetooth.requestLEScan;

const RADAR: Modo = {
  nombre: 'Bluetooth (Radar BLE)',
  async puede() {
    if (!state.configBleRadar || window.TesmorBLE?.isScanning) return false;
    if (esAppDelTelefono()) return true;
    const capacidad = await window.TesmorBridge?.checkBleCapabilities();
    return capacidad?.supported === true && !esSordo();
  },
  empezar: async () => (await traerHerramientas()).encenderRadar(),
};

const NFC: Modo = {
  nombre: 'NFC',
  async puede() {
    if (!state.configNfc || isNfcReaderActive()) return false;
    const capacidad = await window.TesmorBridge?.checkNfcCapabilities();
    return capacidad?.supported === true; // also a phone's reader that is off: its teacher reads so
  },
  empezar: async () => (await traerHerramientas()).activarReceptorNfcActivo({ automatico: true }),
};

async function empezarModos(sesion: Sesion): Promise<string[]> {
  const empezados: string[] = [];
  for (const { nombre, puede, empezar } of [RADAR, NFC])
    try {
      if ((await puede()) && sigueAbierta(sesion) && sePuedeMarcar() && (await empezar())) empezados.push(nombre);
    } catch (error) {
      console.warn(`[Pase de lista] ${nombre} sin iniciar:`, error);
    }
  return empezados;
}

/** Starts under way, by class: one that is opened and then loaded asks twice. */
const enMarcha = new Map<Sesion, Promise<string[]>>();

/** Starts the radar and the receiver for the open class, where the teacher wants them and the device has them. */
export async function empezarReceptores({ silencioso = false } = {}): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar()) return;
  const arranque = enMarcha.get(sesion) ?? empezarModos(sesion);
  enMarcha.set(sesion, arranque);
  const empezados = await arranque;
  enMarcha.delete(sesion);
  if (silencioso || empezados.length === 0) return;
  mostrarNotificacion(`Modalidad dual activa: ${empezados.join(' y ')}`, 'success', {
    texto: 'Listos para tomar lista por proximidad y contacto.',
  });
}

const funciones = {
  activarReceptorNfcActivo: async (opciones?: { automatico?: boolean }): Promise<boolean> =>
    (await traerHerramientas()).activarReceptorNfcActivo(opciones),
  detenerReceptorNfcActivo: async () => herramientasTraidas()?.detenerReceptorNfcActivo(),
  isNfcReaderActive,
  refrescarBadgesAjustesProximidad: () => herramientasTraidas()?.refrescarBadgesAjustesProximidad(),
};

/** Functions that others call on `window`. */
export type FuncionesDelReceptor = typeof funciones;

export function prepararReceptores(): void {
  const alternarRadar = herramienta('alternarRadar');
  const alternarReceptorNfc = herramienta('alternarReceptorNfc');
  porId('btn-radar-ble').addEventListener('click', () => void alternarRadar());
  porId('btn-receptor-nfc').addEventListener('click', () => void alternarReceptorNfc());
  Object.assign(window, funciones);
  momentos.seAbreLaClase.escuchar(({ enSilencio }) => empezarReceptores({ silencioso: enSilencio }));
}
