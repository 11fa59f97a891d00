import type { Cola, Ronda } from './cola';

declare global {
  interface DocumentEventMap {
    /** One of the page's scripts has sent a queue. */
    'tesmor:pendientes-enviados': CustomEvent<{ cola: string; ronda: Ronda }>;
  }
}

export const avisarDelEnvio = (cola: string, ronda: Ronda) =>
  document.dispatchEvent(new CustomEvent('tesmor:pendientes-enviados', { detail: { cola, ronda } }));

/** Calls a screen when the frame has sent its queue. */
export function alEnviarse<Captura extends object>(
  { reglas: { nombre } }: Cola<Captura>,
  hacer: (ronda: Ronda<Captura>) => unknown,
): void {
  document.addEventListener('tesmor:pendientes-enviados', ({ detail: { cola, ronda } }) => {
    if (cola === nombre) hacer(ronda as Ronda<Captura>);
  });
}
