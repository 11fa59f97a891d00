import { html, render } from 'lit-html';
import { cargando } from '../avisos/carga';
import { fallo } from '../avisos/fallo';
import { mensajeDe } from '../controles';
import { type Copia, guardarCopia, leerCopia } from '../copias';
import { formatoDeFecha } from '../formato/es-mx';
import { icono } from '../icono';

const momento = formatoDeFecha({
  day: 'numeric',
  month: 'short',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
});

const ultimas = new WeakMap<HTMLElement, unknown>();
const dibujos = new WeakMap<HTMLElement, () => void>();

/** Draws anew what a place shows, without asking again: another page of the list is turned to, or a row ticked. */
export const redibujar = (lugar: HTMLElement): void => dibujos.get(lugar)?.();

const avisoDeCopia = ({ guardada }: Copia<unknown>, motivo: string) => html`
  <p class="tesmor-notice is-mute" role="status">
    ${icono('cloud_off')}<span class="grow">${motivo} Ves los datos del ${momento(new Date(guardada))}.</span>
  </p>`;

/**
 * Fills a place of the page with what the server answers: grey lines until it comes; the reason, and a button that asks
 * again, where it does not. Who asks again meanwhile sees only the last answer. With the key of a `copia` the last good
 * answer is kept on the device: it shows at once, and stays, with its date, when no new one comes.
 */
export async function cargarEn<Datos>(
  lugar: HTMLElement,
  preguntar: () => Promise<Datos>,
  dibujar: (datos: Datos) => unknown,
  copia?: string,
): Promise<void> {
  const pregunta = {};
  ultimas.set(lugar, pregunta);
  const esLaUltima = () => ultimas.get(lugar) === pregunta;
  const poner = (contenido: () => unknown, aviso: unknown = '') => {
    const dibujo = () => {
      render(html`${aviso}${contenido()}`, lugar);
      window.TesmorEnforcePermissions?.();
    };
    dibujos.set(lugar, dibujo);
    dibujo();
  };
  /** Tells whether there is a copy that can be shown. An earlier version of the screen may have kept it. */
  const ponerCopia = (motivo = ''): boolean => {
    const guardada = copia && leerCopia<Datos>(copia);
    if (!guardada) return false;
    try {
      poner(() => dibujar(guardada.datos), motivo && avisoDeCopia(guardada, motivo));
      return true;
    } catch (error) {
      console.warn(`[Tesmor] ${copia} ya no sirve:`, error);
      return false;
    }
  };
  if (!ponerCopia()) poner(() => cargando(5));
  try {
    const datos = await preguntar();
    if (!esLaUltima()) return;
    poner(() => dibujar(datos));
    if (copia) guardarCopia(copia, datos);
  } catch (error) {
    console.warn(`[Tesmor] #${lugar.id} sin datos:`, error);
    const motivo = mensajeDe(error, 'No se pudieron cargar los datos.');
    if (esLaUltima() && !ponerCopia(motivo))
      poner(() => fallo(motivo, () => cargarEn(lugar, preguntar, dibujar, copia)));
  }
}
