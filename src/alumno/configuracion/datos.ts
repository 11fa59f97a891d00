import { pedir } from '../../runtime/peticiones/pedir';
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

type UsuarioActual = Record<'user' | 'alumno', AlumnoCrudo & { alumno?: AlumnoCrudo }>;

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

async function pedirUsuario(): Promise<Perfil | undefined> {
  const { ok, datos } = await pedir<UsuarioActual>('GET', '/api/user');
  const usuario = ok ? (datos.user ?? datos.alumno) : undefined;
  return usuario && { ...leerPerfil(usuario.alumno ?? usuario), llave: llaveGuardada() };
}

export class SesionVencida extends Error {}

/** The student's record, or what else tells of the student where the server has none. */
export async function pedirPerfil(): Promise<Perfil | undefined> {
  const respuesta = await pedir<{ perfil: PerfilCrudo }>('GET', '/api/alumno-config/perfil').catch(() => undefined);
  if (respuesta?.estado === 401) throw new SesionVencida();
  const { ok, datos } = respuesta ?? {};
  if (ok && datos?.success && datos.perfil) return leerPerfil(datos.perfil);
  console.warn('[Config] Sin perfil del servidor:', datos?.message);
  return (await pedirUsuario().catch(() => undefined)) ?? perfilGuardado();
}
