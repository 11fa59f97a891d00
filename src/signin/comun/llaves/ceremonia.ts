import {
  type PublicKeyCredentialCreationOptionsJSON,
  type PublicKeyCredentialRequestOptionsJSON,
  startAuthentication,
  startRegistration,
} from '@simplewebauthn/browser';
import { crearSinKit, firmarSinKit } from './sin-kit';

/** Pages that need the passkey kit say `sinKit` where it did not load; the others ask the browser itself. */
function exigirNavegador(sinKit?: string): void {
  if (!window.PublicKeyCredential) throw new Error('Este dispositivo no soporta la creación de llaves de acceso.');
  if (sinKit && !startRegistration) throw new Error(sinKit);
}

/** Callers tell these apart by their names. */
const CONOCIDOS = ['NotAllowedError', 'InvalidStateError'];

/** Kit and browser explain themselves in English. Most phones that refuse have no screen lock. */
function explicar(error: unknown): never {
  if (error instanceof Error && CONOCIDOS.includes(error.name)) throw error;
  const texto =
    'Tu dispositivo no pudo usar la llave. Activa su bloqueo de pantalla (PIN, huella o rostro) e inténtalo de nuevo.';
  throw new Error(texto, { cause: error });
}

/** The device makes a key for this account, with its owner's finger, face or PIN. */
export async function crearLlave(opciones: PublicKeyCredentialCreationOptionsJSON, sinKit?: string) {
  exigirNavegador(sinKit);
  return (startRegistration ? startRegistration({ optionsJSON: opciones }) : crearSinKit(opciones)).catch(explicar);
}

/** The device signs with one of the account's keys. */
export async function firmarConLlave(opciones: PublicKeyCredentialRequestOptionsJSON, sinKit?: string) {
  exigirNavegador(sinKit);
  return (startAuthentication ? startAuthentication({ optionsJSON: opciones }) : firmarSinKit(opciones)).catch(
    explicar,
  );
}
