// Tells whose account a name and a password open. Families share telephones, and the school's lists mix them up.
import { comoCurp, esCurp } from '../../src/runtime/formato/curp';
import type { Escuela } from '../area';
import type { Alumno, Cuenta } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';
import { seAbrioCon } from '../tienda/tutores/dos-telefonos';
import { esSuContrasena } from './contrasenas';
import { alumnoConCurp, cuentasFamiliares, estaDeBaja, portalesDe } from './cuentas';

/** What somebody types to sign in, and on which device. */
export interface Llegada {
  nombre: string;
  contrasena: string;
  equipo: string;
}

/** Finds the student whose CURP stands in both fields. */
export const alumnoEnAmbos = (tienda: Tienda, { nombre, contrasena }: Llegada): Alumno | undefined =>
  nombre.toUpperCase() === contrasena.toUpperCase() ? alumnoConCurp(tienda, nombre) : undefined;

/** Lists who has this name. A child's CURP in both fields is that of its only guardian: it doesn't tell one of two. */
function quienesTienen({ tienda }: Escuela, tipo: string, llegada: Llegada): Cuenta[] {
  const hijo = alumnoEnAmbos(tienda, llegada);
  if (!hijo) return portalesDe(tipo).flatMap((portal) => tienda.cuentasDe(llegada.nombre, portal));
  const familia = tipo === 'tutor' ? cuentasFamiliares(tienda, hijo).filter((una) => !estaDeBaja(una)) : [];
  return familia.length === 1 ? familia.filter(({ activada }) => activada) : [];
}

/**
 * Tells whether this password opens the account. Until a guardian has one of their own, the CURP of any child does whom
 * the school has given them, or with whom they opened it. One that was added later doesn't: that takes a name and a
 * telephone.
 */
export function abreLaCuenta({ tienda, clave }: Escuela, cuenta: Cuenta, contrasena: string): boolean {
  if (cuenta.activada && esSuContrasena(cuenta, contrasena, clave)) return true;
  if (cuenta.portal !== 'tutor') return false;
  const curps = tienda.vinculos
    .filter(({ Id_Tutor, PorSuTutor }) => Id_Tutor === cuenta.persona.Id && !PorSuTutor)
    .flatMap(({ Id_Alumnado }) => comoCurp(tienda.alumnos.get(Id_Alumnado)?.CURP ?? '') || []);
  return curps.includes(contrasena) && (!cuenta.activada || curps.some((curp) => esSuContrasena(cuenta, curp, clave)));
}

type Condicion = (cuenta: Cuenta) => boolean;

/** Keeps those that meet each condition in turn, unless none of them does. */
const preferir = (cuentas: Cuenta[], ...condiciones: Condicion[]): Cuenta[] =>
  condiciones.reduce((quedan, condicion) => {
    const mejores = quedan.length > 1 ? quedan.filter(condicion) : [];
    return mejores.length ? mejores : quedan;
  }, cuentas);

/**
 * Of accounts that have this name, gives those that it means: whose people sign in under it, or else have yet to open
 * them, and last those to which the school's list alone gives that telephone.
 */
export const lasQueNombra = (cuentas: Cuenta[], nombre: string): Cuenta[] =>
  preferir(
    cuentas,
    (una) => seAbrioCon(una, nombre),
    ({ activada }) => !activada,
  );

/**
 * Gives the accounts that somebody may mean: one, unless people share name, password and device. On a device where
 * somebody has been who signs in under this name, a CURP opens only accounts of such people: it is he, who has forgotten
 * his password.
 */
export function cuentasQueAbre(escuela: Escuela, tipo: string, llegada: Llegada): Cuenta[] {
  const { nombre, contrasena, equipo } = llegada;
  const haEstado: Condicion = ({ equipos }) => equipos.has(equipo);
  const tienen = quienesTienen(escuela, tipo, llegada);
  const entranCon = tienen.filter((una) => seAbrioCon(una, nombre));
  const laOlvido = esCurp(contrasena) && entranCon.some(haEstado);
  const abren = (laOlvido ? entranCon : tienen).filter((una) => abreLaCuenta(escuela, una, contrasena));
  return preferir(lasQueNombra(abren, nombre), (una) => esSuContrasena(una, contrasena, escuela.clave), haEstado);
}
