// What opens by itself interrupts nobody.
import { hayAlgoAbierto } from './dialogos/abierto';
import { esperar } from './esperar';

const ENTRE_MIRADAS_MS = 500;

const seVe = (selector: string) =>
  [...document.querySelectorAll(selector)].some((uno) => uno.getClientRects().length > 0);

/** Somebody types, is pressing something, or has something open. */
export const hayQuienTrabaja = (): boolean =>
  document.querySelector(':active') !== null ||
  document.activeElement?.matches('input, textarea, select, [contenteditable]') === true ||
  hayAlgoAbierto();

/**
 * Whether nobody of the page's visitors has begun to work by the time that this is done and the page is there. What went
 * wrong is read first.
 */
export async function nadieEmpieza(mientras: Promise<unknown>): Promise<boolean> {
  let haEmpezado = document.activeElement !== document.body;
  const empezar = () => {
    haEmpezado = true;
  };
  for (const tipo of ['pointerdown', 'keydown']) addEventListener(tipo, empezar, { capture: true, once: true });
  await mientras;
  while (!haEmpezado && seVe('.tesmor-loading')) await esperar(ENTRE_MIRADAS_MS);
  return !haEmpezado && !hayQuienTrabaja() && !seVe('[role="alert"]:not(:empty)');
}
