import { llevaElApellido } from '../../../src/runtime/formato/pueden-ser-uno';
import { esTelefono, leerTelefono } from '../../../src/runtime/formato/telefono';
import { cuentasFamiliares, type DeTutor } from '../../acceso/cuentas';
import { type Alumno, type Cuenta, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import { ponerContrasena } from './cuentas';
import { enPartes, escribioMenos, nombrarTutor } from './nombre-de-lista';
import { registrarTutor, sonUno, unirTutores, vincular } from './tutores';

/** What somebody says of himself who opens a family account. */
export interface Presentacion {
  nombre: string;
  telefono: string;
  correo: string;
  /** Where it is empty, the child's CURP is the password. */
  contrasena?: string;
}

export const presentarse = ({ nombre, telefono, correo }: Presentacion, hijo?: Alumno) => ({
  ...nombrarTutor(enPartes(nombre, hijo)),
  CURP: '',
  Email: correo,
  Telefono: telefono,
});

/**
 * Tells whether somebody with another telephone has only that surname of a guardian which the child doesn't have: Rosa
 * Díaz may be the mother of Rosa Núñez Díaz.
 */
function tieneSoloElOtro({ nombre, telefono }: Presentacion, tutor: Tutor, hijo: Alumno): boolean {
  const delHijo = `${hijo.Apellido_Paterno} ${hijo.Apellido_Materno}`;
  return (
    telefono !== tutor.Telefono &&
    llevaElApellido(delHijo, tutor.ApPaterno) &&
    llevaElApellido(nombre, tutor.ApMaterno) &&
    !llevaElApellido(nombre, tutor.ApPaterno)
  );
}

/** Finds the account of the child's guardian who has this name. Whoever has another one is nobody of them. */
export const cuentaDeQuien = (tienda: Tienda, alumno: Alumno, quien: Presentacion): DeTutor | undefined =>
  cuentasFamiliares(tienda, alumno).find(
    ({ persona }) => sonUno(persona, presentarse(quien)) && !tieneSoloElOtro(quien, persona, alumno),
  );

/**
 * Finds the account in use whose telephone or e-mail somebody gives, or to which he adds a child, with its name. Who
 * only shares them is somebody else.
 */
export const cuentaEnUso = (tienda: Tienda, quien: Presentacion, abierta?: Cuenta): DeTutor | undefined =>
  [...[quien.telefono, quien.correo].flatMap((usuario) => tienda.cuentasDe(usuario, 'tutor')), abierta]
    .filter((una) => una?.portal === 'tutor')
    .find((una) => una.activada && sonUno(una.persona, presentarse(quien)));

/**
 * Adds a child to the account of a guardian who knows its CURP, with all that the school has of him in a record apart.
 */
export function agregarHijo(tienda: Tienda, { persona: tutor }: DeTutor, alumno: Alumno, aparte?: DeTutor): void {
  if (aparte) unirTutores(tienda, aparte.persona, tutor);
  else vincular(tienda, tutor, alumno, { porSuTutor: true });
}

/**
 * Opens the account of the guardian on record, or else a new one, with this child alone. Another telephone than the
 * office's only names the account: whoever knows the child's CURP gets here.
 */
export function activarTutor(tienda: Tienda, alumno: Alumno, quien: Presentacion): DeTutor {
  const { Email, Telefono, CURP: _, ...nombre } = presentarse(quien, alumno);
  const registrada = cuentaDeQuien(tienda, alumno, quien);
  const tutor = registrada?.persona ?? registrarTutor(tienda, presentarse(quien, alumno));
  if (!registrada) vincular(tienda, tutor, alumno);
  const cuenta = registrada ?? (tienda.cuentaPorId(`tutor-${tutor.Id}`) as DeTutor);
  if (!escribioMenos(quien.nombre, nombreDeTutor(tutor))) Object.assign(tutor, nombre);
  const esSuyo = esTelefono(leerTelefono(tutor.Telefono)) && tutor.Telefono !== alumno.Telefono_Alu;
  Object.assign(tutor, { Telefono: esSuyo ? tutor.Telefono : Telefono, Email: Email || tutor.Email });
  cuenta.usuario = Telefono;
  ponerContrasena(cuenta, quien.contrasena || alumno.CURP);
  return cuenta;
}
