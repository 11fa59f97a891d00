import { empiezaDeNuevo } from './empieza-de-nuevo';

/** Class of the document while the browser leaves for the portal: the form does not flash. */
export const REANUDANDO = 'tesmor-fast-resuming';

/** For scripts in a sign-in page's head: whoever is still signed in leaves before anything is drawn. */
export function reanudarPronto(portalGuardado: () => string | undefined): void {
  const portal = empiezaDeNuevo() ? undefined : portalGuardado();
  document.documentElement.classList.toggle(REANUDANDO, portal !== undefined);
  if (portal) location.replace(portal);
}
