// Does the passkey kit's work on pages that go on without it: the browser's own calls take and give bytes.
import type {
  AuthenticationResponseJSON,
  PublicKeyCredentialCreationOptionsJSON,
  PublicKeyCredentialRequestOptionsJSON,
  RegistrationResponseJSON,
} from '@simplewebauthn/browser';
import { base64URLToBuffer, bufferToBase64URL } from './base64url';

type Respuesta = AuthenticatorAttestationResponse & AuthenticatorAssertionResponse;

const conOctetos = (llaves: readonly { id: string }[] = []) =>
  llaves.map(({ id }) => ({ id: base64URLToBuffer(id), type: 'public-key' as const }));

function resumir(credencial: Credential | null) {
  if (!credencial) throw new Error('El dispositivo no entregó la llave.');
  const { id, rawId, type, response } = credencial as PublicKeyCredential;
  return {
    base: { id, rawId: bufferToBase64URL(rawId), type, clientExtensionResults: {} },
    response: response as Respuesta,
  };
}

export async function crearSinKit(opciones: PublicKeyCredentialCreationOptionsJSON) {
  const publicKey = {
    ...opciones,
    challenge: base64URLToBuffer(opciones.challenge),
    user: { ...opciones.user, id: base64URLToBuffer(opciones.user.id) },
    excludeCredentials: conOctetos(opciones.excludeCredentials),
  } as PublicKeyCredentialCreationOptions;
  const { base, response } = resumir(await navigator.credentials.create({ publicKey }));
  return {
    ...base,
    response: {
      clientDataJSON: bufferToBase64URL(response.clientDataJSON),
      attestationObject: bufferToBase64URL(response.attestationObject),
    },
  } as RegistrationResponseJSON;
}

export async function firmarSinKit(opciones: PublicKeyCredentialRequestOptionsJSON) {
  const publicKey = {
    ...opciones,
    challenge: base64URLToBuffer(opciones.challenge),
    allowCredentials: conOctetos(opciones.allowCredentials),
  } as PublicKeyCredentialRequestOptions;
  const { base, response } = resumir(await navigator.credentials.get({ publicKey }));
  return {
    ...base,
    response: {
      clientDataJSON: bufferToBase64URL(response.clientDataJSON),
      authenticatorData: bufferToBase64URL(response.authenticatorData),
      signature: bufferToBase64URL(response.signature),
      userHandle: response.userHandle && bufferToBase64URL(response.userHandle),
    },
  } as AuthenticationResponseJSON;
}
