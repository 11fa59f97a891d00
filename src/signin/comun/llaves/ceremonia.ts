import {
  type PublicKeyCredentialCreationOptionsJSON,
  type PublicKeyCredentialRequestOptionsJSON,
  startAuthentication,
  startRegistration,
} from '@simplewebauthn/browser';
import { crearSinKit, firmarSinKit } from './sin-kit';

/** Fails where no key can be used. Pages that need the passkey kit give `sinKit`, the text for when it did not load. */
function exigirNavegador(sinKit?: string): void {
  if (!window.PublicKeyCredential) throw new Error('Este dispositivo no soporta la creación de llaves de acceso.');
  if (sinKit && !startRegistration) throw new Error(sinKit);
}

/** Names of the errors that callers tell apart. */
const CONOCIDOS = ['NotAllowedError', 'InvalidStateError'];

/** Fails with a Spanish text, as kit and browser speak English. Most phones that refuse have no screen lock. */
function explicar(error: unknown): never {
  if (error instanceof Error && CONOCIDOS.includes(error.name)) throw error;
  const texto =
    'Tu dispositivo no pudo usar la llave. Activa su bloqueo de pantalla (PIN, huella o rostro) e inténtalo de nuevo.';
  throw new Error(texto, { cause: error });
}

/** Has the device make a key for this account, with its owner's finger, face or PIN. */
export async function crearLlave(opciones: PublicKeyCredentialCreationOptionsJSON, sinKit?: string) {
  exigirNavegador(sinKit);
  return (startRegistration ? startRegistration({ optionsJSON: opciones }) : crearSinKit(opciones)).catch(explicar);
}

/** Has the device sign with one of the account's keys. */
export async function firmarConLlave(opciones: PublicKeyCredentialRequestOptionsJSON, sinKit?: string) {
  exigirNavegador(sinKit);
  return (startAuthentication ? startAuthentication({ optionsJSON: opciones }) : firmarSinKit(opciones)).catch(
    explicar,
  );
}
