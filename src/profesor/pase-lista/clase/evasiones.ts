import { porId } from '../../../runtime/elementos';
import { pedirEvasiones } from '../../comun/datos/plantel';
import { cambiar } from '../estado';
import { msHastaElReposo } from '../filas/mano';
import { type Sesion, sigueAbierta } from '../sesion';

let espera: ReturnType<typeof setTimeout> | undefined;

/**
 * Counts anew who is at school and not in class, as saved marks have changed that. Waits until the teacher's hand rests; where
 * the notice takes a line of its own, the page scrolls, and the rows stay where they are.
 */
export function contarEvasiones(sesion: Sesion): void {
  clearTimeout(espera);
  espera = setTimeout(async () => {
    if (!sigueAbierta(sesion)) return;
    const evasiones = await pedirEvasiones(sesion).catch(() => undefined);
    if (!evasiones || !sigueAbierta(sesion)) return;
    if (msHastaElReposo()) return contarEvasiones(sesion);
    const altura = () => porId('barra-lista').getBoundingClientRect().top;
    const antes = altura();
    cambiar().evasiones = evasiones.length;
    await undefined; // drawn by now
    scrollBy({ top: altura() - antes, behavior: 'instant' });
  }, msHastaElReposo());
}
