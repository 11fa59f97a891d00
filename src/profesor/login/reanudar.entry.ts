// Written into the head of the teachers' sign-in page.
import { reanudarPronto } from '../../signin/comun/reanudar-pronto';
import { hayDocente, INICIO, tokenGuardado } from './sesion-guardada';

reanudarPronto(() => (hayDocente() && tokenGuardado() ? INICIO : undefined));
