const CADA_MS = 5 * 60_000;

/** Asks again every five minutes while the page is shown. Who comes back to it finds it as it was left. */
export function recargarCadaRato(recargar: () => unknown): void {
  let reloj: ReturnType<typeof setInterval> | undefined;
  const seguir = () => {
    clearInterval(reloj);
    if (!document.hidden) reloj = setInterval(recargar, CADA_MS);
  };
  document.addEventListener('visibilitychange', seguir);
  seguir();
}
