/** Shows the service's own logo for schools without one. */
export function prepararLogo(): void {
  const logo = document.getElementById('logo');
  if (!(logo instanceof HTMLImageElement)) return;
  const cambiar = () => {
    logo.src = '/IMG/logo-tesmor.png';
  };
  if (logo.complete && !logo.naturalWidth) cambiar();
  else logo.addEventListener('error', cambiar, { once: true });
}
