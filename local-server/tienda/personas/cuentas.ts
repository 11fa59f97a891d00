import { esSuContrasena, guardarContrasena } from '../../acceso/contrasenas';
import { cuentaDelAlumno, cuentasFamiliares } from '../../acceso/cuentas';
import type { Alumno, Cuenta } from '../../modelo/tipos';
import { quitarDispositivos } from '../avisos/dispositivos';
import type { Tienda } from '../tienda';

type Persona = Pick<Cuenta, 'portal' | 'persona'>;
type Estado = Partial<Omit<Cuenta, 'portal' | 'persona' | 'id'>>;

export function abrirCuenta(tienda: Tienda, quien: Persona, id: number | string, estado: Estado): Cuenta {
  const cuenta = {
    ...quien,
    id: `${quien.portal}-${id}`,
    usuario: '',
    muestra: null,
    contrasena: null,
    relevos: 0,
    sesionQueSigue: undefined,
    activada: true,
    terminosAceptados: true,
    pideCodigo: false,
    ofrecerLlave: false,
    equipos: new Set(),
    ...estado,
  } as Cuenta;
  tienda.cuentas.push(cuenta);
  return cuenta;
}

/**
 * Corrects a person's record. Who signs in under a number of theirs does so under the new one: the old one may be
 * somebody else's from now on.
 */
export function corregirPersona<Una extends Cuenta['persona']>(
  tienda: Tienda,
  persona: Una,
  datos: Partial<Una>,
): void {
  const cuenta = tienda.cuentas.find((una) => una.persona === persona);
  const suyo = Object.entries(datos).find(
    ([campo]) => cuenta?.usuario && Reflect.get(persona, campo) === cuenta.usuario,
  );
  Object.assign(persona, datos);
  if (cuenta && suyo) cuenta.usuario = String(suyo[1]);
}

/**
 * Gives an account a password. It then works, whether or not its person has activated it. Whoever was in is out, but
 * for the session of who gives it.
 */
export function ponerContrasena(cuenta: Cuenta, contrasena: string, sesion?: string): void {
  guardarContrasena(cuenta, contrasena);
  cuenta.activada = true;
  cuenta.relevos++;
  cuenta.sesionQueSigue = sesion;
}

/**
 * Gives a student an account for the first access in place of the one that somebody has activated. Whoever was in there
 * is out, and neither contacts nor devices of theirs count any more.
 */
export function reabrirCuenta(tienda: Tienda, alumno: Alumno): void {
  const anterior = cuentaDelAlumno(tienda, alumno);
  if (!anterior.activada) return;
  tienda.cuentas.splice(tienda.cuentas.indexOf(anterior), 1);
  Object.assign(alumno, { Correo_Alu: '', Telefono_Alu: '', telefonoTutor: undefined });
  quitarDispositivos(tienda, ({ cuenta }) => cuenta === anterior);
  for (const telefono of tienda.telefonos) if (telefono.Id_Alumnado === alumno.Id_Alumnado) telefono.autorizado = false;
  abrirCuenta(tienda, { portal: 'alumno', persona: alumno }, alumno.Id_Alumnado, {
    usuario: alumno.CURP,
    activada: false,
    relevos: anterior.relevos + 1,
  });
}

/** Has a student's corrected CURP open the accounts that the wrong one has opened: his own, and the family's. */
export function cambiarCurp(tienda: Tienda, alumno: Alumno, corregida: string): void {
  if (!alumno.CURP || !corregida || alumno.CURP === corregida) return;
  for (const cuenta of [cuentaDelAlumno(tienda, alumno), ...cuentasFamiliares(tienda, alumno)])
    if (cuenta.contrasena && esSuContrasena(cuenta, alumno.CURP, '')) guardarContrasena(cuenta, corregida);
}

export interface Contacto {
  correo: string;
  telefono: string;
  /** The guardian's number, where the student gives one. */
  telefonoTutor?: string;
}

/** Activates a student's account: from now on e-mail or telephone is the name, and the CURP the password. */
export function activarAlumno(cuenta: Cuenta & { persona: Alumno }, { correo, telefono, telefonoTutor }: Contacto) {
  Object.assign(cuenta.persona, {
    Correo_Alu: correo,
    Telefono_Alu: telefono,
    ...(telefonoTutor && { telefonoTutor }),
  });
  ponerContrasena(cuenta, cuenta.persona.CURP);
}
