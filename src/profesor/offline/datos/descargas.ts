// What the engine fetches piece by piece when a teacher asks for it.
import { leerContestacion } from '../../../runtime/peticiones/contestacion';
import { esLista, esRegistro, type Registro, tieneFilas } from '../../../runtime/registro';
import type { Alumno } from '../../comun/datos/alumnos';
import { leerAlumnosDeLista } from '../../comun/datos/listas';
import { seVaSuProfesor } from '../almacen/copias';
import { pedirParaGuardar } from './paquete';

async function leer(respuesta: Response): Promise<Registro> {
  if (!respuesta.ok) throw new Error(`${respuesta.url} respondió ${respuesta.status}`);
  const contestada = await leerContestacion(respuesta);
  if (seVaSuProfesor()) throw new Error('La sesión se está cerrando.');
  return contestada;
}

/** Asks for one part of the download; undefined where it fails, and the download goes on. */
async function consultar(direccion: string): Promise<Registro | undefined> {
  try {
    return await leer(await pedirParaGuardar(direccion));
  } catch (error) {
    console.warn('[TesmorOffline] Se omite una parte de la descarga:', error);
    return undefined;
  }
}

export async function pedirProfesor(): Promise<unknown> {
  const sesion = await consultar('/api/auth-profesor/verify');
  return sesion?.profesor ?? sesion?.user;
}

/** Asks for the figures of the teacher's home. */
export async function pedirCifras(): Promise<Registro | undefined> {
  const metas = await consultar('/api/profesor-dashboard/targets');
  return esRegistro(metas?.data) ? metas.data : undefined;
}

export const pedirEstadisticas = async (): Promise<unknown> =>
  (await consultar('/api/profesor-dashboard/estadisticas'))?.data;

/** Asks for today's classes. Fails when neither address lists them. */
export async function pedirClases(): Promise<Registro[]> {
  const deInicio = await consultar('/api/profesor-dashboard/clases-hoy');
  if (tieneFilas(deInicio?.data)) return deInicio.data;
  const delPase = await consultar('/api/profesor-asistencia/clases-del-dia');
  const clases = [delPase?.data, deInicio?.data].find(esLista);
  if (!clases) throw new Error('No se obtuvieron las clases de hoy.');
  return clases;
}

/** Asks who is in a class of today. */
export async function pedirLista(id: string): Promise<Alumno[] | undefined> {
  const rapida = await pedirParaGuardar(`/api/profesor-asistencia/smart-delta/${encodeURIComponent(id)}`);
  const respuesta = rapida.ok
    ? rapida
    : await pedirParaGuardar(`/api/profesor-asistencia/lista/${encodeURIComponent(id)}`);
  return leerAlumnosDeLista(await leer(respuesta));
}
