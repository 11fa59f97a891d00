/** Gives one element of the page the whole screen, or takes it back. */
export async function alternarPantallaCompleta(elemento: Element): Promise<void> {
  try {
    if (document.fullscreenElement) await document.exitFullscreen();
    else await elemento.requestFullscreen();
  } catch (error) {
    console.warn('Sin pantalla completa:', error);
  }
}

export async function salirDePantallaCompleta(): Promise<void> {
  if (document.fullscreenElement) await alternarPantallaCompleta(document.fullscreenElement);
}
