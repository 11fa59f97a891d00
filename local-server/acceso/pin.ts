import type { Escuela, Peticion } from '../area';
import type { Cuenta } from '../modelo/tipos';
import { Rechazo } from '../respuestas';
import { ponerContrasena } from '../tienda/personas/cuentas';
import { type Codigos, ocultar } from './codigos';
import { esSuContrasena, revisarNueva } from './contrasenas';
import { correoDe } from './cuentas';
import { sesionDe } from './identidad';

export const PRIMERA_DEL_TUTOR =
  'Si nunca cambiaste tu contraseña, es la CURP del hijo/a con quien activaste la cuenta. Si no te deja entrar, pide otra en la escuela.';

/** Says what is left without an e-mail. Few guardians have one, and most still have their first password. */
const sinCorreo = ({ portal }: Cuenta): string =>
  portal === 'tutor'
    ? `Tu cuenta no tiene correo. ${PRIMERA_DEL_TUTOR}`
    : 'Tu cuenta no tiene un correo registrado. Pide en la escuela que lo agreguen.';

/**
 * Refuses whoever doesn't know the password of the account in which they are: somebody may have left it open. Wrong ones
 * make them wait, as they do at the sign-in.
 */
export function exigirContrasena({ clave, intentos }: Escuela, cuenta: Cuenta, dada: unknown, siNoEs: string): void {
  intentos.exigirPaciencia(cuenta.id);
  if (!esSuContrasena(cuenta, String(dada ?? ''), clave)) {
    intentos.anotarFallido(cuenta.id);
    throw new Rechazo('DATOS_INVALIDOS', siNoEs);
  }
  intentos.olvidar(cuenta.id);
}

/** Refuses another e-mail without the account's password: codes for a new one go there. */
export function exigirClaveParaCorreo(
  escuela: Escuela,
  cuenta: Cuenta,
  correo: string,
  { password }: Record<string, unknown>,
): void {
  if (correo.toLowerCase() === correoDe(cuenta).toLowerCase()) return;
  const primera = cuenta.portal === 'alumno' ? ' Si nunca la cambiaste, es tu CURP.' : '';
  exigirContrasena(
    escuela,
    cuenta,
    password,
    `Tu correo solo cambia con tu contraseña correcta.${primera} Si no la recuerdas, pide ayuda en la escuela.`,
  );
}

/** Mails the code that a new password needs, and gives the hidden address. */
export function enviarPin(codigos: Codigos, cuenta: Cuenta): string {
  const correo = correoDe(cuenta);
  if (!correo) throw new Rechazo('CONFLICTO', sinCorreo(cuenta));
  codigos.enviar(codigos.abrir('contrasena', cuenta), correo);
  return ocultar(correo);
}

/** Changes the password with the mailed code. A refused password doesn't use it up. */
export function cambiarConPin(
  { codigos, sesiones }: Escuela,
  cuenta: Cuenta,
  { cuerpo, peticion }: Pick<Peticion, 'cuerpo' | 'peticion'>,
): void {
  const nueva = String(cuerpo.newPassword ?? '');
  revisarNueva(cuenta, nueva);
  codigos.comprobar(codigos.tramiteDe('contrasena', cuenta), cuerpo.pin);
  ponerContrasena(cuenta, nueva, sesionDe(sesiones, peticion));
}
