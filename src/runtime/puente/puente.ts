import { esAppDelTelefono } from '../direcciones/anfitrion';
import { resolveApiUrl } from '../direcciones/resolver';
import { documentoAnalizado } from '../inicio/documento';
import { getAuthHeaders } from '../peticiones/cabeceras';
import { installFetchInterceptor } from '../peticiones/interceptor-puente';
import { sistemaDelTelefono } from '../plataforma/telefono';
import { checkBleCapabilities, checkNfcCapabilities } from './capacidades';
import { clearStudentNfcEmulation, setStudentNfcEmulation } from './credencial-nfc';
import { initNativeAppChrome } from './cromo';
import { haptic } from './haptica';
import { lectura, startNfcReader, stopNfcReader } from './lector-nfc';
import { playBeep } from './tonos';

function sistemaDelNavegador(): string {
  const navegador = navigator.userAgent.toLowerCase();
  if (navegador.includes('android')) return 'android-web';
  return /iphone|ipad|ipod/.test(navegador) ? 'ios-web' : 'web';
}

/** Asks the browser not to drop what the site keeps on the device when space runs short. */
async function requestPersistentStorage(): Promise<void> {
  try {
    if (!navigator.storage?.persist || (await navigator.storage.persisted())) return;
    const concedido = await navigator.storage.persist();
    console.log(`[TesmorBridge] Almacenamiento persistente solicitado: ${concedido ? 'Concedido' : 'Denegado'}`);
  } catch (error) {
    console.warn('[TesmorBridge] No fue posible solicitar almacenamiento persistente:', error);
  }
}

/** Answers what screens ask of the device, in a browser and in the phone app alike. */
export const puente = {
  version: '1.0.0',
  isNative: esAppDelTelefono,
  getPlatform: () => sistemaDelTelefono() ?? sistemaDelNavegador(),
  isOnline: () => navigator.onLine,
  resolveApiUrl,
  getAuthHeaders,
  haptic,
  playBeep,
  checkBleCapabilities,
  get _nfcAbortController() {
    return lectura.rastreo;
  },
  get _nfcListenerHandle() {
    return lectura.escucha;
  },
  checkNfcCapabilities,
  startNfcReader,
  stopNfcReader,
  setStudentNfcEmulation,
  clearStudentNfcEmulation,
  requestPersistentStorage,
  /** The frame of the portals owns the phone's back button. */
  initBackButtonHandler: () => {},
  initNativeAppChrome,
  installFetchInterceptor,
};

/** Starts the bridge. The app's frame is set twice, since the phone's plugins may register late. */
export async function iniciarPuente(): Promise<void> {
  installFetchInterceptor();
  window.addEventListener('load', initNativeAppChrome, { once: true });
  await documentoAnalizado();
  initNativeAppChrome();
  await requestPersistentStorage();
}
