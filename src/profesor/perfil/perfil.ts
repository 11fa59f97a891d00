// Who the teacher is, as the server, the device's copy or, at worst, the sign-in tells.
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { guardarCopia, mostrarCopia } from '../../runtime/copias';
import { escribir } from '../../runtime/elementos';
import { formatearFecha } from '../../runtime/formato/fecha';
import { inicialesDe } from '../../runtime/formato/texto';
import { type Registro, registroDe, texto } from '../../runtime/registro';
import { nombreDePersona } from '../../runtime/sesion/persona';
import { getCachedProfesor } from '../../runtime/sesion/profesor-actual';
import { type Contacto, leerPerfil, type Perfil, pedirPerfil } from '../comun/datos/perfil';

const COPIA = 'tesmor_cached_perfil_detallado';
const SIN_DATO = 'No registrado';
const NO_SE_SABE = '—';
const SEXOS: Record<string, string> = { M: 'Masculino', F: 'Femenino' };

/** Enough of an address to recognise it by. */
export function ocultarCorreo(correo: string): string {
  const [usuario = '', dominio = ''] = correo.split('@');
  return correo ? `${usuario.slice(0, 3)}***@${dominio}` : 'Sin correo configurado';
}

/** What each place of the page says. */
const LUGARES: Record<string, (perfil: Perfil) => string | number> = {
  avatar: ({ nombre_completo }) => inicialesDe(nombre_completo, 'P'),
  'perfil-nombre': ({ nombre_completo }) => nombre_completo || 'Sin nombre',
  'perfil-empleado': ({ nro_empleado }) => `Nro. Empleado: ${nro_empleado || '-'}`,
  'perfil-estado': ({ estado }) => `Estado: ${estado || 'Activo'}`,
  'stat-materias': ({ total_materias }) => total_materias,
  'stat-grupos': ({ total_grupos }) => total_grupos,
  'stat-asignaciones': ({ total_asignaciones }) => total_asignaciones,
  'info-curp': ({ curp }) => curp || SIN_DATO,
  'info-nacimiento': ({ fecha_nacimiento }) => (fecha_nacimiento ? formatearFecha(fecha_nacimiento) : 'No registrada'),
  'info-sexo': ({ sexo }) => SEXOS[sexo] ?? (sexo || SIN_DATO),
  'info-correo': ({ correo }) => correo || SIN_DATO,
  'info-telefono': ({ telefono }) => telefono || SIN_DATO,
  'info-domicilio': ({ domicilio }) => domicilio || SIN_DATO,
  'pin-email-preview': ({ correo }) => ocultarCorreo(correo),
};

export function renderPerfil(perfil: Registro): void {
  const leido = leerPerfil(perfil);
  for (const [id, decir] of Object.entries(LUGARES)) escribir(id, decir(leido));
}

/** What the page shows; nothing until something has come. */
let actual: Perfil | undefined;
/** It is the school's record. What the sign-in tells lacks fields, which saving would then empty. */
let estaCompleto = false;
let carga: Promise<unknown> = Promise.resolve();

function poner(perfil: Perfil, completo: boolean) {
  actual = perfil;
  estaCompleto = completo;
  renderPerfil({ ...perfil });
}

const ponerCopia = (): boolean =>
  mostrarCopia<Registro>(COPIA, ({ datos }) => poner(leerPerfil(registroDe(datos)), true));

/** What only the school's record tells. */
const DEL_REGISTRO = [
  'stat-materias',
  'stat-grupos',
  'stat-asignaciones',
  'info-nacimiento',
  'info-sexo',
  'info-domicilio',
];

function ponerBasico(): boolean {
  const profesor = getCachedProfesor();
  if (!profesor) return false;
  const basico = {
    nombre_completo: nombreDePersona(profesor) || 'Profesor',
    nro_empleado: texto(profesor, 'nro_empleado', 'id', 'Id_Profesor') || NO_SE_SABE,
    curp: texto(profesor, 'curp', 'Curp') || NO_SE_SABE,
    correo: texto(profesor, 'correo', 'email'),
    telefono: texto(profesor, 'telefono') || NO_SE_SABE,
  };
  poner(leerPerfil(basico), false);
  for (const id of DEL_REGISTRO) escribir(id, NO_SE_SABE);
  return true;
}

async function traer(): Promise<void> {
  const perfil = await pedirPerfil();
  guardarCopia(COPIA, perfil);
  poner(perfil, true);
}

/** Says that the school's record did not come, and why. */
export function avisarFalla(error: unknown, mensaje = 'Error al cargar perfil', tipo: TipoNotificacion = 'error') {
  console.warn('[Perfil] Sin datos del servidor:', error);
  mostrarNotificacion(mensaje, tipo, { texto: mensajeDe(error) });
}

async function cargar() {
  const esConocido = ponerCopia() || estaCompleto;
  try {
    await traer();
  } catch (error) {
    if (esConocido) avisarFalla(error, 'Perfil cargado desde almacenamiento local', 'info');
    else if (ponerBasico()) avisarFalla(error, 'Perfil básico cargado desde credenciales locales', 'info');
    else avisarFalla(error);
  }
}

export function cargarPerfil(): Promise<unknown> {
  carga = cargar();
  return carga;
}

/** Waits for the school's record, and asks for it once more where it has not come. */
export async function esperarPerfil(): Promise<Perfil | undefined> {
  await carga;
  if (!estaCompleto) await traer();
  return actual;
}

/** Where the school writes to the teacher, as far as the page knows. */
export const correoRegistrado = async () => (await esperarPerfil().catch(() => actual))?.correo;

/** What the server has just taken also shows on a day without a network. */
export function anotarContacto(contacto: Contacto): void {
  const perfil = leerPerfil({ ...actual, ...contacto });
  guardarCopia(COPIA, perfil);
  poner(perfil, true);
}
