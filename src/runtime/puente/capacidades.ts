import { MARCA_TELEFONO } from '../ajustes';
import '../plataforma/navegador';
import { bluetooth, nfc } from '../plataforma/telefono';

export const PLATAFORMA_NFC = `${MARCA_TELEFONO}-native-nfc`;

export async function checkBleCapabilities() {
  if (bluetooth()) {
    const platform = `${MARCA_TELEFONO}-native`;
    return { supported: true, platform, canScan: true, canAdvertise: true, label: 'Bluetooth LE del teléfono' };
  }
  if (navigator.bluetooth) {
    const disponible = await bluetoothDisponible(navigator.bluetooth);
    return {
      supported: disponible,
      platform: 'web-bluetooth',
      canScan: disponible,
      canAdvertise: false,
      label: 'Web Bluetooth API',
    };
  }
  return {
    supported: false,
    platform: 'none',
    canScan: false,
    canAdvertise: false,
    label: 'Sin soporte BLE (Modo QR/Manual activo)',
  };
}

async function bluetoothDisponible(radio: NonNullable<Navigator['bluetooth']>): Promise<boolean> {
  try {
    return (await radio.getAvailability?.()) ?? true;
  } catch {
    return false;
  }
}

export async function checkNfcCapabilities() {
  try {
    const respuesta = await nfc()?.isSupported();
    if (respuesta) {
      const enabled = Boolean(respuesta.enabled);
      const label = enabled ? 'NFC Nativo Activo' : 'NFC Nativo Apagado';
      return { supported: Boolean(respuesta.supported), enabled, platform: PLATAFORMA_NFC, label };
    }
  } catch (error) {
    console.warn('[TesmorBridge] Error verificando NFC nativo:', error);
  }
  return globalThis.NDEFReader
    ? { supported: true, enabled: true, platform: 'web-nfc', label: 'Web NFC API (Chrome Android)' }
    : { supported: false, enabled: false, platform: 'none', label: 'Sin hardware NFC' };
}
