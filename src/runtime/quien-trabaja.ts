// Tells whether somebody is at work on the page, so that what opens by itself interrupts nobody.
import { hayAlgoAbierto } from './dialogos/abierto';
import { esperar } from './esperar';

const estaEnUnCampo = () => document.activeElement?.matches('input, textarea, select, [contenteditable]') === true;

/** Whether somebody types, is pressing something, has something open, or reads what the assistant says of the page. */
const hayQuienTrabaja = (): boolean =>
  window.TesmorChatAssistant?.isOpen() === true ||
  document.querySelector(':active') !== null ||
  estaEnUnCampo() ||
  hayAlgoAbierto();

const MANOS = ['pointerdown', 'keydown', 'wheel'];
/** A mouse that moves is on its way to something. */
export const MANOS_Y_RATON = [...MANOS, 'pointermove'];

/** Waits for something. Gives whether nobody has begun to work on the page by then. */
export async function nadieEmpieza(mientras: Promise<unknown>, trabajos = MANOS): Promise<boolean> {
  let haEmpezado = Boolean(window._tesmorPulsado) || document.activeElement !== document.body;
  const empezar = () => {
    haEmpezado = true;
  };
  for (const tipo of trabajos) addEventListener(tipo, empezar, { capture: true, once: true, passive: true });
  await mientras;
  return !haEmpezado && !hayQuienTrabaja();
}

/**
 * Waits for something. Gives whether somebody has gone on to write by then: a dialog that opened now would take the
 * next keys, and Enter would answer it.
 */
export async function siguenEscribiendo(mientras: Promise<unknown>): Promise<boolean> {
  const fin = new AbortController();
  let escriben = false;
  const anotar = () => {
    escriben = true;
  };
  for (const tipo of ['focusin', 'input']) addEventListener(tipo, anotar, { capture: true, signal: fin.signal });
  await mientras.finally(() => fin.abort());
  return escriben && estaEnUnCampo();
}

const PAUSA_MS = 400;
/** Who has not touched anything for so long only looks, though perhaps still in a field. */
const DESCANSO_MS = 5000;

/** Watches for what people do: `descansan` tells whether they have done none of it for a while. */
function vigilarManos(tipos: string[], signal: AbortSignal) {
  let ultima = Date.now();
  const anotar = () => {
    ultima = Date.now();
  };
  for (const tipo of tipos) addEventListener(tipo, anotar, { capture: true, passive: true, signal });
  return { anotar, descansan: () => Date.now() - ultima >= DESCANSO_MS };
}

/**
 * Waits until nobody writes: a dialog that opens by itself would take the next keys, and Enter would answer it unread.
 */
export async function esperarAQuienEscribe(): Promise<void> {
  const fin = new AbortController();
  const manos = vigilarManos(['keydown', 'input'], fin.signal);
  while (estaEnUnCampo() && !manos.descansan()) await esperar(PAUSA_MS);
  fin.abort();
}

/** Waits until somebody only looks at the page: does nothing for a while, is in no field, has nothing open over it. */
export async function esperarAlDescanso(): Promise<void> {
  const fin = new AbortController();
  const manos = vigilarManos([...MANOS_Y_RATON, 'scroll', 'visibilitychange'], fin.signal);
  for (;;) {
    await esperar(PAUSA_MS);
    if (!manos.descansan()) continue;
    if (!document.hidden && !estaEnUnCampo() && !hayAlgoAbierto()) break;
    manos.anotar();
  }
  fin.abort();
}
