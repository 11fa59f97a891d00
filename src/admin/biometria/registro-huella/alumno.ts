import { boton, escribir, porId } from '../../../runtime/elementos';
import type { Alumno } from '../../comun/datos/alumnos';
import { type NumeroDeHuella, pedirDueno, pedirRegistradas } from '../../comun/datos/huellas';
import { addLog, showLastMessage } from './bitacora';
import { darPorRegistrada, seguirConLaSegunda, showComplete } from './huellas';
import { motivoDe, negoLaSesion } from './negativas';

const LEER_EL_AVISO_MS = 2500;

/** Links write these where they know no student. */
const esVacia = (clave: string) => ['', 'undefined', 'null'].includes(clave);

/** What the page's address says about the student: an internal id, a control number or both. */
export function leerDireccion() {
  const consulta = new URLSearchParams(location.search);
  const [id = '', nro = ''] = ['id', 'nro'].map((nombre) => consulta.get(nombre)?.trim() ?? '');
  return { clave: [id, nro].find((una) => !esVacia(una)), control: esVacia(nro) ? '' : nro };
}

/** The frame and the student's record may both find the session ended: the page is left once. */
let seVa = false;

/** Whoever registers fingerprints sits at one of the school's desktops: that is where they sign in. */
export function salirPorLaSesion(): void {
  if (seVa) return;
  seVa = true;
  showLastMessage('Su sesión ha expirado o no tiene permisos. Por favor inicie sesión nuevamente.', 'error');
  setTimeout(() => location.assign('/login-desktop.html'), LEER_EL_AVISO_MS);
}

const escribirAlumno = (nombre: string, control: string) => {
  escribir('alumno-nombre', nombre);
  escribir('alumno-control', control || '---');
};

export function mostrarQueFalta(): void {
  escribirAlumno('Alumno no especificado', '');
  boton('btn-conectar').disabled = true;
  porId('manos', HTMLFieldSetElement).disabled = true;
  showLastMessage('No se proporcionó un ID de alumno válido. Regrese a la lista de alumnos.', 'error');
}

/** Shows whose fingerprints these will be. Gives nothing where that is not known. */
export async function loadStudentData(clave: string, control: string): Promise<Alumno | undefined> {
  try {
    const alumno = await pedirDueno(clave);
    escribirAlumno(alumno.nombre, alumno.control);
    escribir('alumno-letra', [...alumno.nombre][0]?.toLocaleUpperCase('es') ?? '?');
    addLog(`Alumno cargado: ${alumno.nombre} (${alumno.control})`, 'success');
    return alumno;
  } catch (error) {
    if (negoLaSesion(error)) {
      addLog(`Error de autenticación (${error.estado}). Sesión no autorizada.`, 'error');
      salirPorLaSesion();
      return undefined;
    }
    const motivo = `Error al cargar datos del alumno: ${motivoDe(error, 'Error al cargar alumno')}`;
    escribirAlumno('Alumno no encontrado', control || clave);
    showLastMessage(motivo, 'error');
    addLog(motivo, 'error');
    return undefined;
  }
}

/** Goes on where an earlier visit ended. Where nobody knows, with the first print. */
export async function loadFingerprintStatus(idAlumno: string): Promise<void> {
  const registradas = await pedirRegistradas(idAlumno).catch((error) => {
    console.warn('[Huellas] No se sabe cuáles están registradas:', error);
    return [] as NumeroDeHuella[];
  });
  for (const numero of registradas) darPorRegistrada(numero);
  if (registradas.length === 2) {
    addLog('Ambas huellas ya están registradas', 'success');
    showComplete();
  } else if (registradas.includes(1)) {
    addLog('Huella 1 ya registrada. Registre la Huella 2.');
    seguirConLaSegunda();
  }
}
