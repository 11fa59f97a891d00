import { idDe, type Registro } from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import type { Alumno } from '../../comun/datos/alumnos';
import { copiarAlumno } from '../../comun/datos/alumnos';
import { guardarCifras } from '../../comun/datos/cifras';
import { conSusNombres } from '../../comun/datos/clases';
import { escribirEntrada, escribirTexto } from '../almacen/entradas';
import type { OfflineDB, Pedido } from '../almacen/offline-db';
import { pedirCifras, pedirClases, pedirEstadisticas, pedirLista, pedirProfesor } from '../datos/descargas';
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

async function descargarTablero(): Promise<void> {
  const cifras = await pedirCifras();
  if (cifras) guardarCifras(cifras);
  const estadisticas = await pedirEstadisticas();
  if (estadisticas) escribirEntrada('dashboard_stats', estadisticas);
}

/** Stores a class's students and gives their number; undefined when the list did not arrive. */
async function descargarLista(almacen: OfflineDB, id: string, pedido: Pedido): Promise<number | undefined> {
  let alumnos: Alumno[] | undefined;
  try {
    alumnos = await pedirLista(id);
  } catch (error) {
    console.warn(`[TesmorOffline] Sin lista de la clase ${id}:`, error);
  }
  if (alumnos?.length) await almacen.archivarLista(id, alumnos.map(copiarAlumno), pedido);
  return alumnos?.length;
}

/** Downloads who is in today's classes, one class after the other. */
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
  const perfil = await pedirProfesor();
  if (perfil) localStorage.setItem(CLAVE.profesor, JSON.stringify(perfil));

  avanzar(2, 25, 'Descargando estadísticas y metas...', 'Descargando estadísticas y metas del dashboard...');
  await descargarTablero();

  avanzar(3, 40, 'Consultando horario y clases asignadas...', 'Consultando clases programadas para hoy...');
  const clases = await pedirClases();
  if (clases.length) await almacen.archivarClasesDeHoy(clases);
  const { alumnos, faltantes } = await descargarListas(almacen, clases, pedido, avanzar);

  const timestamp = new Date().toISOString();
  escribirTexto('cache_timestamp', timestamp);
  avanzar(5, 100, 'Caché offline completada', 'Caché offline completada con éxito');
  Env.hapticFeedback('success');
  await mostrarResumen(clases.length, alumnos, faltantes);
  return { success: true, clasesDescargadas: clases.length, alumnosDescargados: alumnos, timestamp };
}

/** Downloads all that a teacher needs today, and shows how far it is. */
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
