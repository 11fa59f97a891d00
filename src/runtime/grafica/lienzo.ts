import Chart from 'chart.js/auto';
import { esperar } from '../esperar';
import { conEjes } from './con-ejes';
import { redonda } from './redonda';
import { temaEn } from './tema';
import { esRedonda, type Grafica } from './tipos';

/** Pixels that a card leaves a chart between the margins of a sheet. */
const ANCHO_EN_PAPEL = 680;
/** Height with which two charts fit on a sheet. */
const ALTO_EN_PAPEL = 280;

/** All charts on the page now. */
const lienzos = new Set<Lienzo>();

/** Charts near the screen that have something new to show. */
const enEspera = new Set<Lienzo>();

const vigia = new IntersectionObserver(
  (vistas) => {
    for (const { target, isIntersecting } of vistas) {
      if (!isIntersecting) continue;
      vigia.unobserve(target);
      enEspera.add(target as Lienzo);
    }
    if (enEspera.size) void dibujarLosQueEsperan();
  },
  { rootMargin: '50%' },
);

/** Holds a chart as long as it stands on the page: drawn once, refilled with what comes later. */
class Lienzo extends HTMLElement {
  #grafica?: Grafica;
  #dibujo?: Chart;
  #clase = '';

  set grafica(grafica: Grafica) {
    this.#grafica = grafica;
    if (this.isConnected) vigia.observe(this);
  }

  connectedCallback(): void {
    lienzos.add(this);
    vigia.observe(this);
  }

  disconnectedCallback(): void {
    lienzos.delete(this);
    enEspera.delete(this);
    vigia.unobserve(this);
    this.#dibujo?.destroy();
    this.#dibujo = undefined;
  }

  /** Draws it as large as a sheet shows it: a wider picture would be shrunk, and its letters too. */
  dibujarParaPapel(): void {
    this.dibujar(temaEn(document.documentElement)); // its own is for the screen's contrast theme
    if (!this.#grafica || esRedonda(this.#grafica)) return;
    const { clientWidth, clientHeight } = this;
    const alto = this.#grafica.tipo === 'horizontales' ? clientHeight : Math.min(clientHeight, ALTO_EN_PAPEL);
    this.#dibujo?.resize(Math.min(clientWidth, ANCHO_EN_PAPEL), alto);
  }

  volverALaPantalla(): void {
    if (!this.#dibujo) return;
    this.dibujar();
    this.#dibujo.resize();
  }

  dibujar(tema = temaEn(this)): void {
    const grafica = this.#grafica;
    const lienzo = this.querySelector('canvas');
    if (!grafica || !lienzo) return;
    this.removeAttribute('data-sin-kit');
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

/** Shows in words what the charts would, where the kit doesn't come. */
const leerSinKit = () => {
  for (const lienzo of lienzos) lienzo.toggleAttribute('data-sin-kit', true);
};

/** Draws the waiting charts, for whose first one the large kit comes. Between two the page answers to touch. */
async function dibujarLosQueEsperan(): Promise<void> {
  try {
    if (!Chart) await import('chart.js/auto');
  } catch (error) {
    console.warn('[Tesmor] Sin gráficas:', error);
    return leerSinKit();
  }
  for (const lienzo of enEspera) {
    await esperar(0);
    if (enEspera.delete(lienzo)) lienzo.dibujar();
  }
}

const volverADibujar = () => {
  for (const lienzo of lienzos) vigia.observe(lienzo);
};

/** Draws all charts, for the printer: nobody may have scrolled to them. */
const dibujarTodos = () => {
  if (!Chart) return leerSinKit();
  for (const lienzo of lienzos) lienzo.dibujarParaPapel();
};

const volverALaPantalla = () => {
  for (const lienzo of lienzos) lienzo.volverALaPantalla();
};

// Two scripts of one page may both bring this module.
if (!customElements.get('tesmor-lienzo')) {
  customElements.define('tesmor-lienzo', Lienzo);
  new MutationObserver(volverADibujar).observe(document.documentElement, { attributeFilter: ['class'] });
  document.fonts?.addEventListener('loadingdone', volverADibujar);
  addEventListener('beforeprint', dibujarTodos);
  addEventListener('afterprint', volverALaPantalla);
}
