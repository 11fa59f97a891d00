// The accounts of everybody who works at the school: its staff, and its teachers.
import { seLlamanIgual } from '../../../src/runtime/formato/pueden-ser-uno';
import { revisarNueva } from '../../acceso/contrasenas';
import { estaDeBaja, exigirLibre } from '../../acceso/cuentas';
import { ROLES } from '../../modelo/permisos';
import type { Cuenta, Rol, Usuario } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import type { Tienda } from '../tienda';
import { abrirCuenta, ponerContrasena } from './cuentas';
import { darDeBaja, nombrar, registrarProfesor } from './plantilla';

export type DeTrabajador = Extract<Cuenta, { portal: 'personal' | 'profesor' }>;

export interface DatosTrabajador {
  nombre: string;
  usuario: string;
  /** May be empty. */
  correo: string;
  rol: Rol;
  /** Where it is empty, the account keeps the one that it has. */
  contrasena: string;
}

const ADMINISTRADOR: Rol = '1';
const DOCENTE: Rol = '4';

export const trabajadoresDe = (tienda: Tienda): DeTrabajador[] =>
  tienda.cuentas.filter((una): una is DeTrabajador => una.portal === 'personal' || una.portal === 'profesor');

export const idDeTrabajador = ({ portal, persona }: DeTrabajador) =>
  portal === 'personal' ? String(persona.Id_Usuario) : persona.Id_Profesor;

export const estaActivo = (cuenta: DeTrabajador) => !estaDeBaja(cuenta);

export function rolDe({ portal, persona }: DeTrabajador): Pick<Usuario, 'Id_ROL' | 'ROL'> {
  const Id_ROL = portal === 'personal' ? persona.Id_ROL : DOCENTE;
  return { Id_ROL, ROL: ROLES[Id_ROL] };
}

export function leerTrabajador(tienda: Tienda, id: string): DeTrabajador {
  const cuenta = trabajadoresDe(tienda).find((una) => idDeTrabajador(una) === id.trim());
  if (!cuenta) throw new Rechazo('NO_ENCONTRADO', 'El usuario ya no existe.');
  return cuenta;
}

/**
 * Refuses a name or an e-mail of somebody else: staff and teachers come in by the same door. Who works in the office
 * and also teaches has one e-mail for both accounts.
 */
function exigirPropios(tienda: Tienda, { nombre, usuario, correo, rol }: DatosTrabajador, propia?: DeTrabajador): void {
  const [suyo, otro] = rol === DOCENTE ? (['profesor', 'personal'] as const) : (['personal', 'profesor'] as const);
  exigirLibre(tienda, suyo, propia, usuario, correo);
  const conEseCorreo = tienda.cuentaDe(correo, otro);
  const suOtraCuenta = trabajadoresDe(tienda).find(
    (una) => una === conEseCorreo && seLlamanIgual({ nombre }, { nombre: una.persona.Nombre_Completo }),
  );
  const nuevos = [usuario, correo].filter((uno) => ![propia?.usuario, propia?.persona.Correo].includes(uno));
  for (const nuevo of nuevos) exigirLibre(tienda, otro, nuevo === correo ? suOtraCuenta : undefined, nuevo);
}

/** Keeps the last administrator: without one nobody could give anybody an account again. */
function exigirOtroAdministrador(tienda: Tienda, cuenta: Cuenta): void {
  const otros = trabajadoresDe(tienda).filter(
    (una) => una !== cuenta && estaActivo(una) && rolDe(una).Id_ROL === ADMINISTRADOR,
  );
  if (!otros.length) throw new Rechazo('CONFLICTO', 'Es la única cuenta activa de administrador general.');
}

type SinContrasena = Omit<DatosTrabajador, 'contrasena'>;

export function abrirPersonal(tienda: Tienda, { nombre, usuario, correo, rol }: SinContrasena) {
  const persona: Usuario = {
    Id_Usuario: tienda.nuevoId(),
    Nombre_Completo: nombre,
    Nom_Usuario: usuario,
    Correo: correo,
    Id_ROL: rol,
    ROL: ROLES[rol],
    Activo: true,
  };
  tienda.usuarios.set(persona.Id_Usuario, persona);
  const cuenta = abrirCuenta(tienda, { portal: 'personal', persona }, persona.Id_Usuario, { usuario });
  return { cuenta, persona };
}

function abrirDocente(tienda: Tienda, { nombre, usuario, correo }: SinContrasena): Cuenta {
  const datos = { Nombre_Completo: nombre, Nro_Empleado: usuario, Correo: correo, Telefono: '', CURP: '', RFC: '' };
  return leerTrabajador(tienda, registrarProfesor(tienda, datos).Id_Profesor);
}

export function registrarTrabajador(tienda: Tienda, datos: DatosTrabajador): void {
  revisarNueva({ portal: 'personal' }, datos.contrasena);
  exigirPropios(tienda, datos);
  const cuenta = datos.rol === DOCENTE ? abrirDocente(tienda, datos) : abrirPersonal(tienda, datos).cuenta;
  ponerContrasena(cuenta, datos.contrasena);
}

/** Corrects somebody's account. `sesion` is that of whoever does so: it may be the own account. */
export function corregirTrabajador(
  tienda: Tienda,
  cuenta: DeTrabajador,
  datos: DatosTrabajador,
  sesion?: string,
): void {
  const { nombre, usuario, correo, rol, contrasena } = datos;
  const { portal, persona } = cuenta;
  if ((rol === DOCENTE) !== (portal === 'profesor'))
    throw new Rechazo('CONFLICTO', 'Entre docente y los demás roles no se cambia: crea otra cuenta.');
  if (rolDe(cuenta).Id_ROL === ADMINISTRADOR && rol !== ADMINISTRADOR) exigirOtroAdministrador(tienda, cuenta);
  if (contrasena) revisarNueva(cuenta, contrasena);
  if (estaActivo(cuenta)) exigirPropios(tienda, datos, cuenta);
  const deEsePortal =
    portal === 'personal'
      ? { Nombre_Completo: nombre, Nom_Usuario: usuario, Id_ROL: rol, ROL: ROLES[rol] }
      : nombrar(nombre);
  Object.assign(persona, { Correo: correo, ...deEsePortal });
  cuenta.usuario = usuario;
  if (contrasena) ponerContrasena(cuenta, contrasena, sesion);
}

/** Shuts somebody out: from now on the sign-in and every open session refuse them. */
export function desactivarTrabajador(tienda: Tienda, cuenta: DeTrabajador, quien: Cuenta): void {
  const { portal, persona } = cuenta;
  if (cuenta === quien) throw new Rechazo('CONFLICTO', 'No puedes desactivar tu propia cuenta.');
  if (portal === 'profesor') {
    darDeBaja(tienda, persona);
    return;
  }
  if (persona.Id_ROL === ADMINISTRADOR) exigirOtroAdministrador(tienda, cuenta);
  persona.Activo = false;
}
