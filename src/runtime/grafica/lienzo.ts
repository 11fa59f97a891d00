import Chart from 'chart.js/auto';
import { conEjes } from './con-ejes';
import { redonda } from './redonda';
import { temaEn } from './tema';
import { esRedonda, type Grafica } from './tipos';

/** Those on the page now. */
const lienzos = new Set<Lienzo>();

/** Holds a chart as long as it stands on the page: drawn once, refilled with what comes later. */
class Lienzo extends HTMLElement {
  #grafica?: Grafica;
  #dibujo?: Chart;
  #clase = '';

  set grafica(grafica: Grafica) {
    this.#grafica = grafica;
    if (this.isConnected) this.dibujar();
  }

  connectedCallback(): void {
    lienzos.add(this);
    this.dibujar();
  }

  disconnectedCallback(): void {
    lienzos.delete(this);
    this.#dibujo?.destroy();
    this.#dibujo = undefined;
  }

  dibujar(): void {
    const grafica = this.#grafica;
    const lienzo = this.querySelector('canvas');
    if (!grafica || !lienzo) return;
    if (!Chart) return void traerKit();
    const tema = temaEn(this);
    Object.assign(Chart.defaults.font, { family: tema.letra, size: 13 });
    const { data, options = {}, ...resto } = esRedonda(grafica) ? redonda(grafica, tema) : conEjes(grafica, tema);
    const clase = [resto.type, ...(resto.plugins ?? []).map(({ id }) => id)].join();
    if (this.#dibujo && this.#clase === clase) {
      Object.assign(this.#dibujo, { data, options }).update();
      return;
    }
    this.#dibujo?.destroy();
    this.#dibujo = new Chart(lienzo, { ...resto, data, options });
    this.#clase = clase;
  }
}

const redibujarTodos = () => {
  for (const lienzo of lienzos) lienzo.dibujar();
};

let kit: Promise<unknown> | undefined;

/** The kit is large: it comes with the first chart, after what the page shows before. */
async function traerKit(): Promise<void> {
  kit ??= import('chart.js/auto');
  try {
    await kit;
    redibujarTodos();
  } catch (error) {
    console.warn('[Tesmor] Sin gráficas:', error);
    for (const lienzo of lienzos) lienzo.toggleAttribute('data-sin-kit', true);
  }
}

// Two scripts of one page may both bring this module.
if (!customElements.get('tesmor-lienzo')) {
  customElements.define('tesmor-lienzo', Lienzo);
  new MutationObserver(redibujarTodos).observe(document.documentElement, { attributeFilter: ['class'] });
  document.fonts?.addEventListener('loadingdone', redibujarTodos);
}
