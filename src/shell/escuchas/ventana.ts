import { esEstrecha } from '../disposicion';
import { closeSidebarMobile, mostrarBotonFlotante, restoreSidebarState } from '../menu/rail-y-cajon';

const ORIENTACION_CAMBIA = 'tesmor-orientation-changing';

/** Puts the menu in the layout that the window has now. */
function acomodar() {
  const estrecha = esEstrecha();
  if (!estrecha) closeSidebarMobile();
  mostrarBotonFlotante(estrecha);
  restoreSidebarState();
}

/**
 * Answers a changed window. Collapsing the menu also reports a resize, for charts: the window's size is the same
 * then, and nothing happens here. A turned phone settles in steps, so it is looked at again.
 */
export function escucharVentana(trasGirar = [80, 240]): void {
  let ancho = innerWidth;
  let alto = innerHeight;
  let temporizador: ReturnType<typeof setTimeout> | undefined;

  function alCambiar(forzado = false) {
    if (!forzado && innerWidth === ancho && innerHeight === alto) return;
    ancho = innerWidth;
    alto = innerHeight;
    document.documentElement.classList.add(ORIENTACION_CAMBIA);
    acomodar();
    clearTimeout(temporizador);
    temporizador = setTimeout(() => document.documentElement.classList.remove(ORIENTACION_CAMBIA), 180);
  }

  const alGirar = (...esperas: number[]) => {
    alCambiar(true);
    for (const espera of esperas) setTimeout(alCambiar, espera, true);
  };
  addEventListener('resize', () => alCambiar(), { passive: true });
  addEventListener('orientationchange', () => alGirar(...trasGirar), { passive: true });
  window.screen.orientation?.addEventListener?.('change', () => alGirar(120));
}
