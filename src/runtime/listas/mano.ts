// Follows people's hands on lists: no row may move from under them.

/** A finger that stays down longer presses nothing: it scrolls or selects. */
const PULSACION_MS = 700;
/** After this time without a touch the hand rests. */
const REPOSO_MS = 3000;

let ultimoToque = Number.NEGATIVE_INFINITY;
let pulsa = false;
let alturaDelDedo: number | undefined;

export const msDesdeElToque = (): number => performance.now() - ultimoToque;

/** Tells whether a finger is down that will press the row under it. */
export const estaPulsando = (): boolean => pulsa && msDesdeElToque() < PULSACION_MS;

/** Gives the time until the hand rests. */
export const msHastaElReposo = (): number => Math.max(0, REPOSO_MS - msDesdeElToque());

/** Gives how far up on the screen the finger has pressed last. Who presses keys has none there. */
export const dondeEstaElDedo = (): number | undefined => alturaDelDedo;

export function seguirMano(lista: HTMLElement): void {
  lista.addEventListener('pointerdown', ({ clientY }) => {
    ultimoToque = performance.now();
    pulsa = true;
    alturaDelDedo = clientY;
  });
  lista.addEventListener('keydown', () => {
    ultimoToque = performance.now();
    alturaDelDedo = undefined;
  });
  for (const fin of ['click', 'pointercancel'])
    lista.addEventListener(fin, () => {
      pulsa = false;
    });
}

/** Where somebody has last pressed or typed, from the innermost element outwards, and when. */
let ultimaMano = { camino: [] as EventTarget[], cuando: Number.NEGATIVE_INFINITY };

const anotarMano = (evento: Event) => {
  ultimaMano = { camino: evento.composedPath(), cuando: performance.now() };
};

export function seguirManos(): void {
  for (const tipo of ['pointerdown', 'keydown']) addEventListener(tipo, anotarMano, { capture: true, passive: true });
}

/** Gives the time until hand and keys rest that are at work in a list. Who has gone on to something else has left it. */
export const msQueTrabajanEn = (lista: Element): number =>
  ultimaMano.camino.includes(lista) ? Math.max(0, ultimaMano.cuando + REPOSO_MS - performance.now()) : 0;

/** Nobody reads what has come and presses it sooner: such a press was meant for what stood there before. */
const DEL_OJO_A_LA_MANO_MS = 750;

const seAsientan = new WeakMap<HTMLElement, ReturnType<typeof setTimeout>>();

/** Lets no press through to a place whose content has moved, until people have seen it. */
export function dejarAsentar(lugar: HTMLElement): void {
  clearTimeout(seAsientan.get(lugar));
  lugar.style.pointerEvents = 'none';
  const soltar = () => lugar.style.removeProperty('pointer-events');
  seAsientan.set(lugar, setTimeout(soltar, DEL_OJO_A_LA_MANO_MS));
}
