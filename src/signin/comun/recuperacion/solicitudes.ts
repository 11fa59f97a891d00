import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import type { Pedir } from '../pedir';

export interface ClaveNueva {
  pin: string;
  nueva: string;
  /** Empty on pages that don't ask for it. */
  confirmacion: string;
}

/** How one sign-in page helps people who forgot their password. */
export interface PaginaConRecuperacion {
  textos: {
    titulo: string;
    explicacion: string;
    codigo: string;
    /** Example in the field of the new password. */
    nueva: string;
    enviar: string;
    cambiar: string;
    cambiando: string;
  };
  identificador: {
    etiqueta: string;
    ejemplo: string;
    ayuda?: string;
    tipo?: 'email';
    /** Said when the field is empty. */
    falta: string;
    /** Said under any failure: what else may be wrong. */
    siFalla?: string;
  };
  /** Example in the field that repeats the password. Pages without it ask once. */
  confirmacion?: string;
  /** Said when the server gives no words of its own. */
  respuestas: { enviado: string; noEnviado: string; noCambiada: string };
  /** Said when no answer came, in place of the reason. */
  sinRespuesta?: { alEnviar: string; alCambiar: string };
  /** What is wrong with code and password, or nothing. The server has rules of its own. */
  revisar: (clave: ClaveNueva) => string | undefined;
  /** Each opening begins with the first step, in place of the one where it was left. */
  empiezaDeNuevo: boolean;
  /** What the dialog's identifier becomes when it opens, from the sign-in form's and its own. */
  proponer: (delFormulario: string, propio: string) => string;
}

/** Whose password it is, as the server finds the account. */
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
  const clave = { pin, newPassword: nueva, ...(conRepetida && { confirmPassword: confirmacion }) };
  return preguntar(pedir, 'verificar', { ...cuenta, ...clave }, respuestas.noCambiada, sinRespuesta?.alCambiar);
};
