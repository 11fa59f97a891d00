import { OTRO_LUGAR } from '../asistente/al-lado';
import { esEstrecha } from '../disposicion';
import { ajustarAlLugar, closeSidebarMobile, mostrarBotonFlotante, recuperarPlegado } from '../menu/rail-y-cajon';

const ORIENTACION_CAMBIA = 'tesmor-orientation-changing';

/** Puts the menu in the layout that the window has now. */
function acomodar() {
  const estrecha = esEstrecha();
  if (!estrecha) closeSidebarMobile();
  mostrarBotonFlotante(estrecha);
  recuperarPlegado();
}

/**
 * Answers a changed window, not the resize that the menu itself reports to charts when it collapses. A turned phone
 * settles in steps, so it is looked at again.
 */
export function escucharVentana(trasGirar = [80, 240]): void {
  let temporizador: ReturnType<typeof setTimeout> | undefined;

  function alCambiar() {
    document.documentElement.classList.add(ORIENTACION_CAMBIA);
    acomodar();
    clearTimeout(temporizador);
    temporizador = setTimeout(() => document.documentElement.classList.remove(ORIENTACION_CAMBIA), 180);
  }

  const alGirar = (...esperas: number[]) => {
    alCambiar();
    for (const espera of esperas) setTimeout(alCambiar, espera);
  };
  addEventListener('resize', ({ isTrusted }) => isTrusted && alCambiar(), { passive: true });
  addEventListener(OTRO_LUGAR, ajustarAlLugar);
  addEventListener('orientationchange', () => alGirar(...trasGirar), { passive: true });
  window.screen.orientation?.addEventListener?.('change', () => alGirar(120));
}
