/**
 * The other side answers while the page is open: `refrescar` runs every so often, and at once when the page is shown again.
 * Where an answer takes longer than that, the next question waits for it.
 */
export function seguirRespuestas(cadaMs: number, refrescar: () => Promise<unknown>): void {
  let preguntando = false;
  const siSirve = async () => {
    if (preguntando || document.hidden || !navigator.onLine) return;
    preguntando = true;
    await refrescar().finally(() => {
      preguntando = false;
    });
  };
  setInterval(siSirve, cadaMs);
  document.addEventListener('visibilitychange', siSirve);
}
