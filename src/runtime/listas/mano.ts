// Knows in which list somebody is at work: no row may move from under a hand.
import { hayDialogoDelKit } from '../dialogos/abierto';

/** After this time without a press a hand rests. */
export const REPOSO_MS = 3000;

/** Where somebody has last pressed or typed, from the innermost element outwards, and when. */
let ultimaPulsacion = { camino: [] as EventTarget[], cuando: Number.NEGATIVE_INFINITY };
/** The same of the last button or filter. A choice from a `<select>` is no press to the browser. */
let ultimaPeticion = ultimaPulsacion;

const anotarPulsacion = (evento: Event) => {
  ultimaPulsacion = { camino: evento.composedPath(), cuando: performance.now() };
};

const anotarPeticion = (evento: Event) => {
  ultimaPeticion = { camino: evento.composedPath(), cuando: performance.now() };
};

export function escucharPulsaciones(): void {
  const opciones = { capture: true, passive: true };
  for (const tipo of ['pointerdown', 'keydown']) addEventListener(tipo, anotarPulsacion, opciones);
  for (const tipo of ['click', 'input']) addEventListener(tipo, anotarPeticion, opciones);
}

/** Gives the time until hand and keys rest that are at work in a list. Who has gone on to something else has left it. */
export const msQueTrabajanEn = (lista: Element): number =>
  ultimaPulsacion.camino.includes(lista) ? Math.max(0, ultimaPulsacion.cuando + REPOSO_MS - performance.now()) : 0;

/** Nobody reads what has come and presses it sooner: such a press was meant for what stood there before. */
const DEL_OJO_A_LA_MANO_MS = 750;

const seAsientan = new WeakMap<HTMLElement, ReturnType<typeof setTimeout>>();

/** Lets no press through to a place whose content has moved, until people have seen it. */
export function dejarAsentar(lugar: HTMLElement, ms = DEL_OJO_A_LA_MANO_MS): void {
  clearTimeout(seAsientan.get(lugar));
  lugar.style.pointerEvents = 'none';
  const soltar = () => lugar.style.removeProperty('pointer-events');
  seAsientan.set(lugar, setTimeout(soltar, ms));
}

/** Tells whether a place takes no press yet. */
export const seAsienta = (lugar: HTMLElement): boolean => lugar.style.pointerEvents === 'none';

/**
 * Whether somebody has just asked for the rows that come now: with a filter, a page, or the answer to a question that still
 * covers them. A panel's button asks for none: whoever presses it twice would meet a row beneath.
 */
function seAcabanDePedir(lista: Element): boolean {
  const { camino, cuando } = ultimaPeticion;
  const esReciente = performance.now() - cuando < DEL_OJO_A_LA_MANO_MS;
  const tapaLaLista = (uno: EventTarget) =>
    uno instanceof Element && uno.matches('[role$="dialog"]') && !uno.contains(lista);
  return hayDialogoDelKit() || (esReciente && !camino.includes(lista) && !camino.some(tapaLaLista));
}

/** Lets no press through to a list whose rows have moved by themselves, until people have seen it. */
export function dejarAsentarLista(lista: HTMLElement): void {
  if (!seAcabanDePedir(lista)) dejarAsentar(lista);
}
