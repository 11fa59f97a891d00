import { noChange, render, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { porId } from '../../../runtime/elementos';
import { desplazarHasta, reanimar } from '../../../runtime/movimiento';
import { buscarAlumno, sePuedeMarcar, state } from '../estado';
import { actualizarBotonGuardar } from '../marcas/indicador';
import { momentos } from '../momentos';
import { sinResultados } from './busqueda';
import { actualizarEstadisticas } from './estadisticas';
import { fila } from './fila';
import { estaPulsando, msDesdeElToque, msHastaElReposo } from './mano';
import { alumnosEnOrden, enLugares, todosTienenMarca } from './orden';

/** So long a row shows its new mark before the next student takes its place. */
const DESPEDIDA_MS = 150;
/** So long a student who has come to a place by himself takes no tap: it was meant for the one before him. */
const LLEGADA_MS = 350;
/** So long after a tap another one may be its second half. */
const DOBLE_TOQUE_MS = 500;
/** A slow phone may only now deal with taps that were made before the students moved. */
const REZAGO_MS = 100;

/** As many rows as a phone shows. */
const A_LA_VISTA = 5;
/** As many rows as a phone draws at once without keeping a finger waiting. */
const TANDA = 2;

/** The students' ids in the order on the screen. */
let enPantalla: string[] = [];
/** How many of them have been drawn so far. */
let conFila = 0;
const seVan = new Set<string>();
let cambioDeLugares: ReturnType<typeof setTimeout> | undefined;

const CONTROLES = 'button, select';
const filas = () => [...porId('lista-alumnos').querySelectorAll<HTMLElement>('.alumno-row')];

/** Draws, and puts the keyboard's focus on the student who has come to the same place. */
function conservandoElFoco(dibujar: () => void) {
  const control = document.activeElement;
  const suFila = control?.closest<HTMLElement>('.alumno-row');
  const lugar = suFila ? filas().indexOf(suFila) : -1;
  dibujar();
  if (!control || !suFila || document.activeElement === control) return;
  const cual = [...suFila.querySelectorAll(CONTROLES)].indexOf(control);
  filas()[lugar]?.querySelectorAll<HTMLElement>(CONTROLES)[cual]?.focus({ preventScroll: true });
}

/** Draws the rows from `desde` on, and has the next ones follow. */
function dibujarFilas(desde = 0) {
  const lista = porId('lista-alumnos');
  conFila = Math.max(conFila, TANDA);
  lista.classList.toggle('sin-activar', !sePuedeMarcar());
  render(
    [
      repeat(
        enPantalla.slice(0, conFila).flatMap((id) => buscarAlumno(id) ?? []),
        ({ id }) => id,
        (alumno, i) => (i < desde ? noChange : fila(alumno, i + 1, seVan.has(alumno.id))),
      ),
      sinResultados('lista', 'No se encontraron alumnos'),
    ],
    lista,
  );
  momentos.seDibujaLaLista.ocurre();
  if (conFila < enPantalla.length) setTimeout(dibujarMas);
}

function dibujar() {
  actualizarBotonGuardar();
  actualizarEstadisticas();
  dibujarFilas();
}

/** Draws a few more rows. The first students can be marked meanwhile. */
function dibujarMas() {
  if (conFila >= enPantalla.length) return;
  const desde = conFila;
  conFila += TANDA;
  dibujarFilas(desde);
}

let seAsientan: ReturnType<typeof setTimeout> | undefined;

/** Gives how long a tap may still be meant for whoever stood there before. */
const msDeSobra = () => (msHastaElReposo() ? Math.max(REZAGO_MS, DOBLE_TOQUE_MS - msDesdeElToque()) : LLEGADA_MS);

/** Blocks the rows that now stand where others stood, for a quick second tap. */
function frenarDobleToque(antes: string[]) {
  const llegan = filas().filter(({ hidden }, lugar) => !hidden && antes[lugar] && antes[lugar] !== enPantalla[lugar]);
  if (!llegan.length) return;
  for (const fila of llegan.slice(0, A_LA_VISTA)) fila.classList.add('pointer-events-none');
  clearTimeout(seAsientan);
  seAsientan = setTimeout(() => {
    for (const fila of filas()) fila.classList.remove('pointer-events-none');
  }, msDeSobra());
}

function olvidarCambioDeLugares() {
  clearTimeout(cambioDeLugares);
  cambioDeLugares = undefined;
}

/** Draws the class, and puts each student into his place. */
export function renderizarAlumnos(): void {
  olvidarCambioDeLugares();
  seVan.clear();
  const antes = enPantalla;
  enPantalla = alumnosEnOrden().map(({ id }) => id);
  conservandoElFoco(dibujar);
  frenarDobleToque(antes);
}

/** Draws the class, and leaves everybody in his place. */
export function actualizarAlumnos(): void {
  if (enPantalla.length) dibujar();
}

/** Draws a change that nobody has pressed for. Students go to their places once the teacher's hand rests. */
export function reacomodarAlumnos(): void {
  const espera = enPantalla.length ? msHastaElReposo() : 0;
  if (!espera) {
    renderizarAlumnos();
    return;
  }
  dibujar();
  cambioDeLugares ??= setTimeout(() => {
    cambioDeLugares = undefined;
    reacomodarAlumnos();
  }, espera);
}

function despedir() {
  olvidarCambioDeLugares();
  cambioDeLugares = setTimeout(() => (estaPulsando() ? despedir() : renderizarAlumnos()), DESPEDIDA_MS);
}

/** Draws the class, and makes the places that the teacher sees the lasting ones. */
function fijarLugares() {
  olvidarCambioDeLugares();
  seVan.clear();
  state.alumnos = enLugares(state.alumnos, enPantalla);
  dibujar();
}

/**
 * Shows a student's new mark at once, and a moment later puts his row in its new place. `aMano`: the teacher has pressed
 * for it, and expects the next student there.
 */
export function renderizarMarca(idAlumnado: string, aMano: boolean): void {
  if (enPantalla.length && todosTienenMarca()) fijarLugares();
  else if (!aMano) reacomodarAlumnos();
  else {
    if (enPantalla.at(-1) !== idAlumnado) seVan.add(idAlumnado);
    dibujar();
    despedir();
  }
}

/** Shows something in place of the students: there are none, or none yet. */
export function mostrarSinAlumnos(contenido: TemplateResult): void {
  olvidarCambioDeLugares();
  enPantalla = [];
  conFila = 0;
  render(contenido, porId('lista-alumnos'));
  actualizarEstadisticas();
  momentos.seDibujaLaLista.ocurre();
}

export const filaDe = (idAlumnado: string) =>
  porId('lista-alumnos').querySelector<HTMLElement>(`.alumno-row[data-id="${CSS.escape(idAlumnado)}"]`);

/** Scrolls to a student's row, and makes it stand out for a moment. */
export function resaltarFilaAlumno(idAlumnado: string): void {
  const fila = filaDe(idAlumnado);
  if (!fila) return;
  reanimar(fila, 'scanned-highlight');
  desplazarHasta(fila, 'nearest');
}
