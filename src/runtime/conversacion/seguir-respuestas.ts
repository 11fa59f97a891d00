import { repetirALaVista } from '../a-la-vista';

/**
 * Polling: runs `refrescar` every so often, and at once when the page is shown again: the other side answers while it
 * is open. Where an answer takes longer than that, the next question waits for it.
 */
export function seguirRespuestas(cadaMs: number, refrescar: () => Promise<unknown>): void {
  let preguntando = false;
  repetirALaVista(cadaMs, async () => {
    if (preguntando || !navigator.onLine) return;
    preguntando = true;
    await refrescar().finally(() => {
      preguntando = false;
    });
  });
}
