import { botonPorId, escribir, porId } from '../../../runtime/elementos';
import type { Alumno } from '../../comun/datos/alumnos';
import { type NumeroDeHuella, pedirDueno, pedirRegistradas } from '../../comun/datos/huellas';
import { anotar, mostrarUltimoMensaje } from './bitacora';
import { darPorRegistrada, seguirConLaQueFalta } from './huellas';
import { motivoDe, negoLaSesion } from './negativas';

const LEER_EL_AVISO_MS = 2500;

/** Whether a key names nobody: links write these words where they know no student. */
const esVacia = (clave: string) => ['', 'undefined', 'null'].includes(clave);

/** Reads the student off the page's address: an internal id, a control number or both. */
export function leerDireccion() {
  const consulta = new URLSearchParams(location.search);
  const [id = '', nro = ''] = ['id', 'nro'].map((nombre) => consulta.get(nombre)?.trim() ?? '');
  return { clave: [id, nro].find((una) => !esVacia(una)), control: esVacia(nro) ? '' : nro };
}

/** Whether the page is being left: frame and student's record may both find the session ended. */
let seVa = false;

/** Leads to the sign-in page of the school's desktops: fingerprints are registered at one. */
export function salirPorLaSesion(): void {
  if (seVa) return;
  seVa = true;
  mostrarUltimoMensaje('Su sesión ha expirado o no tiene permisos. Por favor inicie sesión nuevamente.', 'error');
  setTimeout(() => location.assign('/login-desktop.html'), LEER_EL_AVISO_MS);
}

const escribirAlumno = (nombre: string, control: string) => {
  escribir('alumno-nombre', nombre);
  escribir('alumno-control', control || '---');
};

export function mostrarQueFalta(): void {
  escribirAlumno('Alumno no especificado', '');
  botonPorId('btn-conectar').disabled = true;
  porId('manos', HTMLFieldSetElement).disabled = true;
  mostrarUltimoMensaje('No se proporcionó un ID de alumno válido. Regrese a la lista de alumnos.', 'error');
}

/** Shows whose fingerprints these will be. Gives nothing where that is not known. */
export async function cargarAlumno(clave: string, control: string): Promise<Alumno | undefined> {
  try {
    const alumno = await pedirDueno(clave);
    escribirAlumno(alumno.nombre, alumno.control);
    escribir('alumno-letra', [...alumno.nombre][0]?.toLocaleUpperCase('es') ?? '?');
    anotar(`Alumno cargado: ${alumno.nombre} (${alumno.control})`, 'success');
    return alumno;
  } catch (error) {
    if (negoLaSesion(error)) {
      anotar(`Error de autenticación (${error.estado}). Sesión no autorizada.`, 'error');
      salirPorLaSesion();
      return undefined;
    }
    const motivo = `Error al cargar datos del alumno: ${motivoDe(error, 'Error al cargar alumno')}`;
    escribirAlumno('Alumno no encontrado', control || clave);
    mostrarUltimoMensaje(motivo, 'error');
    anotar(motivo, 'error');
    return undefined;
  }
}

/** Goes on where an earlier visit ended; where that isn't known, with the first print. */
export async function cargarRegistradas(idAlumno: string): Promise<void> {
  const registradas = await pedirRegistradas(idAlumno).catch((error) => {
    console.warn('[Huellas] No se sabe cuáles están registradas:', error);
    return [] as NumeroDeHuella[];
  });
  for (const numero of registradas) darPorRegistrada(numero);
  if (registradas.length === 2) anotar('Ambas huellas ya están registradas', 'success');
  else if (registradas.includes(1)) anotar('Huella 1 ya registrada. Registre la Huella 2.');
  seguirConLaQueFalta();
}
