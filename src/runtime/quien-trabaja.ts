// Tells whether somebody is at work on the page, so that what opens by itself interrupts nobody.
import { hayAlgoAbierto } from './dialogos/abierto';
import { esperar } from './esperar';

const estaEnUnCampo = () => document.activeElement?.matches('input, textarea, select, [contenteditable]') === true;

/** Whether somebody types, is pressing something, has something open, or reads what the assistant says of the page. */
export const hayQuienTrabaja = (): boolean =>
  window.TesmorChatAssistant?.isOpen() === true ||
  document.querySelector(':active') !== null ||
  estaEnUnCampo() ||
  hayAlgoAbierto();

/** Waits for something. Gives whether nobody has begun to work on the page by then. */
export async function nadieEmpieza(mientras: Promise<unknown>): Promise<boolean> {
  let haEmpezado = Boolean(window._tesmorPulsado) || document.activeElement !== document.body;
  const empezar = () => {
    haEmpezado = true;
  };
  for (const tipo of ['pointerdown', 'keydown']) addEventListener(tipo, empezar, { capture: true, once: true });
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
/** Who has not touched a key for so long has stopped writing, and is only still in the field. */
const DESCANSO_MS = 5000;

/**
 * Waits until nobody writes: a dialog that opens by itself would take the next keys, and Enter would answer it unread.
 */
export async function esperarAQuienEscribe(): Promise<void> {
  const fin = new AbortController();
  let ultimaTecla = Date.now();
  const anotar = () => {
    ultimaTecla = Date.now();
  };
  for (const tipo of ['keydown', 'input']) addEventListener(tipo, anotar, { capture: true, signal: fin.signal });
  while (estaEnUnCampo() && Date.now() - ultimaTecla < DESCANSO_MS) await esperar(PAUSA_MS);
  fin.abort();
}
