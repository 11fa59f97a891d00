// Runs in the head of the teachers' sign-in page, and leads teachers who are still signed in to their home.
import { reanudarPronto } from '../../signin/comun/reanudar-pronto';
import { hayDocente, INICIO, tokenGuardado } from './sesion-guardada';

reanudarPronto(() => (hayDocente() && tokenGuardado() ? INICIO : undefined));
