const menosMovimiento = matchMedia('(prefers-reduced-motion: reduce)');

export const quiereMovimiento = (): boolean => !menosMovimiento.matches;

export const alCambiarMovimiento = (accion: () => void): void => menosMovimiento.addEventListener('change', accion);

export const desplazarHasta = (lugar: Element): void =>
  lugar.scrollIntoView({ behavior: quiereMovimiento() ? 'smooth' : 'instant', block: 'start' });
