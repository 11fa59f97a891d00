/** Runs `revisar` when somebody goes back to the page as the browser kept it: much may have changed since. */
export const alVolver = (revisar: () => unknown): void =>
  addEventListener('pageshow', ({ persisted }) => persisted && revisar());

/** Runs `revisar` when somebody goes back to the page, or comes back from another tab or app. */
export function alVolverAVerla(revisar: () => unknown): void {
  alVolver(revisar);
  document.addEventListener('visibilitychange', () => document.hidden || revisar());
}

/** Loads the page anew when somebody goes back to it, who may be another person by then. */
export const recargarAlVolver = (): void => alVolver(() => location.reload());
