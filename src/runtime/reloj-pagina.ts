const MINUTO = 60_000;

/**
 * Draws what goes by the clock anew at each minute, and at once when the page is shown again. A phone that comes out of
 * a pocket also asks the server again, where `recargar` says how.
 */
export function seguirReloj(dibujar: () => unknown, recargar?: () => unknown): void {
  setInterval(() => document.hidden || dibujar(), MINUTO);
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) return;
    dibujar();
    recargar?.();
  });
}
