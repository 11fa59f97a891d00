/** Browsers keep the page as it was left, for the back button: by then it may be somebody else who presses it. */
export function olvidarClaveAlSalir(clave: HTMLInputElement): void {
  addEventListener('pagehide', () => {
    clave.value = '';
  });
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) location.reload();
  });
}
