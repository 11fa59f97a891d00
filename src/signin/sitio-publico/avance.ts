import { alCambiarMovimiento, quiereMovimiento } from '../../runtime/movimiento';

const A_LA_VISTA = 0.05;

interface Avance {
  cadaMs: number;
  avanzar: () => void;
  /** Is told when the timer has started anew, or stopped. */
  alCorrer?: (corre: boolean) => void;
  /** Is told when the carousel has come into view, or left it. */
  alVerse?: (seVe: boolean) => void;
}

/**
 * Moves a carousel on by itself, but only while somebody can see it: not in a hidden tab, not out of view, not under
 * the pointer or the keyboard's focus, and never for who wants less motion.
 */
export function avanzarSolo(carrusel: HTMLElement, { cadaMs, avanzar, alCorrer, alVerse }: Avance) {
  let reloj: ReturnType<typeof setInterval> | undefined;
  let enVentana = false;
  let encima = false;

  const seVe = () => enVentana && !document.hidden;

  function detener(): void {
    clearInterval(reloj);
    reloj = undefined;
    alCorrer?.(false);
  }

  function empezar(): void {
    detener();
    if (!seVe() || encima || !quiereMovimiento() || carrusel.querySelector(':focus-visible')) return;
    reloj = setInterval(avanzar, cadaMs);
    alCorrer?.(true);
  }

  function alCambiarVista(): void {
    empezar();
    alVerse?.(seVe());
  }

  new IntersectionObserver(
    ([vista]) => {
      enVentana = (vista?.intersectionRatio ?? 0) >= A_LA_VISTA;
      alCambiarVista();
    },
    { threshold: A_LA_VISTA },
  ).observe(carrusel);
  document.addEventListener('visibilitychange', alCambiarVista);
  alCambiarMovimiento(alCambiarVista);

  const tocar = (dentro: boolean) => () => {
    encima = dentro;
    empezar();
  };
  carrusel.addEventListener('pointerenter', tocar(true));
  carrusel.addEventListener('pointerleave', tocar(false));
  carrusel.addEventListener('focusin', empezar);
  carrusel.addEventListener('focusout', () => setTimeout(empezar)); // the focus may have stayed inside

  return { empezar, detener };
}
