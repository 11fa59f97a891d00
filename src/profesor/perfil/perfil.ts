// Loads and shows the teacher's profile: from the server, else the device's copy, else the few data of the sign-in.
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { guardarCopia, mostrarCopia } from '../../runtime/copias';
import { escribir } from '../../runtime/elementos';
import { formatearFecha } from '../../runtime/formato/fecha';
import { inicialesDe } from '../../runtime/formato/texto';
import { type Registro, registroDe, texto } from '../../runtime/registro';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { nombreDePersona } from '../../runtime/sesion/persona';
import { getCachedProfesor } from '../../runtime/sesion/profesor-actual';
import { type Contacto, leerPerfil, type Perfil, pedirPerfil } from '../comun/datos/perfil';

const COPIA = 'tesmor_cached_perfil_detallado';
const SIN_DATO = 'No registrado';
const NO_SE_SABE = '—';
const SEXOS: Record<string, string> = { M: 'Masculino', F: 'Femenino' };

/** Hides most of an e-mail address, but lets its owner recognise it. */
export function ocultarCorreo(correo: string): string {
  const [usuario = '', dominio = ''] = correo.split('@');
  return correo ? `${usuario.slice(0, 3)}***@${dominio}` : 'Sin correo configurado';
}

/** The text of each place on the page. */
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

/** The profile shown. */
let actual: Perfil | undefined;
/** Whether it is the school's whole record. The sign-in's data lack fields, which a save would empty. */
let estaCompleto = false;
let carga: Promise<unknown> = Promise.resolve();

function poner(perfil: Perfil, completo: boolean) {
  actual = perfil;
  estaCompleto = completo;
  renderPerfil({ ...perfil });
}

const ponerCopia = (): boolean =>
  mostrarCopia<Registro>(COPIA, ({ datos }) => poner(leerPerfil(registroDe(datos)), true));

/** Places of the page that only the school's record can fill. */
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

/** Tells the teacher why the profile did not come from the server. */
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

/** Waits for the school's record, and asks once more if it did not come. */
export async function esperarPerfil(): Promise<Perfil | undefined> {
  await carga;
  if (!estaCompleto) await traer();
  return actual;
}

export const correoRegistrado = async () => (await esperarPerfil().catch(() => actual))?.correo;

/**
 * Puts the new address or number into the next sign-in's form, where the old one stood: that opens the account no more.
 */
async function renombrarEntrada(anterior: Contacto, nuevo: Contacto): Promise<void> {
  for (const clave of [CLAVE.ultimoProfesor, CLAVE.identificadorProfesor]) {
    const usado = (await almacen.get(clave))?.toLowerCase();
    const campo = (['correo', 'telefono'] as const).find((uno) => usado && usado === anterior[uno].toLowerCase());
    if (campo) await almacen.set(clave, nuevo[campo]);
  }
}

/** Shows contact data that were just saved, and keeps them in the device's copy. */
export function anotarContacto(contacto: Contacto): void {
  if (actual) void renombrarEntrada(actual, contacto);
  const perfil = leerPerfil({ ...actual, ...contacto });
  guardarCopia(COPIA, perfil);
  poner(perfil, true);
}
