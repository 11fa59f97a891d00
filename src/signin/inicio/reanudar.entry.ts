// Written into the head of the start page.
import { reanudarPronto } from '../comun/reanudar-pronto';
import { portalGuardado } from './reanudar';

reanudarPronto(portalGuardado);
