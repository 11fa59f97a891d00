/** Polling: repeats something every so often while somebody sees the page, and at once when they come back to it. */
export function repetirALaVista(cadaMs: number, hacer: () => unknown): void {
  const siSeVe = () => document.hidden || hacer();
  setInterval(siSeVe, cadaMs);
  document.addEventListener('visibilitychange', siSeVe);
}
