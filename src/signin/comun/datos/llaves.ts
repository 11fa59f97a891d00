// Asks the server about an account's keys. Browsers make and use them; the phone's app answers for its owner.
import type { AuthenticationResponseJSON, RegistrationResponseJSON } from '@simplewebauthn/browser';
import { texto } from '../../../runtime/registro';
import { esteEquipo } from '../este-equipo';
import { leerAlta, leerFirma } from '../llaves/opciones';
import type { Pedir } from '../pedir';
import { leerAcceso } from '../respuesta';

const LLAVES = '/api/auth/webauthn';

/** The address where a browser's key is registered. */
const REGISTRO = `${LLAVES}/registro`;

interface Dueno {
  identifier: string;
  loginType: string;
}

/** Asks what the browser should sign. */
export const pedirFirma = (pedir: Pedir, dueno: Dueno, siSeNiega?: string) =>
  pedir(`${LLAVES}/login/opciones`, { cuerpo: dueno, leer: leerFirma, siSeNiega });

export const entregarFirma = (
  pedir: Pedir,
  firmada: Dueno & { response: AuthenticationResponseJSON; preAuthToken?: string },
  siSeNiega: string,
) => pedir(`${LLAVES}/login/verificar`, { cuerpo: { ...firmada, ...esteEquipo() }, leer: leerAcceso, siSeNiega });

/** Asks what the browser should make a key with. */
export const pedirAlta = (pedir: Pedir, siSeNiega?: string, registro = REGISTRO) =>
  pedir(`${registro}/opciones`, { leer: leerAlta, siSeNiega });

export const entregarLlave = (
  pedir: Pedir,
  response: RegistrationResponseJSON,
  siSeNiega?: string,
  registro = REGISTRO,
) => pedir(`${registro}/verificar`, { cuerpo: { response }, siSeNiega });

/** Lets the phone's app answer for its owner from now on. Gives the id of the link, if there is one. */
export const registrarNativo = (pedir: Pedir, telefono: object, siSeNiega?: string) =>
  pedir(`${REGISTRO}/nativo`, { cuerpo: telefono, leer: (respuesta) => texto(respuesta, 'credentialId'), siSeNiega });
