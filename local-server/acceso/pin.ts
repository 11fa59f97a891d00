import type { Cuenta } from '../modelo/tipos';
import { Rechazo } from '../respuestas';
import { ponerContrasena } from '../tienda/personas/cuentas';
import { type Codigos, ocultar } from './codigos';
import { revisarNueva } from './contrasenas';
import { correoDe } from './cuentas';

/** Mails the code that a new password needs, and gives the hidden address. */
export function enviarPin(codigos: Codigos, cuenta: Cuenta): string {
  const correo = correoDe(cuenta);
  if (!correo)
    throw new Rechazo('CONFLICTO', 'Tu cuenta no tiene un correo registrado. Pide en la escuela que lo agreguen.');
  codigos.enviar(codigos.abrir('contrasena', cuenta), correo);
  return ocultar(correo);
}

/** Changes the password with the mailed code. A refused password doesn't use it up. */
export function cambiarConPin(codigos: Codigos, cuenta: Cuenta, { pin, newPassword }: Record<string, unknown>): void {
  const nueva = String(newPassword ?? '');
  revisarNueva(cuenta, nueva);
  codigos.comprobar(codigos.tramiteDe('contrasena', cuenta), pin);
  ponerContrasena(cuenta, nueva);
}
