// Loads everything that the home shows: from the server, else from the device's copies.
import { pedirEventos } from '../../runtime/datos/calendario';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { hoy } from '../../runtime/formato/fecha';
import { SinRespuesta, terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { type Corte, cifrasGuardadas, pedirCifras, pedirEstadisticas } from '../comun/datos/cifras';
import { clasesDeHoyGuardadas, pedirClasesDeHoy } from '../comun/datos/clases-de-hoy';
import { copias, sinConexion } from '../comun/dispositivo';
import { mostrarEsperaDeClases, mostrarFalloDeClases } from './clases-hoy';
import { mostrarCache, mostrarConexion } from './conexion';
import { aprender, sabe } from './dibujo';
import type { Inicio } from './estado';
import { mostrarTendencia } from './tendencia';

/** How long the page waits for the server before it says that its figures are a copy. */
const PACIENCIA_MS = 3000;

/** Counts the loads, to drop the stale answers of older ones. */
let cargas = 0;
let dia = '';
/** The session has ended, which the page must not call a lack of network. */
let sinSesion = false;

/**
 * `copia`: the device's copy, since the server does not answer. `mientras`: the same copy, until the server answers.
 */
type Fuente = 'servidor' | 'copia' | 'mientras';

interface Carga<Dato> {
  que: keyof Inicio;
  preguntar: () => Promise<Dato | undefined>;
  recordar: () => Promise<Dato | undefined>;
  poner: (dato: Dato, fuente: Fuente) => void;
  siNadieSabe: (error: unknown) => unknown;
}

/**
 * Asks the server, and shows the device's copy until it answers: stale-while-revalidate. Tells whether it answered.
 */
async function cargar<Dato>({ que, preguntar, recordar, poner, siNadieSabe }: Carga<Dato>): Promise<boolean> {
  const carga = cargas;
  const copia = recordar();
  let contestada = false;
  const ponerCopia = async (fuente: Fuente = 'copia') => {
    const dato = await copia;
    if (dato !== undefined && !contestada && carga === cargas) poner(dato, fuente);
    return dato !== undefined;
  };
  if (sinConexion() && (await ponerCopia())) return false;
  if (!sabe(que)) void ponerCopia('mientras');
  const espera = setTimeout(ponerCopia, PACIENCIA_MS);
  try {
    const dato = await preguntar();
    contestada = true;
    if (dato !== undefined && carga === cargas) poner(dato, 'servidor');
    return dato !== undefined;
  } catch (error) {
    console.warn('[Dashboard] Sin respuesta del servidor:', error);
    if (!(await ponerCopia()) && carga === cargas) await siNadieSabe(error);
    return false;
  } finally {
    clearTimeout(espera);
  }
}

function ponerCifras({ cifras, momento }: Corte, fuente: Fuente): void {
  aprender({ cifras });
  if (fuente === 'mientras') return;
  mostrarCache(fuente === 'copia' ? momento : undefined);
  mostrarTendencia(cifras.tendencia);
}

/** Loads the attendance figures alone, when the request for all figures has failed. */
async function cargarSoloAsistencia(): Promise<void> {
  mostrarTendencia();
  try {
    const cifras = await pedirEstadisticas();
    if (!sabe('cifras')) aprender({ cifras });
  } catch (error) {
    console.warn('[Dashboard] Estadísticas sin respuesta del servidor:', error);
  }
}

/** Asks for the figures. When the session has ended they are empty, not a copy of an earlier day. */
async function pedirCifrasDeLaSesion(): Promise<Corte | undefined> {
  try {
    return await pedirCifras();
  } catch (error) {
    sinSesion = terminoLaSesion(error);
    if (sinSesion) return { cifras: {} };
    throw error;
  }
}

const cargarCifras = (): Promise<boolean> =>
  cargar({
    que: 'cifras',
    preguntar: pedirCifrasDeLaSesion,
    recordar: async () => cifrasGuardadas(),
    poner: ponerCifras,
    siNadieSabe: cargarSoloAsistencia,
  });

const cargarClasesDelDia = (): Promise<boolean> =>
  cargar({
    que: 'clases',
    preguntar: pedirClasesDeHoy,
    recordar: clasesDeHoyGuardadas,
    poner: (clases, fuente) =>
      aprender({
        clases,
        preguntadas: fuente === 'servidor' ? enLaEscuela() : undefined,
        sinServidor: fuente === 'copia',
      }),
    siNadieSabe(error) {
      if (sabe('clases')) return;
      if (terminoLaSesion(error)) return mostrarFalloDeClases('Inicia sesión para ver tus clases de hoy.');
      const nadieContesto = error instanceof SinRespuesta && !error.estado;
      const motivo = nadieContesto
        ? 'Error de conexión al cargar clases.'
        : 'No se pudieron consultar las clases del día.';
      mostrarFalloDeClases(motivo, cargarTodo);
    },
  });

/** Loads the school calendar, which says whether there are classes today. */
const cargarCalendario = (): Promise<boolean> =>
  cargar({
    que: 'calendario',
    preguntar: () => pedirEventos(enLaEscuela(), enLaEscuela()),
    recordar: async () => (await copias()?.obtenerCalendario()) ?? undefined,
    poner: (calendario) => aprender({ calendario }),
    siNadieSabe: () => {},
  });

/** Forgets yesterday's figures and classes, on a page that stayed open overnight. */
function empezarDia(): void {
  dia = hoy();
  aprender({ cifras: undefined, clases: undefined, calendario: undefined });
  mostrarEsperaDeClases();
}

export const esOtroDia = (): boolean => dia !== hoy();

/** Loads the whole page, and tells whether all of it came from the server. */
export async function cargarTodo(): Promise<boolean> {
  const carga = ++cargas;
  sinSesion = false;
  if (esOtroDia()) empezarDia();
  void cargarCalendario();
  const respuestas = await Promise.all([cargarCifras(), cargarClasesDelDia()]);
  const enVivo = respuestas.every(Boolean);
  if (carga === cargas) mostrarConexion(enVivo, sinSesion);
  return enVivo;
}
