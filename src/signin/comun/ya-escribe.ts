/** On a slow phone people begin to type before the page's script is there. A browser's own filling has no focus. */
export const yaEscribe = (campos: HTMLInputElement[]): boolean =>
  campos.some((campo) => campo === document.activeElement && campo.value !== '');
