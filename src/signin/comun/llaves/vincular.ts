import { mensajeDe } from '../../../runtime/controles';
import { comoBearer } from '../../../runtime/peticiones/cabeceras';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { entregarLlave, pedirAlta, registrarNativo } from '../datos/llaves';
import type { Pedir } from '../pedir';
import { crearLlave } from './ceremonia';
import { anotarVinculo, comoPermitida } from './vinculo';

export type Desenlace =
  /** The phone is linked: its app answers for its owner. */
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
  /** The server's words, or the device's, where there are any. */
  mensaje: string;
  /** True where the server said no. */
  rechazada?: boolean;
}

export interface Vinculacion {
  /** The address where a browser's key is registered, if it isn't the common one. */
  registro?: string;
  /** The phone's name for the server. */
  nombre?: string;
  /** The token of the session that the key will belong to. */
  token?: string;
  sessionId?: string;
  /** The reason that the phone app gives when it asks for the finger. */
  motivo: string;
  /** The text where the passkey kit did not load. Without it the browser is asked directly. */
  sinKit?: string;
  /** Texts when the server refuses without a reason: to begin, and the new key. */
  sinOpciones?: string;
  rechazada?: string;
  /** Whether the browser remembers the key. */
  seRecuerda: boolean;
}

const sistema = () => (/iPhone|iPad|iPod/i.test(navigator.userAgent) ? 'iOS' : 'Android');

const fin = (desenlace: Desenlace, mensaje = ''): Resultado => ({ desenlace, mensaje });

/** Links the device to the account by a key, or by the phone app's check. Never fails: the result says how it went. */
export async function vincularLlave(pedir: Pedir, vinculacion: Vinculacion): Promise<Resultado> {
  const cabeceras = vinculacion.token ? { Authorization: comoBearer(vinculacion.token) } : undefined;
  const pedirPaso: Pedir = (ruta, pedido) => pedir(ruta, { metodo: 'POST', ...pedido, cabeceras });
  try {
    return await (window.TesmorBiometrics?.isNative()
      ? vincularTelefono(pedirPaso, vinculacion)
      : vincularNavegador(pedirPaso, vinculacion));
  } catch (error) {
    console.warn('[WebAuthn] Detalle de registro biométrico:', error);
    return clasificar(error, vinculacion.seRecuerda);
  }
}

async function vincularTelefono(pedir: Pedir, vinculacion: Vinculacion) {
  const { motivo, nombre = 'Teléfono Móvil Oficial', sessionId, seRecuerda } = vinculacion;
  await window.TesmorBiometrics?.promptNativeAuth(motivo);
  const telefono = { nombre, os: sistema(), sessionId: sessionId ?? null };
  const id = await registrarNativo(pedir, telefono, 'Error al vincular el dispositivo.');
  if (seRecuerda) anotarVinculo({ id: id || 'native_device' });
  return fin('telefono');
}

async function vincularNavegador(pedir: Pedir, vinculacion: Vinculacion) {
  const { registro, sinKit, sinOpciones, rechazada, seRecuerda } = vinculacion;
  const options = await pedirAlta(pedir, sinOpciones, registro);
  if (!options) throw new Error(sinOpciones);
  const response = await crearLlave(options, sinKit);
  await entregarLlave(pedir, response, rechazada, registro);
  if (seRecuerda && response.id) anotarVinculo({ id: response.id, permitidas: [comoPermitida(response.id)] });
  return fin('llave');
}

function clasificar(error: unknown, seRecuerda: boolean): Resultado {
  const nombre = error instanceof Error ? error.name : '';
  const mensaje = mensajeDe(error);
  const rechazada = error instanceof PeticionRechazada;
  if (rechazada && error.respuesta.cooldown) return fin('espera', mensaje);
  if (nombre === 'NotAllowedError') return fin('cancelada', mensaje);
  if (nombre !== 'InvalidStateError' && !mensaje.includes('previously registered'))
    return { ...fin('fallo', mensaje), ...(rechazada && { rechazada }) };
  if (seRecuerda) anotarVinculo();
  return fin('repetida', mensaje);
}
