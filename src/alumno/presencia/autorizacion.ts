import { biometria } from '../../runtime/plataforma/telefono';

type Autorizacion = { authorized: true; timestamp: number } | { authorized: false; reason: string };

const NADIE = 'El módulo biométrico nativo no está disponible en este dispositivo.';

/** Asks the phone directly, on pages without `TesmorBiometrics`. */
async function preguntarAlTelefono(motivo?: string): Promise<boolean> {
  const complemento = biometria();
  if (!complemento?.authenticate) throw new Error(NADIE);
  const reason = motivo || 'Verifica tu identidad con tu huella, Face ID o PIN';
  const respuesta = await complemento.authenticate({
    reason,
    cancelTitle: 'Cancelar',
    allowDeviceCredential: true,
    iosFallbackTitle: 'Ingresar PIN',
    androidTitle: 'Verificación de seguridad TESMOR',
    androidSubtitle: reason,
  });
  return respuesta !== false && (respuesta as { success?: boolean } | undefined)?.success !== false;
}

/** Verifies that the student holds the phone. Never fails. */
export async function requestBiometricAuthorization(motivo?: string): Promise<Autorizacion> {
  try {
    const sonda = window.TesmorBiometrics;
    const pasa = sonda ? await sonda.promptNativeAuth(motivo) : await preguntarAlTelefono(motivo);
    if (!pasa) return { authorized: false, reason: 'BIOMETRIC_FAILED' };
    window.TesmorBridge?.haptic('success');
    return { authorized: true, timestamp: Date.now() };
  } catch (error) {
    console.warn('[StudentAttendance] El teléfono no reconoció a su dueño:', error);
    return { authorized: false, reason: (error instanceof Error && error.message) || 'BIOMETRIC_ERROR' };
  }
}
