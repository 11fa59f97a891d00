const MINUTO = 60_000;

/**
 * Draws what goes by the clock anew at each minute, and at once when the page is shown again. A phone that comes out of
 * a pocket also asks the server again, where `recargar` says how. Gives a function that ends it.
 */
export function seguirReloj(dibujar: () => unknown, recargar?: () => unknown): () => void {
  const minutero = setInterval(() => document.hidden || dibujar(), MINUTO);
  const alMostrarse = () => {
    if (document.hidden) return;
    dibujar();
    recargar?.();
  };
  document.addEventListener('visibilitychange', alMostrarse);
  return () => {
    clearInterval(minutero);
    document.removeEventListener('visibilitychange', alMostrarse);
  };
}
