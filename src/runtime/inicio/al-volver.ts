/** Browsers keep a page as it was left, for the back button: by then it may be somebody else who presses it. */
export const recargarAlVolver = (): void =>
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) location.reload();
  });
