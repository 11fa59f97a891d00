import type { PublicKeyCredentialCreationOptionsJSON } from '@simplewebauthn/browser';
import { mensajeDe } from '../../../runtime/controles';
import type { Respuesta } from '../../../runtime/tipos/respuesta';
import type { Pedir } from '../pedir';
import { crearLlave } from './ceremonia';
import { anotarVinculo, comoPermitida } from './vinculo';

export type Desenlace =
  /** The phone app answers for its owner; the server knows the phone. */
  | 'telefono'
  | 'llave'
  /** The server takes no further device for now. */
  | 'espera'
  /** The device already had a key of this account. */
  | 'repetida'
  | 'cancelada'
  | 'fallo';

export interface Resultado {
  desenlace: Desenlace;
  /** The server's or the device's own words, where there are any. */
  mensaje: string;
  /** It was the server that said no. */
  rechazada?: boolean;
}

export interface Vinculacion {
  /** Where a browser's key is registered, when the account's common list has another address. */
  registro?: string;
  /** How the phone app names the phone to the server. */
  nombre?: string;
  /** Token of the session that the key will belong to. */
  token?: string;
  sessionId?: string;
  /** Why the phone app asks for the finger. */
  motivo: string;
  /** Said where the passkey kit did not load. Without it the browser is asked directly. */
  sinKit?: string;
  /** Said when the server refuses without a reason: to begin, and what the device made. */
  sinOpciones?: string;
  rechazada?: string;
  /** This page's browser remembers the key. */
  seRecuerda: boolean;
}

interface Campos {
  options: PublicKeyCredentialCreationOptionsJSON;
  cooldown: boolean;
  credentialId: string;
}

const REGISTRO = '/api/auth/webauthn/registro';

type PedirPaso = (ruta: string, cuerpo?: object) => Promise<Respuesta<unknown, Campos>>;

class Rechazada extends Error {}

const sistema = () => (/iPhone|iPad|iPod/i.test(navigator.userAgent) ? 'iOS' : 'Android');

const fin = (desenlace: Desenlace, mensaje = ''): Resultado => ({ desenlace, mensaje });

/** Links the device to the account by a key, or by the phone app's own check. Never fails: the result says how it went. */
export async function vincularLlave(pedir: Pedir, vinculacion: Vinculacion): Promise<Resultado> {
  const cabeceras = vinculacion.token ? { Authorization: `Bearer ${vinculacion.token}` } : undefined;
  const pedirPaso: PedirPaso = async (ruta, cuerpo) => (await pedir<Campos>(ruta, cuerpo, cabeceras)).datos;
  try {
    return await (window.TesmorBiometrics?.isNative()
      ? vincularTelefono(pedirPaso, vinculacion)
      : vincularNavegador(pedirPaso, vinculacion));
  } catch (error) {
    console.warn('[WebAuthn] Detalle de registro biométrico:', error);
    return clasificar(error, vinculacion.seRecuerda);
  }
}

async function vincularTelefono(pedir: PedirPaso, vinculacion: Vinculacion) {
  const { motivo, nombre = 'Teléfono Móvil Oficial', sessionId, seRecuerda } = vinculacion;
  await window.TesmorBiometrics?.promptNativeAuth(motivo);
  const datos = await pedir(`${REGISTRO}/nativo`, { nombre, os: sistema(), sessionId: sessionId ?? null });
  if (!datos.success) throw new Rechazada(datos.message || 'Error al vincular el dispositivo.');
  if (seRecuerda) anotarVinculo({ id: datos.credentialId || 'native_device' });
  return fin('telefono');
}

async function vincularNavegador(pedir: PedirPaso, vinculacion: Vinculacion) {
  const { registro = REGISTRO, sinKit, sinOpciones, rechazada, seRecuerda } = vinculacion;
  const { success, cooldown, message, options } = await pedir(`${registro}/opciones`);
  if (!success && cooldown) return fin('espera', message);
  if (!success || !options) throw new Rechazada(message || sinOpciones);
  const response = await crearLlave(options, sinKit);
  const datos = await pedir(`${registro}/verificar`, { response });
  if (!datos.success) throw new Rechazada(datos.message || rechazada);
  if (seRecuerda && response.id) anotarVinculo({ id: response.id, permitidas: [comoPermitida(response.id)] });
  return fin('llave');
}

function clasificar(error: unknown, seRecuerda: boolean): Resultado {
  const nombre = error instanceof Error ? error.name : '';
  const mensaje = mensajeDe(error);
  if (nombre === 'NotAllowedError') return fin('cancelada', mensaje);
  if (nombre !== 'InvalidStateError' && !mensaje.includes('previously registered'))
    return { ...fin('fallo', mensaje), ...(error instanceof Rechazada && { rechazada: true }) };
  if (seRecuerda) anotarVinculo();
  return fin('repetida', mensaje);
}
