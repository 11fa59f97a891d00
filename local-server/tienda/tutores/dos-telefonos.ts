// A guardian has two telephones. The school's is in the record, `Telefono`: staff call it, and messages go there. With the
// account's, `usuario`, the guardian signs in.
import { esTelefono, leerTelefono } from '../../../src/runtime/formato/telefono';
import type { DeTutor } from '../../acceso/cuentas';
import type { Alumno, Cuenta, Tutor } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import type { DatosTutor } from './quien-es';

/** Gives the telephone with which a guardian has opened the account, where the school has another. */
const otroTelefonoDe = ({ usuario, persona }: DeTutor): string =>
  esTelefono(usuario) && usuario !== leerTelefono(persona.Telefono) ? usuario : '';

/** Tells whether somebody signs in with this name. A telephone that only the school's list gives him may be anybody's. */
export const seAbrioCon = (cuenta: Cuenta, nombre: string): boolean =>
  cuenta.activada &&
  !(cuenta.portal === 'tutor' && otroTelefonoDe(cuenta) !== '' && leerTelefono(cuenta.persona.Telefono) === nombre);

/**
 * Gives the telephone with which a guardian has opened the account, where the school has another. With a child's own it
 * may have been the child: nobody is to write that down as the guardian's.
 */
export function telefonoDeCuenta(tienda: Tienda, cuenta: DeTutor): string {
  const otro = otroTelefonoDe(cuenta);
  const esDeUnHijo = otro && tienda.hijosDe(cuenta.persona.Id).some(({ Telefono_Alu }) => Telefono_Alu === otro);
  return esDeUnHijo ? '' : otro;
}

/** Gives the end of the telephone that gets the messages, where the account was opened with another. */
export const telefonoDeAvisos = (cuenta: DeTutor): string =>
  otroTelefonoDe(cuenta) && cuenta.persona.Telefono.slice(-2);

/** Tells whether a guardian signs in to an account. No list, nor another child's form, changes with what. */
export const usaSuCuenta = (tienda: Tienda, { Id }: Tutor): boolean =>
  tienda.cuentaPorId(`tutor-${Id}`)?.activada === true;

/**
 * Tells whether a guardian's account keeps its telephone, whatever a form or a list has: that may be an old one. It is
 * the new one where the account was opened with it.
 */
export function conservaSuTelefono(tienda: Tienda, { Id, Telefono }: Tutor, escrito: DatosTutor): boolean {
  const cuenta = tienda.cuentaPorId(`tutor-${Id}`);
  return Telefono !== '' && cuenta?.activada === true && cuenta.usuario !== leerTelefono(escrito.Telefono);
}

/** Tells whether a guardian's account has kept another telephone than a form or a list has. */
export function conservaOtroTelefono(tienda: Tienda, tutor: Tutor, datos: DatosTutor): boolean {
  const escrito = leerTelefono(datos.Telefono);
  return esTelefono(escrito) && escrito !== leerTelefono(tutor.Telefono) && conservaSuTelefono(tienda, tutor, datos);
}

/**
 * Gives the telephone that the guardian's first access proposes: the one that the office has of her, or else the one
 * that the student has named.
 */
export function telefonoDelTutor(tienda: Tienda, { Id_Alumnado, telefonoTutor }: Alumno): string | undefined {
  const enLista = leerTelefono(tienda.tutoresDe(Id_Alumnado)[0]?.Telefono);
  return esTelefono(enLista) ? enLista : telefonoTutor;
}
