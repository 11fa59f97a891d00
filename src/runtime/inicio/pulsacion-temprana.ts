/** The frame's own controls are answered by whatever part of it makes them work. */
const DE_LA_PANTALLA = ':not(.tesmor-top-panel *, .tesmor-sidebar *)';

/** For whoever has just made these buttons work: presses the one that was pressed before that. */
export function atenderPulsacionTemprana(botones = DE_LA_PANTALLA): void {
  const boton = window._tesmorPulsado;
  if (!boton?.isConnected || !boton.matches(botones)) return;
  boton.click();
  window._tesmorPulsado = null;
}
