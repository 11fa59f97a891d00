import type { Cola, Ronda } from './cola';

declare global {
  interface DocumentEventMap {
    /** What waited has been sent, or refused, by one of the page's scripts. */
    'tesmor:pendientes-enviados': CustomEvent<{ cola: string; ronda: Ronda }>;
  }
}

export const avisarDelEnvio = (cola: string, ronda: Ronda) =>
  document.dispatchEvent(new CustomEvent('tesmor:pendientes-enviados', { detail: { cola, ronda } }));

/** The frame sends what waits; screens follow. */
export function alEnviarse<Captura extends object>(
  { fila: { nombre } }: Cola<Captura>,
  hacer: (ronda: Ronda<Captura>) => unknown,
): void {
  document.addEventListener('tesmor:pendientes-enviados', ({ detail: { cola, ronda } }) => {
    if (cola === nombre) hacer(ronda as Ronda<Captura>);
  });
}
