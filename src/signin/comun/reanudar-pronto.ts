import { empiezaDeNuevo } from './empieza-de-nuevo';

/** The document's class while the browser leaves for the portal, so that the form does not flash. */
export const REANUDANDO = 'tesmor-fast-resuming';

/** Takes people who are still signed in to their portal before anything is drawn. Runs in a sign-in page's head. */
export function reanudarPronto(portalGuardado: () => string | undefined): void {
  const portal = empiezaDeNuevo() ? undefined : portalGuardado();
  document.documentElement.classList.toggle(REANUDANDO, portal !== undefined);
  if (portal) location.replace(portal);
}
