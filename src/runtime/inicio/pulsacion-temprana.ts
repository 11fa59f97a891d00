/** The screen's buttons. Those of the frame are pressed again by the part of it that answers them. */
const DE_LA_PANTALLA = ':not(.tesmor-top-panel *, .tesmor-sidebar *)';

/** Replays the press on a button that came before it worked. Called once `botones` answer. */
export function atenderPulsacionTemprana(botones = DE_LA_PANTALLA): void {
  const boton = window._tesmorPulsado;
  if (!boton?.isConnected || !boton.matches(botones)) return;
  boton.click();
  window._tesmorPulsado = null;
}
