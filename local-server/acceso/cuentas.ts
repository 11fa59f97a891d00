import { comoCurp } from '../../src/runtime/formato/curp';
import { leerTelefono } from '../../src/runtime/formato/telefono';
import { type Alumno, type Cuenta, dejoLaEscuela, type Portal } from '../modelo/tipos';
import { Rechazo } from '../respuestas';
import type { Tienda } from '../tienda/tienda';
import type { Contenido } from './sesiones';

export type DeTutor = Extract<Cuenta, { portal: 'tutor' }>;
export type DeAlumno = Extract<Cuenta, { portal: 'alumno' }>;
export type DeProfesor = Extract<Cuenta, { portal: 'profesor' }>;

const PORTALES: [tipo: string, admite: Portal[]][] = [
  ['personal', ['personal', 'profesor']],
  ['profesor', ['profesor']],
  ['alumno', ['alumno']],
  ['tutor', ['tutor']],
];

/** Gives the portals that a kind of sign-in admits, in the order in which it looks for accounts. */
export const portalesDe = (tipo: unknown): Portal[] => PORTALES.find(([suyo]) => suyo === tipo)?.[1] ?? [];

export function correoDe({ portal, persona }: Cuenta): string {
  if (portal === 'alumno') return persona.Correo_Alu;
  return portal === 'tutor' ? persona.Email : persona.Correo;
}

export function telefonoDe({ portal, persona }: Cuenta): string {
  if (portal === 'personal') return '';
  return portal === 'alumno' ? persona.Telefono_Alu : persona.Telefono;
}

/** Tells whether the school has taken the account out of use. */
export function estaDeBaja({ portal, persona }: Cuenta): boolean {
  if (portal === 'alumno') return dejoLaEscuela(persona);
  return portal === 'profesor' ? persona.Estado_Prof === 'Inactivo' : !persona.Activo;
}

/** Tells whether somebody who was in then still is: a new password ends all sessions but that of who gives it. */
export const sigueDentro = (
  { relevos, sesionQueSigue }: Cuenta,
  entonces: Pick<Contenido, 'sesion' | 'relevos'>,
): boolean => entonces.relevos >= relevos || entonces.sesion === sesionQueSigue;

/** Gives whose session this is, as long as the account is in use and nobody has given it another password since. */
export function duenaDe(tienda: Tienda, contenido: Contenido): Cuenta | undefined {
  const cuenta = tienda.cuentaPorId(contenido.cuenta);
  return cuenta && !estaDeBaja(cuenta) && sigueDentro(cuenta, contenido) ? cuenta : undefined;
}

/**
 * Writes a name as it is compared: a telephone with its country's code by its digits, however it is written. Whoever
 * counts wrong guesses counts them so: any other spelling would be one more.
 */
export function comoSeCompara(nombre: string | null): string {
  const escrito = comoCurp(nombre ?? '')
    .trim()
    .toLowerCase();
  return /^\+[\d\s().-]+$/.test(escrito) ? leerTelefono(escrito).replace('+', '') : escrito;
}

export const idDe = ({ id }: Cuenta) => id.slice(id.indexOf('-') + 1);

/** Finds the accounts with a sign-in name, or one by its id from an earlier answer, as passkey pages send it. */
export const cuentasNombradas = (tienda: Tienda, identificador: unknown, tipo: unknown): Cuenta[] => {
  const deEseTipo = portalesDe(tipo);
  const portales = deEseTipo.length ? deEseTipo : PORTALES.flatMap(([, admite]) => admite);
  const buscado = String(identificador ?? '').trim();
  const conEseId = tienda.cuentas.find((cuenta) => portales.includes(cuenta.portal) && idDe(cuenta) === buscado);
  return conEseId ? [conEseId] : tienda.cuentasDe(buscado, ...portales);
};

/** Finds who is at school with this CURP, in a group or not yet. Some have no CURP: nobody finds them by that. */
export function alumnoConCurp(tienda: Tienda, escrita: string): Alumno | undefined {
  const curp = comoSeCompara(escrita);
  return [...tienda.alumnos.values()].find(
    (alumno) => curp !== '' && comoSeCompara(alumno.CURP) === curp && !dejoLaEscuela(alumno),
  );
}

/** Lists the accounts of a student's guardians, the main one's first. */
export const cuentasFamiliares = (tienda: Tienda, { Id_Alumnado }: Alumno): DeTutor[] =>
  tienda.tutoresDe(Id_Alumnado).flatMap(({ Id }) => (tienda.cuentaPorId(`tutor-${Id}`) as DeTutor | undefined) ?? []);

export const cuentaDelTutor = (tienda: Tienda, alumno: Alumno): DeTutor | undefined =>
  cuentasFamiliares(tienda, alumno)[0];

export const cuentaDelAlumno = (tienda: Tienda, { Id_Alumnado }: Alumno) =>
  tienda.cuentaPorId(`alumno-${Id_Alumnado}`) as DeAlumno;

/** Refuses a name to sign in under that somebody else has. */
export function exigirLibre(tienda: Tienda, portal: Portal, propia: Cuenta | undefined, ...identificadores: string[]) {
  for (const identificador of identificadores) {
    const duena = tienda.cuentaDe(identificador, portal);
    if (duena && duena !== propia) throw new Rechazo('CONFLICTO', `${identificador} ya pertenece a otra cuenta.`);
  }
}
