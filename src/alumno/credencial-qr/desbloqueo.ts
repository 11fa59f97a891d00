import type { PublicKeyCredentialRequestOptionsJSON } from '@simplewebauthn/browser';
import { abrirDialogo, esperarDialogoAbierto } from '../../runtime/avisos/dialogo';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { biometria } from '../../runtime/plataforma/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { bufferToBase64URL } from '../../signin/comun/llaves/base64url';
import { firmarConLlave } from '../../signin/comun/llaves/ceremonia';
import { anotarVinculo, hayVinculo } from '../../signin/comun/llaves/vinculo';
import { pedirReto } from '../comun/datos/llaves';
import { explicarTelefonoAjeno } from '../comun/telefono-ajeno';
import { preguntarPorElTelefono, sirveSinRed } from '../comun/telefono-propio';
import { abrirCredencial, aLaVista, bloquearCredencial } from './candado';
import { exigirVinculo, ofrecerVinculo } from './vinculo';

/** Outcome of asking who holds the device. */
type Desenlace = 'es su dueño' | 'no se sabe' | 'falta la llave' | 'falta el bloqueo';

/** Tells whether the phone has no screen lock at all, and so can't know its owner. */
async function estaSinBloqueo(): Promise<boolean> {
  const sensor = await biometria()
    ?.checkBiometry?.()
    .catch(() => undefined);
  return sensor?.deviceIsSecure === false && !sensor.isAvailable;
}

async function preguntarAlTelefono(): Promise<Desenlace> {
  try {
    await window.TesmorBiometrics?.promptNativeAuth('Desbloquea con Face ID, huella o PIN para generar tu código QR');
    anotarVinculo();
    return 'es su dueño';
  } catch (error) {
    console.warn('[Credencial] El teléfono no reconoció a su dueño:', error);
    return (await estaSinBloqueo()) ? 'falta el bloqueo' : 'no se sabe';
  }
}

const esCancelacion = (error: unknown) => error instanceof Error && error.name === 'NotAllowedError';

/** Asks for a key that the school knows. Gives nothing where that fails: a key that the device remembers may do. */
async function firmarConLaEscuela(): Promise<Desenlace | undefined> {
  if (!navigator.onLine) return undefined;
  try {
    const reto = await pedirReto();
    const permitidas = reto?.allowCredentials;
    if (!reto || !permitidas?.length) return undefined;
    anotarVinculo({ permitidas });
    const { id } = await firmarConLlave(reto);
    anotarVinculo({ id });
    return 'es su dueño';
  } catch (error) {
    if (error instanceof PeticionRechazada) return error.estado === 404 ? 'falta la llave' : undefined;
    console.warn('[Credencial] La llave no respondió:', error);
    return esCancelacion(error) ? 'no se sabe' : undefined;
  }
}

type LlavesPermitidas = NonNullable<PublicKeyCredentialRequestOptionsJSON['allowCredentials']>;

function leerLlaves(texto: string): LlavesPermitidas {
  try {
    const llaves: unknown = JSON.parse(texto || '[]');
    return Array.isArray(llaves) ? llaves : [];
  } catch {
    return [];
  }
}

/** Asks for a key that the device remembers, without the school. */
async function firmarSinRed(llaves: LlavesPermitidas): Promise<Desenlace> {
  if (!llaves.length) return 'falta la llave';
  try {
    await firmarConLlave({
      challenge: bufferToBase64URL(crypto.getRandomValues(new Uint8Array(32)).buffer),
      rpId: location.hostname,
      timeout: 60_000,
      userVerification: 'preferred',
      allowCredentials: llaves,
    });
    return 'es su dueño';
  } catch (error) {
    console.warn('[Credencial] La llave no respondió sin conexión:', error);
    return 'no se sabe';
  }
}

const enLaApp = () => window.TesmorBiometrics?.isNative() ?? false;
const llavesRecordadas = () => leerLlaves(leerLocal(CLAVE.llavesPermitidas));

async function preguntar(contestaLaEscuela: boolean): Promise<Desenlace> {
  if (enLaApp()) return preguntarAlTelefono();
  const recordadas = llavesRecordadas();
  return (contestaLaEscuela ? await firmarConLaEscuela() : undefined) ?? firmarSinRed(recordadas);
}

/** Tells whether only the school can say whose phone this is: the browser remembers no key. */
const necesitaALaEscuela = () => navigator.onLine && !enLaApp() && !llavesRecordadas().length;

const explicarSilencio = () =>
  abrirDialogo({
    icono: 'info',
    titulo: 'La escuela no contesta',
    texto: 'No pudimos comprobar tu llave. Revisa tu conexión e inténtalo de nuevo en unos instantes.',
  });

const pedirBloqueo = () =>
  abrirDialogo({
    icono: 'warning',
    titulo: 'Tu teléfono no tiene bloqueo de pantalla',
    texto:
      'Para abrir tu credencial, el teléfono debe comprobar que eres tú. Ponle un PIN, tu huella o tu rostro en sus ajustes de seguridad, e inténtalo de nuevo.',
    confirmar: 'Entendido',
  });

async function pedirDesbloqueo(): Promise<void> {
  const estado = await preguntarPorElTelefono();
  await esperarDialogoAbierto(); // meanwhile the student may have begun something else, such as a new photo
  if (!(estado?.authorized ?? sirveSinRed())) {
    bloquearCredencial();
    // Another phone holds the right to check in; the student can take it over here.
    if (estado) window.TesmorDeviceAttendanceGuard?.showTransferModal(estado, desbloquear);
    else void explicarTelefonoAjeno();
    return;
  }
  if (!estado && necesitaALaEscuela()) {
    bloquearCredencial();
    void explicarSilencio();
    return;
  }
  const desenlace = await preguntar(estado !== undefined);
  if (desenlace === 'es su dueño' && (await aLaVista())) {
    abrirCredencial();
    if (!hayVinculo()) ofrecerVinculo();
    return;
  }
  bloquearCredencial();
  if (desenlace === 'falta la llave') await exigirVinculo();
  else if (desenlace === 'falta el bloqueo') void pedirBloqueo();
  // A student with a new phone has the key on the former one.
  else if (desenlace === 'no se sabe' && estado && !enLaApp() && !leerLocal(CLAVE.idLlave)) ofrecerVinculo();
}

let enCurso: Promise<void> | undefined;

/** Opens the credential after the phone's holder has been verified. Several calls share one question. */
export function desbloquear(): Promise<void> {
  enCurso ??= pedirDesbloqueo().finally(() => {
    enCurso = undefined;
  });
  return enCurso;
}
