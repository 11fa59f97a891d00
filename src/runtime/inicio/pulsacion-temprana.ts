/** The frame listens before the screen does. */
const DEL_MARCO = '.tesmor-top-panel, .tesmor-sidebar';

/** Presses what was pressed before this page could listen. */
export function atenderPulsacionTemprana(): void {
  const boton = window._tesmorPulsado?.();
  if (boton?.isConnected && !boton.closest(DEL_MARCO)) boton.click();
}
