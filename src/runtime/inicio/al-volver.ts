/** Going back shows a page as the browser kept it: much may have changed since. */
export const alVolver = (revisar: () => unknown): void =>
  addEventListener('pageshow', ({ persisted }) => persisted && revisar());

/** The same for whoever comes back from another tab or app. */
export function alVolverAVerla(revisar: () => unknown): void {
  alVolver(revisar);
  document.addEventListener('visibilitychange', () => document.hidden || revisar());
}

/** By then it may be somebody else who presses the back button. */
export const recargarAlVolver = (): void => alVolver(() => location.reload());
