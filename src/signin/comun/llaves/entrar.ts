import { entregarFirma, pedirFirma } from '../datos/llaves';
import type { Pedir } from '../pedir';
import type { RespuestaAcceso } from '../respuesta';
import { firmarConLlave } from './ceremonia';
import { anotarVinculo } from './vinculo';

export interface DuenoDeLaLlave {
  /** The server's own id of the person, where an answer has told it. */
  identifier: string;
  loginType: string;
  preAuthToken?: string;
}

/** Texts and rules of a page for signing in with a key. */
export interface PaginaConLlave {
  /** The text where the passkey kit did not load. */
  sinKit: string;
  /** Texts when the server refuses without a reason: to begin, and the signature. */
  sinOpciones?: string;
  rechazada: string;
  /** Whether the browser remembers with which keys the device may answer. */
  seRecuerda: boolean;
}

/** Confirms who is signing in with a key of the account. Gives the server's answer, or fails with the reason. */
export async function entrarConLlave(
  pedir: Pedir,
  { identifier, loginType, preAuthToken }: DuenoDeLaLlave,
  { sinKit, sinOpciones, rechazada, seRecuerda }: PaginaConLlave,
  alPedirDedo: () => void = () => {},
): Promise<RespuestaAcceso> {
  const options = await pedirFirma(pedir, { identifier, loginType }, sinOpciones);
  if (!options) throw new Error(sinOpciones);
  if (seRecuerda && options.allowCredentials) anotarVinculo({ permitidas: options.allowCredentials });
  alPedirDedo();
  const response = await firmarConLlave(options, sinKit);
  const firmada = { identifier, response, loginType, preAuthToken: preAuthToken || undefined };
  return entregarFirma(pedir, firmada, rechazada);
}
