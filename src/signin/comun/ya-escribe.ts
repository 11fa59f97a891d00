/**
 * Tells whether somebody types already: on a slow phone people do so before the page's script is there. Fields that the
 * browser has filled in have no focus.
 */
export const yaEscribe = (campos: HTMLInputElement[]): boolean =>
  campos.some(({ form, value }) => value !== '' && form?.contains(document.activeElement));
