import { noChange, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { hayDialogo } from '../../../runtime/dialogos/abierto';
import { porId } from '../../../runtime/elementos';
import { dejarAsentar } from '../../../runtime/listas/mano';
import { desplazarHasta, reanimar } from '../../../runtime/movimiento';
import type { Alumno } from '../../comun/datos/alumnos';
import { buscarAlumno, cambiar, sePuedeMarcar, state } from '../estado';
import { momentos } from '../momentos';
import { hayBusqueda, sinResultados } from './busqueda';
import { fila } from './fila';
import { DOBLE_TOQUE_MS, dondeEstaElDedo, estaPulsando, msDesdeElToque, msHastaElReposo } from './mano';
import { recordarLugares } from './mirada';
import { alumnosDesde, alumnosEnOrden, conLosQueFaltanEn, enLugares, faltaMarcar, todosTienenMarca } from './orden';

/** So long a row shows its new mark before the next student takes its place. */
const DESPEDIDA_MS = 150;
/** A slow phone may only now deal with taps that were made before the students moved. */
const REZAGO_MS = 100;

/** As many rows as a phone draws at once without keeping a finger waiting. */
const TANDA = 2;

/** The students' ids as they were drawn last. */
let enPantalla: readonly string[] = [];
/** How many of them have been drawn so far. */
let conFila = 0;
const seVan = new Set<string>();
let cambioDeLugares: ReturnType<typeof setTimeout> | undefined;

/** The place under the teacher's finger, where the next student is about to come. */
let bajoElDedo: number | undefined;
/** She has just pressed for a mark: nothing may keep it from showing. */
let esperaSuMarca = false;

const CONTROLES = 'button, label, select';
const filas = () => [...porId('lista-alumnos').querySelectorAll<HTMLElement>('.alumno-row')];

/** Gives the places that the teacher sees; none while something covers the list. */
function lugaresALaVista(): number[] {
  if (hayDialogo()) return [];
  const { bottom } = porId('encabezado-clase').getBoundingClientRect();
  const barra = document.getElementById('tesmor-native-tabbar')?.getBoundingClientRect().top || innerHeight;
  return filas().flatMap((fila, lugar) => {
    const { top, height } = fila.getBoundingClientRect();
    const medio = top + height / 2;
    return height && medio > bottom && medio < barra ? [lugar] : [];
  });
}

/** Draws, and scrolls as far as rows above have become higher or lower: the one in this place stays where it is. */
function conLugarFijo(lugar: number, dibujar: () => void) {
  const altura = () => filas()[lugar]?.offsetTop ?? 0; // a row that leaves has become smaller: that doesn't count
  const antes = altura();
  dibujar();
  const movida = altura() - antes;
  if (antes && movida && movida !== -antes) scrollBy({ top: movida, behavior: 'instant' });
}

/** Tells whether the finger that pressed last is still at this place: she may have scrolled since, or gone on elsewhere. */
function tieneElDedo(lugar: number): boolean {
  const fila = filas()[lugar]?.getBoundingClientRect();
  const dedo = dondeEstaElDedo();
  return fila !== undefined && dedo !== undefined && fila.top < dedo && dedo < fila.bottom;
}

/** Scrolls where the marks in this place have missed the finger: with large text a long name stands higher than others. */
function ponerBajoElDedo(lugar: number) {
  const marca = filas()[lugar]?.querySelector('.btn-presente')?.getBoundingClientRect();
  const dedo = dondeEstaElDedo();
  if (!marca?.height || dedo === undefined) return;
  const lejos = marca.top + marca.height / 2 - dedo;
  if (Math.abs(lejos) > marca.height / 3) scrollBy({ top: lejos, behavior: 'instant' });
}

/**
 * Draws, and has whoever marks by keys go on with the student who has come to the same place. After a press nobody has the
 * focus: the space bar, pressed to read on, would mark him, too.
 */
function conservandoElFoco(dibujar: () => void) {
  const control = document.activeElement as HTMLElement;
  const suFila = control.closest<HTMLElement>('.alumno-row');
  const lugar = suFila ? filas().indexOf(suFila) : -1;
  const { title } = control; // what it does
  dibujar();
  if (!suFila || (filas()[lugar] === suFila && control.title === title)) return;
  if (window._tesmorMano === 'pulsa') return control.blur();
  const cual = [...suFila.querySelectorAll(CONTROLES)].indexOf(control);
  filas()[lugar]?.querySelectorAll<HTMLElement>(CONTROLES)[cual]?.focus({ preventScroll: true });
}

let filasPorVenir: ReturnType<typeof setTimeout> | undefined;

/** Draws a student's row, unless it is to stay as it is: who has left the class fades there. */
function filaDeAhora(id: string, i: number) {
  const alumno = buscarAlumno(id);
  const espera = state.porApuntar[id] && filaDe(id);
  return alumno && !espera ? fila(alumno, i + 1, seVan.has(id)) : noChange;
}

/** Draws the rows from `desde` on, and has the next ones follow. */
function dibujarFilas(desde = 0) {
  conFila = Math.max(conFila, TANDA);
  render(
    [
      repeat(
        enPantalla.slice(0, conFila),
        (id) => id,
        (id, i) => (i < desde ? noChange : filaDeAhora(id, i)),
      ),
      sinResultados('lista', 'No se encontraron alumnos'),
    ],
    porId('lista-alumnos'),
  );
  momentos.seDibujaLaLista.ocurre();
  clearTimeout(filasPorVenir);
  if (conFila < enPantalla.length) filasPorVenir = setTimeout(dibujarMas);
}

/** Draws a few more rows. The first students can be marked meanwhile. */
function dibujarMas() {
  const desde = conFila;
  conFila += TANDA;
  dibujarFilas(desde);
}

/** Draws the students in their places, or what shows while there are none. */
export function dibujarLista(): void {
  const antes = enPantalla;
  enPantalla = state.lugares;
  porId('lista-alumnos').classList.toggle('sin-activar', !sePuedeMarcar());
  if (!enPantalla.length) {
    olvidarCambioDeLugares();
    clearTimeout(filasPorVenir);
    conFila = 0;
    render(state.sinAlumnos, porId('lista-alumnos'));
    momentos.seDibujaLaLista.ocurre();
    return;
  }
  if (antes !== enPantalla) recordarLugares(filas().filter((fila) => !fila.matches('.se-va'))); // she is done with who leaves
  const dibujar = () => conservandoElFoco(dibujarFilas);
  const lugar = esperaSuMarca ? 0 : (bajoElDedo ?? lugaresALaVista()[0] ?? 0);
  const conElDedo = bajoElDedo !== undefined && tieneElDedo(bajoElDedo);
  if (lugar) conLugarFijo(lugar, dibujar);
  else dibujar();
  if (conElDedo) ponerBajoElDedo(lugar);
  frenarToques(antes, lugar, conElDedo);
  esperaSuMarca = false;
  bajoElDedo = undefined;
}

/**
 * Blocks the rows that now stand where others stood, until she has seen that. Who has come to a finger that stays in its place
 * only waits for the second half of a double tap. `desde`: the first place that she sees.
 */
function frenarToques(antes: readonly string[], desde: number, conElDedo: boolean) {
  const todas = filas();
  const seMovio = (lugar: number) => lugar >= desde && antes[lugar] && antes[lugar] !== enPantalla[lugar];
  const llegan = todas.filter((fila, lugar) => seMovio(lugar) && fila.getBoundingClientRect().top < innerHeight);
  for (const fila of llegan)
    if (conElDedo && fila === todas[desde]) dejarAsentar(fila, Math.max(REZAGO_MS, DOBLE_TOQUE_MS - msDesdeElToque()));
    else dejarAsentar(fila);
}

function olvidarCambioDeLugares() {
  clearTimeout(cambioDeLugares);
  cambioDeLugares = undefined;
}

function ponerLugares(alumnos: readonly Alumno[]) {
  olvidarCambioDeLugares();
  seVan.clear();
  cambiar().lugares = alumnos.map(({ id }) => id);
}

/** Puts each student into his place. This doesn't follow by itself: no row may move from under the teacher's finger. */
export const acomodarAlumnos = (): void => ponerLugares(alumnosEnOrden());

/** Brings those without a mark into view, but moves none of them whom the teacher sees, nor who stands above. */
function acomodarDebajoDeLaVista() {
  const vistos = lugaresALaVista();
  const alumnos = enLugares(state.alumnos, state.lugares);
  const ultimo = vistos.filter((lugar) => alumnos.slice(lugar, lugar + 1).some(faltaMarcar)).at(-1);
  const desde = ultimo === undefined ? vistos[0] : ultimo + 1;
  if (desde) ponerLugares(alumnosDesde(desde, seVan));
  else acomodarAlumnos();
}

/** Puts the students into their places after a change that nobody has pressed for, once the teacher's hand rests. */
export function reacomodarAlumnos(): void {
  const espera = state.lugares.length ? msHastaElReposo() : 0;
  if (!espera) {
    acomodarDebajoDeLaVista();
    return;
  }
  cambiar().lugares = state.lugares.filter(buscarAlumno);
  cambioDeLugares ??= setTimeout(() => {
    cambioDeLugares = undefined;
    reacomodarAlumnos();
  }, espera);
}

/** Has the next one without a mark come to where the teacher has pressed. On the seat map all stay in their seats. */
function traerAlSiguiente() {
  const lugar = state.lugares.findIndex((id) => seVan.has(id));
  if (lugar < 0 || state.vistaActual === 'mapa') return acomodarAlumnos();
  const alumnos = alumnosDesde(lugar, seVan);
  const quedaAlguien = hayBusqueda() || alumnos.slice(lugar).some(faltaMarcar);
  ponerLugares(quedaAlguien ? alumnos : conLosQueFaltanEn(lugar, alumnos));
  bajoElDedo = lugar;
}

function despedir() {
  olvidarCambioDeLugares();
  cambioDeLugares = setTimeout(() => (estaPulsando() ? despedir() : traerAlSiguiente()), DESPEDIDA_MS);
}

/** Makes the places that the teacher sees the lasting ones. */
function fijarLugares() {
  olvidarCambioDeLugares();
  seVan.clear();
  cambiar().alumnos = enLugares(state.alumnos, state.lugares);
}

/**
 * Puts a student whose mark is new into his place a moment later. `aMano`: the teacher has pressed for the mark, and expects
 * the next student there.
 */
export function darPaso(idAlumnado: string, aMano: boolean): void {
  esperaSuMarca = aMano;
  if (state.lugares.length && todosTienenMarca()) fijarLugares();
  else if (!aMano) reacomodarAlumnos();
  else {
    seVan.add(idAlumnado);
    despedir();
  }
}

export const filaDe = (idAlumnado: string) =>
  porId('lista-alumnos').querySelector<HTMLElement>(`.alumno-row[data-id="${CSS.escape(idAlumnado)}"]`);

/** Makes a student's row stand out for a moment, and gives it. */
export async function iluminarFila(idAlumnado: string): Promise<HTMLElement | null> {
  await undefined; // he may have changed just now, and is drawn first
  const fila = filaDe(idAlumnado);
  if (fila) reanimar(fila, 'scanned-highlight');
  return fila;
}

/** Shows the row of a student for whom the teacher has just done something. */
export async function resaltarFilaAlumno(idAlumnado: string): Promise<void> {
  const fila = await iluminarFila(idAlumnado);
  if (fila) desplazarHasta(fila, 'nearest');
}
