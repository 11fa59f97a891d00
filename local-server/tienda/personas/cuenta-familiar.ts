import type { DeTutor } from '../../acceso/cuentas';
import type { Alumno, Tutor } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import { enPartes, ponerContrasena } from './cuentas';
import { nombrarTutor } from './nombre-de-lista';
import { registrarTutor, sonUno, vincular } from './padron';

/** What somebody says of himself who opens a family account. */
export interface Presentacion {
  nombre: string;
  telefono: string;
  correo: string;
  /** Where it is empty, the child's CURP is the password. */
  contrasena?: string;
}

const presentarse = ({ nombre, telefono, correo }: Presentacion) => ({
  ...nombrarTutor(enPartes(nombre)),
  CURP: '',
  Email: correo,
  Telefono: telefono,
});

const cuentaDe = (tienda: Tienda, { Id }: Tutor) => tienda.cuentaPorId(`tutor-${Id}`) as DeTutor;

/** Finds the account of the child's guardian who has this name. Whoever has another one is nobody of them. */
export function cuentaDeQuien(tienda: Tienda, { Id_Alumnado }: Alumno, quien: Presentacion): DeTutor | undefined {
  const tutor = tienda.tutoresDe(Id_Alumnado).find((uno) => sonUno(uno, presentarse(quien)));
  return tutor && cuentaDe(tienda, tutor);
}

/** Opens the account of the guardian on record, or else a new one, with this child alone. */
export function activarTutor(tienda: Tienda, alumno: Alumno, quien: Presentacion): DeTutor {
  const { Email, Telefono, CURP: _, ...nombre } = presentarse(quien);
  const registrada = cuentaDeQuien(tienda, alumno, quien);
  const cuenta = registrada ?? cuentaDe(tienda, registrarTutor(tienda, presentarse(quien)));
  if (!registrada) vincular(tienda, cuenta.persona, alumno);
  Object.assign(cuenta.persona, nombre, { Telefono, Email: Email || cuenta.persona.Email });
  cuenta.usuario = Telefono;
  ponerContrasena(cuenta, quien.contrasena || alumno.CURP);
  return cuenta;
}
