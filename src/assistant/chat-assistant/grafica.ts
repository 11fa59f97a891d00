import type { Chart, ChartConfiguration } from 'chart.js';
import type { Grafica } from '../../runtime/datos/asistente';
import { quiereMovimiento } from '../../runtime/movimiento';

const areas = new WeakMap<Grafica, HTMLElement>();

async function dibujar(lienzo: HTMLCanvasElement, { type, data, options }: Grafica): Promise<Chart | undefined> {
  try {
    const { default: Kit } = await import('chart.js/auto');
    const propias = { maintainAspectRatio: false, ...(!quiereMovimiento() && { animation: false }) };
    return new Kit(lienzo, { type, data, options: { ...propias, ...options } } as unknown as ChartConfiguration);
  } catch (error) {
    console.warn('[Tesmor Chat] Sin gráfica:', error);
    lienzo.replaceWith('La gráfica no se pudo mostrar.');
    return undefined;
  }
}

/** Draws a chart as the server describes it to the kit, once, however often the conversation is drawn. */
export function areaDeGrafica(grafica: Grafica): HTMLElement {
  const hecha = areas.get(grafica);
  if (hecha) return hecha;
  const area = document.createElement('div');
  area.className = 'chat-chart';
  const lienzo = document.createElement('canvas');
  lienzo.role = 'img';
  lienzo.ariaLabel = 'Gráfica de la respuesta';
  area.append(lienzo);
  areas.set(grafica, area);
  void dibujar(lienzo, grafica);
  return area;
}
