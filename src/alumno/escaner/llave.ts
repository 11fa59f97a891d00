import { mensajeDe } from '../../runtime/controles';
import { mostrar } from '../../runtime/elementos';
import { PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { pedir } from '../../runtime/peticiones/pedir';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { firmarConLlave } from '../../signin/comun/llaves/ceremonia';
import { vincularLlave } from '../../signin/comun/llaves/vincular';
import { anotarVinculo, comoPermitida, hayVinculo } from '../../signin/comun/llaves/vinculo';
import { ALTA_PARA_ASISTENCIAS, comprobarFirma, pedirReto, tieneLlave } from '../comun/datos/llaves';
import { mostrarResultado } from './resultado';

export interface Confirmacion {
  success: boolean;
  credentialId?: string;
  message?: string;
}

const BOTON = 'btn-vincular-biometria';

const SI_ESTRENA = '¿Estrenas teléfono? Regresa y pulsa "Vincular Face ID, huella o PIN".';

let webauthnRegistrado = false;
let ultimaCredencialId = '';

const enLaApp = () => window.TesmorBiometrics?.isNative() ?? false;

/** Tells whether the phone is linked: then each check-in has to be confirmed. */
export const estaVinculado = () => webauthnRegistrado || hayVinculo();

/** Tells whether a confirmation is possible now. Browsers need the server for it, the phone app doesn't. */
export const puedeConfirmar = () => enLaApp() || navigator.onLine;

/** Asks the school whether the student has a key. */
export async function verificarEstadoWebAuthn(): Promise<void> {
  try {
    if (!navigator.onLine) throw new Error('sin conexión');
    webauthnRegistrado = await tieneLlave();
    guardarLocal(CLAVE.llaveRegistrada, String(webauthnRegistrado));
  } catch (error) {
    if (error instanceof PeticionRechazada) return;
    console.warn('[Escáner] La llave se toma como el teléfono la recuerda:', error);
    webauthnRegistrado = hayVinculo();
  }
}

export const mostrarBotonVincular = (): void =>
  mostrar(!webauthnRegistrado && (Boolean(window.PublicKeyCredential) || enLaApp()), BOTON);

const LISTO: Partial<Record<string, string>> = {
  telefono: 'Dispositivo vinculado exitosamente. Ahora tu Face ID, huella o PIN se solicitará al marcar asistencia.',
  llave: 'Dispositivo vinculado exitosamente. Ahora tu huella o Face ID se solicitará al marcar asistencia.',
  repetida: 'Este dispositivo ya estaba vinculado. Confirma con tu huella o Face ID al marcar asistencia.',
};

/** Links this phone to the student. */
export async function registrarWebAuthn(): Promise<void> {
  mostrarResultado('proceso', 'Iniciando vinculación (Face ID, huella o PIN)...');
  const { desenlace, mensaje, rechazada } = await vincularLlave(pedir, {
    registro: ALTA_PARA_ASISTENCIAS,
    nombre: 'Dispositivo Escáner Asistencia',
    motivo: 'Confirma tu Face ID, huella o PIN para vincular tu dispositivo para asistencias TESMOR',
    sinOpciones: 'Error al iniciar registro.',
    rechazada: 'Error al vincular dispositivo.',
    seRecuerda: true,
  });
  const listo = LISTO[desenlace];
  if (!listo) {
    const delAparato =
      desenlace === 'cancelada'
        ? 'Verificación cancelada.'
        : 'Error al vincular. Verifica que tu dispositivo soporte biometría.';
    mostrarResultado('fallo', rechazada ? mensaje : delAparato);
    return;
  }
  webauthnRegistrado = true;
  if (desenlace === 'telefono') anotarVinculo({ permitidas: [comoPermitida(leerLocal(CLAVE.idLlave))] });
  mostrarResultado('exito', listo);
  mostrarBotonVincular();
}

async function confirmarEnLaApp(): Promise<Confirmacion> {
  try {
    await window.TesmorBiometrics?.promptNativeAuth(
      'Verifica tu Face ID, huella o PIN para confirmar tu asistencia escolar',
    );
    ultimaCredencialId = leerLocal(CLAVE.idLlave) || ultimaCredencialId || 'NATIVE_BIOMETRIC_KEY';
    return { success: true, credentialId: ultimaCredencialId };
  } catch (error) {
    console.warn('[Escáner] El teléfono no confirmó a su dueño:', error);
    return { success: false, message: 'Verificación de Face ID, huella o PIN cancelada o no reconocida.' };
  }
}

async function confirmarConLlave(): Promise<Confirmacion | undefined> {
  try {
    const opciones = await pedirReto();
    if (!opciones) return { success: false };
    const credentialId = await comprobarFirma(await firmarConLlave(opciones));
    if (credentialId) ultimaCredencialId = credentialId;
    return { success: true, credentialId };
  } catch (error) {
    if (error instanceof PeticionRechazada) return { success: false, message: error.message };
    console.warn('[Escáner] La llave no confirmó a su dueño:', error);
    if (error instanceof SinRespuesta) return undefined;
    // A student with a new phone has the key on the former one: this one can be linked too.
    mostrar(true, BOTON);
    const cancelada = error instanceof Error && error.name === 'NotAllowedError';
    const motivo = cancelada
      ? 'Verificación biométrica cancelada por el usuario.'
      : `Error en verificación biométrica: ${mensajeDe(error)}`;
    return { success: false, message: leerLocal(CLAVE.idLlave) ? motivo : `${motivo} ${SI_ESTRENA}` };
  }
}

/** Has the student confirm a check-in with finger, face or PIN. Gives nothing when the server doesn't answer. */
export const autenticarWebAuthn = async (): Promise<Confirmacion | undefined> =>
  enLaApp() ? confirmarEnLaApp() : confirmarConLlave();
