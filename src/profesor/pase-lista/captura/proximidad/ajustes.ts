// The settings for taking the roll, and giving passes, by students' phones.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { escribir, porId } from '../../../../runtime/elementos';
import { CLAVE, type Clave } from '../../../../runtime/sesion/claves';
import { guardarLocal } from '../../../../runtime/sesion/local';
import { cambiar, state } from '../../estado';
import { momentos } from '../../momentos';
import { activarReceptorNfcActivo, detenerReceptorNfcActivo, isNfcReaderActive } from './nfc';
import { encenderRadar } from './radar';

interface Cambio {
  titulo: string;
  texto?: string;
  /** Applies the change to the open class. */
  hacer?: () => unknown;
}

interface Ajuste {
  campo: 'configBleRadar' | 'configBleBano' | 'configNfc';
  clave: Clave;
  activar: Cambio;
  desactivar: Cambio;
}

const escuchar = () => state.claseActiva && !window.TesmorBLE?.isScanning && encenderRadar();

/** The settings by the name in the ids of their button and badge. */
const AJUSTES: Record<string, Ajuste> = {
  'ble-radar': {
    campo: 'configBleRadar',
    clave: CLAVE.configuracionBle,
    activar: {
      titulo: 'Radar BLE de aula activado',
      texto: 'El pase de lista automático detectará a los alumnos al entrar.',
      hacer: escuchar,
    },
    desactivar: {
      titulo: 'Radar BLE de aula desactivado',
      texto: 'El escaneo de presencia por proximidad fue detenido.',
      hacer: () => window.TesmorBLE?.stopRadar('user-settings'),
    },
  },
  'ble-bano': {
    campo: 'configBleBano',
    clave: CLAVE.configuracionBanio,
    activar: {
      titulo: 'Salidas al baño por Bluetooth activadas',
      texto: 'Se iniciará el temporizador de sanitario automáticamente al alejarse del aula.',
      hacer: escuchar,
    },
    desactivar: {
      titulo: 'Salidas al baño por Bluetooth desactivadas',
      texto: 'Las variaciones de señal no generarán registros automáticos de sanitario.',
    },
  },
  nfc: {
    campo: 'configNfc',
    clave: CLAVE.configuracionNfc,
    activar: {
      titulo: 'Asistencia con NFC activada',
      texto: 'El receptor se activará automáticamente al tener la clase en curso.',
      hacer: () => state.claseActiva && !isNfcReaderActive() && activarReceptorNfcActivo(),
    },
    desactivar: {
      titulo: 'Asistencia con NFC desactivada',
      hacer: detenerReceptorNfcActivo,
    },
  },
};

export function refrescarBadgesAjustesProximidad(): void {
  for (const [nombre, { campo }] of Object.entries(AJUSTES)) {
    const insignia = `badge-estado-${nombre}`;
    porId(insignia).classList.toggle('is-ok', state[campo]);
    escribir(insignia, state[campo] ? 'Activo' : 'Inactivo');
  }
}

async function alternar({ campo, clave, activar, desactivar }: Ajuste): Promise<void> {
  const activo = !state[campo];
  cambiar()[campo] = activo;
  guardarLocal(clave, String(activo));
  window.TesmorBridge?.haptic('light');
  const { titulo, texto, hacer } = activo ? activar : desactivar;
  mostrarNotificacion(titulo, activo ? 'success' : 'info', { texto });
  try {
    await hacer?.();
  } catch (error) {
    console.warn(`[Pase de lista] ${titulo}, sin efecto en la clase abierta:`, error);
  }
}

export function prepararAjustesDeProximidad(): void {
  for (const [nombre, ajuste] of Object.entries(AJUSTES))
    porId(`btn-ajustes-${nombre}`).addEventListener('click', () => alternar(ajuste));
  momentos.seDibujaLaLista.escuchar(refrescarBadgesAjustesProximidad);
}
