/** Going back shows a page as the browser kept it. Somebody may have paid, or opened the cash desk, since. */
export const alVolver = (revisar: () => unknown): void =>
  addEventListener('pageshow', ({ persisted }) => persisted && revisar());
