// Tells whether somebody is at work on the page, so that what opens by itself interrupts nobody.
import { hayAlgoAbierto } from './dialogos/abierto';

/** Whether somebody types, is pressing something, has something open, or reads what the assistant says of the page. */
export const hayQuienTrabaja = (): boolean =>
  window.TesmorChatAssistant?.isOpen() === true ||
  document.querySelector(':active') !== null ||
  document.activeElement?.matches('input, textarea, select, [contenteditable]') === true ||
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
