import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { pedir } from '../../runtime/peticiones/pedir';
import { esRegistro, type Registro, sinNulos } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import type { Contacto } from '../comun/contacto-pendiente';
import { type AlumnoCrudo, alumnoGuardado } from '../comun/perfil-guardado';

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

interface PerfilCrudo extends AlumnoCrudo {
  nombreCompleto?: string;
  tieneBiometria?: boolean;
  credencialesBiometricas?: { Nombre_Dispositivo?: string; Fecha_Registro?: string }[];
}

const SIN_DATO = '—';

function leerLlave({ tieneBiometria, credencialesBiometricas = [] }: PerfilCrudo): Llave | undefined {
  const [primera] = credencialesBiometricas;
  return tieneBiometria && primera
    ? { nombre: primera.Nombre_Dispositivo, registrada: primera.Fecha_Registro }
    : undefined;
}

function leerPerfil(crudo: PerfilCrudo): Perfil {
  return {
    nombre: crudo.nombreCompleto || crudo.nombre || crudo.Nombre_Completo || crudo.fullName || 'Alumno TESMOR',
    control: crudo.nroControl || crudo.Nro_de_Control || crudo.matricula || SIN_DATO,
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

const leerSi = (crudo: unknown): Perfil | undefined => (esRegistro(crudo) ? leerPerfil(sinNulos(crudo)) : undefined);

/** What the server says of whoever is signed in. */
function leerUsuario({ user, alumno }: Registro): Perfil | undefined {
  const usuario = user ?? alumno;
  const perfil = leerSi((esRegistro(usuario) && usuario.alumno) || usuario);
  return perfil && { ...perfil, llave: llaveGuardada() };
}

export class SesionVencida extends Error {}

/** The student's record, or what else tells of the student where the server has none. */
export async function pedirPerfil(): Promise<Perfil | undefined> {
  try {
    const perfil = await pedir('/api/alumno-config/perfil', { leer: ({ perfil: crudo }) => leerSi(crudo) });
    if (perfil) return perfil;
  } catch (error) {
    if (error instanceof PeticionRechazada && error.sinSesion) throw new SesionVencida();
    console.warn('[Config] Sin perfil del servidor:', error);
  }
  return (await pedir('/api/user', { leer: leerUsuario }).catch(() => undefined)) ?? perfilGuardado();
}
