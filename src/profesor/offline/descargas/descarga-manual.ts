import { leerContestacion } from '../../../runtime/peticiones/contestacion';
import { traer } from '../../../runtime/peticiones/pedir';
import { esLista, esRegistro, idDe, type Registro, tieneFilas } from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarCifras } from '../../comun/cifras-guardadas';
import type { Alumno } from '../../comun/datos/alumnos';
import { conSusNombres } from '../../comun/datos/clases';
import { leerAlumnosDeLista } from '../../comun/datos/listas';
import { seVaSuProfesor } from '../almacen/copias';
import { escribirEntrada, escribirTexto } from '../almacen/espacio';
import type { OfflineDB, Pedido } from '../almacen/offline-db';
import { Env } from '../entorno';
import {
  type AlAvanzar,
  type Avanzar,
  avisarFallo,
  avisarSinConexion,
  mostrarProgreso,
  mostrarResumen,
} from './progreso';

interface Descargado {
  success: true;
  clasesDescargadas: number;
  alumnosDescargados: number;
  timestamp: string;
}

type ResultadoDeDescarga = Descargado | { success: false; reason: 'offline' } | { success: false; error: string };

const PLAZO_MS = 60_000;

const pedir = (direccion: string): Promise<Response> =>
  traer(Env.resolveApiUrl(direccion), {
    cabeceras: Env.getAuthHeaders({ Accept: 'application/json' }),
    plazo: PLAZO_MS,
  });

async function leer(respuesta: Response): Promise<Registro> {
  if (!respuesta.ok) throw new Error(`${respuesta.url} respondió ${respuesta.status}`);
  const contestada = await leerContestacion(respuesta);
  if (seVaSuProfesor()) throw new Error('La sesión se está cerrando.');
  return contestada;
}

/** One request may fail without stopping the download. */
async function consultar(direccion: string): Promise<Registro | undefined> {
  try {
    return await leer(await pedir(direccion));
  } catch (error) {
    console.warn('[TesmorOffline] Se omite una parte de la descarga:', error);
    return undefined;
  }
}

async function descargarTablero(): Promise<void> {
  const metas = await consultar('/api/profesor-dashboard/targets');
  if (esRegistro(metas?.data)) guardarCifras(metas.data);
  const estadisticas = await consultar('/api/profesor-dashboard/estadisticas');
  if (estadisticas?.data) escribirEntrada('dashboard_stats', estadisticas.data);
}

/** Today's classes; fails when nobody could say which they are. */
async function descargarClases(): Promise<Registro[]> {
  const deInicio = await consultar('/api/profesor-dashboard/clases-hoy');
  if (tieneFilas(deInicio?.data)) return deInicio.data;
  const delPase = await consultar('/api/profesor-asistencia/clases-del-dia');
  const clases = [delPase?.data, deInicio?.data].find(esLista);
  if (!clases) throw new Error('No se obtuvieron las clases de hoy.');
  return clases;
}

/** Stores who is in a class and tells how many they are; nothing when the list did not arrive. */
async function descargarLista(almacen: OfflineDB, id: string, pedido: Pedido): Promise<number | undefined> {
  let alumnos: Alumno[] | undefined;
  try {
    const rapida = await pedir(`/api/profesor-asistencia/smart-delta/${encodeURIComponent(id)}`);
    const respuesta = rapida.ok ? rapida : await pedir(`/api/profesor-asistencia/lista/${encodeURIComponent(id)}`);
    alumnos = leerAlumnosDeLista(await leer(respuesta));
  } catch (error) {
    console.warn(`[TesmorOffline] Sin lista de la clase ${id}:`, error);
  }
  if (alumnos?.length) await almacen.archivarLista(id, alumnos, pedido);
  return alumnos?.length;
}

/** The lists of today's classes, one after the other. */
async function descargarListas(almacen: OfflineDB, clases: Registro[], pedido: Pedido, avanzar: Avanzar) {
  let alumnos = 0;
  /** Classes whose list did not arrive. */
  const faltantes: string[] = [];
  for (const [lugar, clase] of clases.map(conSusNombres).entries()) {
    const id = idDe(clase.Id_Horario_Clase);
    if (!id) continue;
    const numero = lugar + 1;
    const materia = String(clase.Nombre_Materia ?? `Clase ${numero}`);
    avanzar(
      4,
      Math.round(45 + (45 * numero) / clases.length),
      `Descargando lista de alumnos: ${materia}...`,
      `Descargando alumnos: ${materia} (${numero}/${clases.length})...`,
    );
    const descargados = await descargarLista(almacen, id, pedido);
    if (descargados === undefined) faltantes.push(materia);
    alumnos += descargados ?? 0;
  }
  return { alumnos, faltantes };
}

async function descargar(almacen: OfflineDB, avanzar: Avanzar): Promise<Descargado> {
  const pedido = await almacen.empezarPedido();
  avanzar(1, 10, 'Guardando credenciales y perfil...');
  const sesion = await consultar('/api/auth-profesor/verify');
  const perfil = sesion?.profesor ?? sesion?.user;
  if (perfil) localStorage.setItem(CLAVE.profesor, JSON.stringify(perfil));

  avanzar(2, 25, 'Descargando estadísticas y metas...', 'Descargando estadísticas y metas del dashboard...');
  await descargarTablero();

  avanzar(3, 40, 'Consultando horario y clases asignadas...', 'Consultando clases programadas para hoy...');
  const clases = await descargarClases();
  if (clases.length) await almacen.archivarClasesDeHoy(clases);
  const { alumnos, faltantes } = await descargarListas(almacen, clases, pedido, avanzar);

  const timestamp = new Date().toISOString();
  escribirTexto('cache_timestamp', timestamp);
  avanzar(5, 100, 'Caché offline completada', 'Caché offline completada con éxito');
  Env.hapticFeedback('success');
  await mostrarResumen(clases.length, alumnos, faltantes);
  return { success: true, clasesDescargadas: clases.length, alumnosDescargados: alumnos, timestamp };
}

/** Everything that the teacher needs today, fetched in front of their eyes. */
export async function descargarCacheModoOffline(
  almacen: OfflineDB,
  onProgress?: AlAvanzar,
): Promise<ResultadoDeDescarga> {
  if (!navigator.onLine) {
    void avisarSinConexion();
    return { success: false, reason: 'offline' };
  }
  const { avanzar, cerrar } = mostrarProgreso(onProgress);
  try {
    return await descargar(almacen, avanzar);
  } catch (error) {
    console.error('[TesmorOffline] La descarga se detuvo:', error);
    cerrar();
    void avisarFallo();
    return { success: false, error: error instanceof Error ? error.message : String(error) };
  }
}
