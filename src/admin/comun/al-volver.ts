/** Going back shows a page as the browser kept it. Somebody may have paid, or opened the cash desk, since. */
export const alVolver = (revisar: () => unknown): void =>
  addEventListener('pageshow', ({ persisted }) => persisted && revisar());

/** The same for whoever comes back from another tab, where they may have done so as well. */
export function alVolverAVerla(revisar: () => unknown): void {
  alVolver(revisar);
  document.addEventListener('visibilitychange', () => document.hidden || revisar());
}
