import { render } from 'lit-html';
import { cargando } from '../avisos/carga';
import { fallo } from '../avisos/fallo';
import { mensajeDe } from '../controles';

const ultimas = new WeakMap<HTMLElement, unknown>();

/**
 * Fills a place of the page with what the server answers: grey lines until it comes; the reason, and a button that asks
 * again, where it does not. Who asks again meanwhile sees only the last answer.
 */
export async function cargarEn<Datos>(
  lugar: HTMLElement,
  preguntar: () => Promise<Datos>,
  dibujar: (datos: Datos) => unknown,
): Promise<void> {
  const pregunta = {};
  ultimas.set(lugar, pregunta);
  render(cargando(5), lugar);
  try {
    const datos = await preguntar();
    if (ultimas.get(lugar) !== pregunta) return;
    render(dibujar(datos), lugar);
    window.TesmorEnforcePermissions?.();
  } catch (error) {
    console.warn(`[Tesmor] #${lugar.id} sin datos:`, error);
    if (ultimas.get(lugar) !== pregunta) return;
    const otraVez = () => cargarEn(lugar, preguntar, dibujar);
    render(fallo(mensajeDe(error, 'No se pudieron cargar los datos.'), otraVez), lugar);
  }
}
