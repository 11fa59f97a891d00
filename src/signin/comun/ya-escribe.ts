/**
 * On a slow phone people type, and even press the button, before the page's script is there. A browser's own filling has no
 * focus.
 */
export const yaEscribe = (campos: HTMLInputElement[]): boolean =>
  campos.some(({ form, value }) => value !== '' && form?.contains(document.activeElement));
