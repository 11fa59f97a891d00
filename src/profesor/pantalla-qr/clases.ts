// Today's classes, for both halves of the page.

import { hoy } from '../../runtime/formato/fecha';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { pedirApertura } from '../comun/apertura';
import { clasesGuardadas, guardarClases } from '../comun/copias-de-clases';
import { pedirClasesActivas, pedirClases as pedirClasesDelDia } from '../comun/datos/clases';
import { sinConexion } from '../comun/dispositivo';
import { type Clase, claseActiva, claseDeAhora, claseDelDia } from './clase';

let clases: Clase[] = [];
let contestaron = true;
/** The day whose classes these are. */
let dia = '';

export const hayClases = (): boolean => clases.length > 0;
/** Tells whether the classes are unknown, which is not the same as none. */
export const noSeSabe = (): boolean => !hayClases() && !contestaron;
/** Tells whether the classes are to be loaded again: they are of another day, or have not come. */
export const hayQueCargarlas = (): boolean => dia !== hoy() || noSeSabe();
export const buscarClase = (id: string): Clase | undefined => clases.find((clase) => clase.id === id);
export const idDeAhora = (): string => claseDeAhora(clases)?.id ?? '';

/**
 * Loads the device's copy of the classes, then the server's list. `alTenerlas` is called after each. What comes when
 * the next day has begun to load is dropped.
 */
export async function cargarClasesActivas(alTenerlas: () => void): Promise<void> {
  const pedido = hoy();
  if (dia !== pedido) clases = [];
  dia = pedido;
  const guardadas = await clasesGuardadas(pedido);
  if (dia !== pedido) return;
  if (guardadas?.length) {
    clases = guardadas.map(claseDelDia);
    alTenerlas();
  }
  contestaron = false;
  const nuevas = sinConexion() ? [] : await pedirClases(pedido);
  if (dia !== pedido) return;
  if (nuevas.length) clases = nuevas;
  alTenerlas();
}

/** Asks for the teacher's classes of a day, and which are open. Without any of that day, gives the open ones. */
async function pedirClases(fecha: string): Promise<Clase[]> {
  const [delDia, activas] = await Promise.all([contestada(pedirClasesDelDia(fecha)), contestada(pedirClasesActivas())]);
  const abiertas = activas.map(claseActiva);
  if (!delDia.length) return abiertas;
  void guardarClases(fecha, delDia);
  const ids = new Set(abiertas.map(({ id }) => id));
  return delDia.map(claseDelDia).map((clase) => ({ ...clase, activa: clase.activa || ids.has(clase.id) }));
}

async function contestada<Dato>(pedidas: Promise<Dato[]>): Promise<Dato[]> {
  try {
    const registros = await pedidas;
    contestaron = true;
    return registros;
  } catch (error) {
    console.warn('[Centro QR] Clases sin respuesta del servidor:', error);
    return [];
  }
}

/**
 * Opens the class. Gives the reason if the server refuses, and fails if it doesn't answer: then it hears of it later.
 */
export async function abrirClase(idClase: string): Promise<string | undefined> {
  const respuesta = await (await pedirApertura({ idClase, fecha: hoy() })).tardia;
  if (!respuesta) throw new SinRespuesta();
  return respuesta.aceptada ? undefined : respuesta.mensaje;
}

/** Fills a list with the classes, and keeps the choice. */
export function ponerClases(lista: HTMLSelectElement, ...antes: HTMLOptionElement[]): void {
  const elegida = lista.value;
  const opciones = clases.map(
    ({ id, etiqueta, activa }) => new Option(activa ? `${etiqueta} (En curso)` : etiqueta, id),
  );
  lista.replaceChildren(...antes, ...opciones);
  if (buscarClase(elegida)) lista.value = elegida;
}
