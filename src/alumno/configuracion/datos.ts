import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { pedir } from '../../runtime/peticiones/pedir';
import { type Registro, registroDe, sinNulos, unoDe } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { nombreDePersona } from '../../runtime/sesion/persona';
import type { Contacto } from '../comun/contacto';
import { type Ficha, pedirFicha } from '../comun/datos/ficha';
import { alumnoGuardado, controlDelAlumno } from '../comun/perfil-guardado';

export interface Llave {
  nombre?: string;
  registrada?: string;
}

export interface Perfil extends Contacto {
  nombre: string;
  control: string;
  curp: string;
  grupo: string;
  turno: string;
  /** The device that is linked to the account. */
  llave?: Llave;
}

const SIN_DATO = '—';

function leerLlave({ tieneBiometria, credencialesBiometricas = [] }: Ficha): Llave | undefined {
  const [primera] = credencialesBiometricas;
  return tieneBiometria && primera
    ? { nombre: primera.Nombre_Dispositivo, registrada: primera.Fecha_Registro }
    : undefined;
}

function leerPerfil(crudo: Ficha): Perfil {
  return {
    nombre: nombreDePersona(crudo) || 'Alumno TESMOR',
    control: controlDelAlumno(crudo) || SIN_DATO,
    curp: crudo.curp || crudo.CURP || SIN_DATO,
    email: crudo.email || crudo.Email || '',
    telefono: crudo.telefono || crudo.Telefono || '',
    grupo: [crudo.grado || crudo.Grado, crudo.grupo || crudo.Grupo].filter(Boolean).join(' ') || SIN_DATO,
    turno: crudo.turno || crudo.Turno || 'Matutino',
    llave: leerLlave(crudo),
  };
}

/** The device knows that it is linked, not since when. */
const llaveGuardada = () =>
  leerLocal(CLAVE.llaveRegistrada) === 'true' ? { nombre: 'Dispositivo Vinculado' } : undefined;

/** What the device remembers of the student, for the time until the server answers and for days without one. */
export function perfilGuardado(): Perfil | undefined {
  const alumno = alumnoGuardado();
  return alumno && { ...leerPerfil(alumno), llave: llaveGuardada() };
}

/** What the server says of whoever is signed in. */
const leerUsuario = ({ user, alumno }: Registro): Perfil =>
  unoDe(user ?? alumno, (usuario) => ({
    ...leerPerfil(sinNulos(registroDe(usuario.alumno ?? usuario))),
    llave: llaveGuardada(),
  }));

export class SesionVencida extends Error {}

/** The student's record, or what else tells of the student where the server has none. */
export async function pedirPerfil(): Promise<Perfil | undefined> {
  try {
    return leerPerfil(await pedirFicha());
  } catch (error) {
    if (error instanceof PeticionRechazada && error.sinSesion) throw new SesionVencida();
    console.warn('[Config] Sin perfil del servidor:', error);
  }
  return (await pedir('/api/user', { leer: leerUsuario }).catch(() => undefined)) ?? perfilGuardado();
}
