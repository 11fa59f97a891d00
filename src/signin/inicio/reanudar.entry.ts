// Takes people who are still signed in to their portal at once. The build writes this into the start page's head.
import { reanudarPronto } from '../comun/reanudar-pronto';
import { portalGuardado } from './reanudar';

reanudarPronto(portalGuardado);
