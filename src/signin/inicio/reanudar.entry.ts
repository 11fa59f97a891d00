// Written into the head of the start page: whoever is still signed in leaves before anything is drawn.
import { empiezaDeNuevo } from '../comun/empieza-de-nuevo';
import { portalGuardado, REANUDANDO } from './reanudar';

const portal = empiezaDeNuevo() ? undefined : portalGuardado();
document.documentElement.classList.toggle(REANUDANDO, portal !== undefined);
if (portal) location.replace(portal);
