import { esperar } from '../esperar';
import { type Biometria, biometria, enTelefono } from '../plataforma/telefono';

const INTENTOS = 5;
const ENTRE_INTENTOS_MS = 100;

/** Waits a little for the plugin, which the phone may register after the page has started. */
async function esperarComplemento(): Promise<Biometria | undefined> {
  for (let intento = 0; intento < INTENTOS && !biometria(); intento++) await esperar(ENTRE_INTENTOS_MS);
  return biometria();
}

async function consultarTelefono() {
  try {
    const respuesta = await (await esperarComplemento())?.checkBiometry?.();
    const hasBiometry = respuesta?.isAvailable === true || respuesta?.strongBiometryIsAvailable === true;
    const deviceIsSecure = respuesta?.deviceIsSecure === true;
    const sinBiometria = deviceIsSecure ? 'pin' : 'none';
    return {
      isAvailable: hasBiometry || deviceIsSecure,
      hasBiometry,
      deviceIsSecure,
      biometryType: hasBiometry ? respuesta?.biometryType || 'biometrics' : sinBiometria,
      isNative: true,
    };
  } catch (error) {
    console.warn('[Biometrics] Error verificando sensor nativo:', error);
    return { isAvailable: false, hasBiometry: false, deviceIsSecure: false, biometryType: 'none', isNative: true };
  }
}

async function consultarNavegador() {
  const llaves = window.PublicKeyCredential;
  const hasPlatformAuthenticator = await Promise.resolve(llaves?.isUserVerifyingPlatformAuthenticatorAvailable?.())
    .then(Boolean)
    .catch((error) => {
      console.warn('[Biometrics] Error verificando autenticador de plataforma:', error);
      return false;
    });
  return { isAvailable: Boolean(llaves), hasPlatformAuthenticator, biometryType: 'webauthn', isNative: false };
}

async function promptNativeAuth(motivo?: string): Promise<true> {
  const complemento = await esperarComplemento();
  if (!complemento) throw new Error('El módulo biométrico nativo no está disponible en este dispositivo.');
  const peticion = {
    reason: motivo || 'Verifica tu identidad con Face ID, huella o tu PIN de desbloqueo',
    cancelTitle: 'Cancelar',
    allowDeviceCredential: true,
    iosFallbackTitle: 'Ingresar PIN',
    androidTitle: 'Verificación de seguridad TESMOR',
    androidSubtitle: 'Usa tu Face ID, huella dactilar o PIN de pantalla',
  };
  if (complemento.internalAuthenticate) exigirVerificado(await complemento.internalAuthenticate(peticion));
  else if (complemento.authenticate) exigirVerificado(await complemento.authenticate(peticion));
  else throw new Error('No se encontró un método de verificación biométrica compatible en este dispositivo.');
  return true;
}

/** Fails where the answer is a no, which plugins say in many ways. Most say nothing when the person has passed. */
function exigirVerificado(respuesta: unknown): void {
  if (respuesta === false) throw new Error('Autenticación biométrica rechazada.');
  if (typeof respuesta !== 'object' || respuesta === null) return;
  const { verified, isAuthenticated, authenticated, success, error, message } = respuesta as Record<string, unknown>;
  if (error || [verified, isAuthenticated, authenticated, success].includes(false))
    throw new Error(String(message || error || 'Autenticación biométrica no verificada.'));
}

/** Whether the device can tell its owner, by biometry or by its own lock, and in the phone app the check itself. */
export const sondaBiometrica = {
  isNative: enTelefono,
  getNativePlugin: biometria,
  checkAvailability: () => (enTelefono() ? consultarTelefono() : consultarNavegador()),
  promptNativeAuth,
};
