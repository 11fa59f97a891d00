import {
  type PublicKeyCredentialCreationOptionsJSON,
  type PublicKeyCredentialRequestOptionsJSON,
  startAuthentication,
  startRegistration,
} from '@simplewebauthn/browser';
import { crearSinKit, firmarSinKit } from './sin-kit';

/** Pages that need the passkey kit say `sinKit` where it did not load; the others ask the browser itself. */
function exigirNavegador(sinKit?: string): void {
  if (sinKit) throw new Error(sinKit);
  if (!window.PublicKeyCredential) throw new Error('Este dispositivo no soporta la creación de llaves de acceso.');
}

/** The device makes a key for this account, with its owner's finger, face or PIN. */
export async function crearLlave(opciones: PublicKeyCredentialCreationOptionsJSON, sinKit?: string) {
  if (startRegistration) return startRegistration({ optionsJSON: opciones });
  exigirNavegador(sinKit);
  return crearSinKit(opciones);
}

/** The device signs with one of the account's keys. */
export async function firmarConLlave(opciones: PublicKeyCredentialRequestOptionsJSON, sinKit?: string) {
  if (startAuthentication) return startAuthentication({ optionsJSON: opciones });
  exigirNavegador(sinKit);
  return firmarSinKit(opciones);
}
