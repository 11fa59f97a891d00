import { desplazarHasta } from '../../../runtime/movimiento';

const cabezaDe = (tarjeta: Element) => tarjeta.querySelector('[aria-expanded]');

export function abrirTarjeta(tarjeta: HTMLElement, abierta: boolean): void {
  tarjeta.dataset.expanded = String(abierta);
  cabezaDe(tarjeta)?.setAttribute('aria-expanded', String(abierta));
}

/** Lets the cards of `tarjetaPlegable` open by their header, one at a time. */
export function prepararAcordeon(clase: string): void {
  const tarjetas = document.querySelectorAll<HTMLElement>(`.${clase}`);
  for (const tarjeta of tarjetas)
    cabezaDe(tarjeta)?.addEventListener('click', () => {
      const abierta = tarjeta.dataset.expanded !== 'true';
      for (const otra of tarjetas) if (otra.dataset.expanded === 'true') abrirTarjeta(otra, false);
      abrirTarjeta(tarjeta, abierta);
      // A long card above may just have closed, and taken this one out of sight.
      desplazarHasta(tarjeta.firstElementChild ?? tarjeta, 'nearest');
    });
}
