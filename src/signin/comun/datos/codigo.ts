import { mensajeDe } from '../../../runtime/controles';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { esteEquipo } from '../este-equipo';
import type { Pedir } from '../pedir';
import { leerAcceso, type RespuestaAcceso } from '../respuesta';

/** The account that a code is for. */
export interface DuenoDelCodigo {
  identifier: string;
  loginType: string;
  preAuthToken?: string;
}

export interface CodigoEnviado extends DuenoDelCodigo {
  message?: string;
  /** The account's name on the server, where it tells it. */
  nombreEnServidor?: string;
}

/** Checks a code. Gives the answer that lets the person in, or fails with the reason. */
export function comprobarCodigo(pedir: Pedir, dueno: DuenoDelCodigo, otp: string): Promise<RespuestaAcceso> {
  const { identifier, loginType, preAuthToken } = dueno;
  return pedir('/api/login/unified/verify-otp', {
    cuerpo: { identifier, otp, loginType, ...esteEquipo(), preAuthToken: preAuthToken || undefined },
    leer: leerAcceso,
    siSeNiega: 'Código incorrecto o expirado.',
  });
}

export interface TextosDelEnvio {
  /** The text when the server refuses without a reason. */
  siSeNiega: string;
  /** The text before the reason when the request fails on its way. */
  siFalla: string;
}

/** Has a code e-mailed to whoever can't confirm with a key. Gives who to check it for, and where it went. */
export async function mandarCodigo(
  pedir: Pedir,
  { identifier, loginType, preAuthToken }: DuenoDelCodigo,
  { siSeNiega, siFalla }: TextosDelEnvio,
): Promise<CodigoEnviado> {
  const datos = await pedir('/api/login/unified/request-device-otp', {
    cuerpo: { identifier, loginType, preAuthToken: preAuthToken || undefined },
    leer: leerAcceso,
    siSeNiega,
  }).catch((error) => {
    throw error instanceof PeticionRechazada ? error : new Error(siFalla + mensajeDe(error));
  });
  return {
    identifier,
    loginType,
    preAuthToken: datos.preAuthToken || preAuthToken,
    message: datos.message,
    nombreEnServidor: datos.identifier,
  };
}
