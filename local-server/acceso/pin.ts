import type { Cuenta } from '../modelo/tipos';
import { type Codigos, ocultar } from './codigos';
import { guardarContrasena, revisarNueva } from './contrasenas';
import { correoDe } from './cuentas';

/** Mails the code that a new password needs, and tells to which address. */
export function enviarPin(codigos: Codigos, cuenta: Cuenta): string {
  codigos.enviar(codigos.abrir('contrasena', cuenta), correoDe(cuenta));
  return ocultar(correoDe(cuenta));
}

/** The old password no longer serves. A new one that is refused leaves the code as it is. */
export function cambiarConPin(codigos: Codigos, cuenta: Cuenta, { pin, newPassword }: Record<string, unknown>): void {
  const nueva = String(newPassword ?? '');
  revisarNueva(cuenta, nueva);
  codigos.comprobar(codigos.tramiteDe('contrasena', cuenta), pin);
  guardarContrasena(cuenta, nueva);
}
