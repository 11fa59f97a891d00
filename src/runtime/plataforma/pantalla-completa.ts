import { mostrar, porId } from '../elementos';

/** Gives one element of the page the whole screen, or takes it back. */
export async function alternarPantallaCompleta(elemento: Element): Promise<void> {
  try {
    if (document.fullscreenElement) await document.exitFullscreen();
    else await elemento.requestFullscreen();
  } catch (error) {
    console.warn('Sin pantalla completa:', error);
  }
}

/** Has a button give the element the whole screen. iPhones give it to no page: the button is hidden there. */
export function ofrecerPantallaCompleta(idDelBoton: string, elemento: Element): void {
  mostrar(document.fullscreenEnabled, idDelBoton);
  porId(idDelBoton).addEventListener('click', () => alternarPantallaCompleta(elemento));
}

export async function salirDePantallaCompleta(): Promise<void> {
  if (document.fullscreenElement) await alternarPantallaCompleta(document.fullscreenElement);
}
