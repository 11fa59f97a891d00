import { comoCurp } from '../../../runtime/formato/curp';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import type { Pedir } from '../pedir';
import type { PaginaConRecuperacion } from '../recuperacion/recuperacion';

export interface ClaveNueva {
  pin: string;
  nueva: string;
  /** Empty on pages that don't ask for it. */
  confirmacion: string;
}

/** The account whose password is forgotten, as the server finds it. */
export interface CuentaOlvidada {
  identifier: string;
  loginType: string;
  tenantId: string;
  email?: string;
}

const preguntar = (pedir: Pedir, paso: string, cuerpo: object, siSeNiega: string, sinRespuesta?: string) =>
  pedir(`/api/auth/recover/${paso}`, { cuerpo, siSeNiega }).catch((error) => {
    throw sinRespuesta && !(error instanceof PeticionRechazada) ? new Error(sinRespuesta) : error;
  });

/** Has a code sent to the account's address. Gives what the person should read. */
export const solicitarCodigo = async (
  pedir: Pedir,
  { respuestas, sinRespuesta }: PaginaConRecuperacion,
  cuenta: CuentaOlvidada,
) => (await preguntar(pedir, 'solicitar', cuenta, respuestas.noEnviado, sinRespuesta?.alEnviar)) || respuestas.enviado;

/** Puts the new password in place of the forgotten one. Gives the server's words, if any. */
export const cambiarClave = (
  pedir: Pedir,
  { respuestas, sinRespuesta, confirmacion: conRepetida }: PaginaConRecuperacion,
  cuenta: CuentaOlvidada,
  { pin, nueva, confirmacion }: ClaveNueva,
) => {
  const clave = { pin, newPassword: comoCurp(nueva), ...(conRepetida && { confirmPassword: comoCurp(confirmacion) }) };
  return preguntar(pedir, 'verificar', { ...cuenta, ...clave }, respuestas.noCambiada, sinRespuesta?.alCambiar);
};
