/** Makes the page dark or light. The style sheets look at both elements. */
export function ponerTema(oscuro: boolean): void {
  document.body.classList.toggle('tesmor-dark-theme', oscuro);
  for (const clase of ['tesmor-dark-theme', 'dark']) document.documentElement.classList.toggle(clase, oscuro);
}
