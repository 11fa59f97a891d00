import type { PublicKeyCredentialCreationOptionsJSON } from '@simplewebauthn/browser';
import type { Respuesta } from '../../../runtime/tipos/respuesta';
import { mensajeDe } from '../controles';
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
}

export interface Vinculacion {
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

type PedirPaso = (paso: string, cuerpo?: object) => Promise<Respuesta<unknown, Campos>>;

const sistema = () => (/iPhone|iPad|iPod/i.test(navigator.userAgent) ? 'iOS' : 'Android');

const fin = (desenlace: Desenlace, mensaje = ''): Resultado => ({ desenlace, mensaje });

/** Links the device to the account by a key, or by the phone app's own check. Never fails: the result says how it went. */
export async function vincularLlave(pedir: Pedir, vinculacion: Vinculacion): Promise<Resultado> {
  const cabeceras = vinculacion.token ? { Authorization: `Bearer ${vinculacion.token}` } : undefined;
  const pedirPaso: PedirPaso = async (paso, cuerpo) =>
    (await pedir<Campos>(`/api/auth/webauthn/registro/${paso}`, cuerpo, cabeceras)).datos;
  try {
    return await (window.TesmorBiometrics?.isNative()
      ? vincularTelefono(pedirPaso, vinculacion)
      : vincularNavegador(pedirPaso, vinculacion));
  } catch (error) {
    console.warn('[WebAuthn] Detalle de registro biométrico:', error);
    return clasificar(error, vinculacion.seRecuerda);
  }
}

async function vincularTelefono(pedir: PedirPaso, { motivo, sessionId, seRecuerda }: Vinculacion) {
  await window.TesmorBiometrics?.promptNativeAuth(motivo);
  const telefono = { nombre: 'Teléfono Móvil Oficial', os: sistema(), sessionId: sessionId ?? null };
  const datos = await pedir('nativo', telefono);
  if (!datos.success) throw new Error(datos.message || 'Error al vincular el dispositivo.');
  if (seRecuerda) anotarVinculo({ id: datos.credentialId || 'native_device' });
  return fin('telefono');
}

async function vincularNavegador(pedir: PedirPaso, { sinKit, sinOpciones, rechazada, seRecuerda }: Vinculacion) {
  const { success, cooldown, message, options } = await pedir('opciones');
  if (!success && cooldown) return fin('espera', message);
  if (!success || !options) throw new Error(message || sinOpciones);
  const response = await crearLlave(options, sinKit);
  const datos = await pedir('verificar', { response });
  if (!datos.success) throw new Error(datos.message || rechazada);
  if (seRecuerda && response.id) anotarVinculo({ id: response.id, permitidas: [comoPermitida(response.id)] });
  return fin('llave');
}

function clasificar(error: unknown, seRecuerda: boolean): Resultado {
  const nombre = error instanceof Error ? error.name : '';
  const mensaje = mensajeDe(error);
  if (nombre === 'NotAllowedError') return fin('cancelada', mensaje);
  if (nombre !== 'InvalidStateError' && !mensaje.includes('previously registered')) return fin('fallo', mensaje);
  if (seRecuerda) anotarVinculo();
  return fin('repetida', mensaje);
}
