import { html, render } from 'lit-html';
import { afterEach, expect, test, vi } from 'vitest';
import { colorDelServidor, type Grafica, grafica } from './grafica';

interface Opciones {
  data: { labels: string[] };
  options: { plugins: { datalabels: { formatter: (valor: number) => string | null } } };
}

/** The kit's chart, as far as this page tells it what to do. */
const dibujos = vi.hoisted(() => [] as (Opciones & Record<'update' | 'resize' | 'destroy', () => void>)[]);

vi.mock('chart.js/auto', () => ({
  default: class {
    static defaults = { font: {} };
    update = vi.fn();
    resize = vi.fn();
    destroy = vi.fn();
    data: Opciones['data'];
    options: Opciones['options'];
    constructor(_: HTMLCanvasElement, { data, options }: Opciones) {
      this.data = data;
      this.options = options;
      dibujos.push(this);
    }
  },
}));

const pantalla = vi.hoisted(() => {
  const pantalla = { llega: true };
  /** Tells at once whether somebody sees what is observed. */
  globalThis.IntersectionObserver = class {
    constructor(readonly avisar: (vistas: object[]) => void) {}
    observe = (target: Element) => this.avisar([{ target, isIntersecting: pantalla.llega }]);
    unobserve() {}
  } as never;
  return pantalla;
});

const dias = (tipo: 'lineas' | 'barras', ...valores: (number | null)[]): Grafica => ({
  tipo,
  nombres: ['lun', 'mar', 'mié'],
  series: [{ nombre: 'Plantel', valores }],
  unidad: '%',
});

const lugar = document.createElement('div');
const dibujar = (datos: Grafica) => render(html`<h2>Tendencia</h2>${grafica(datos)}`, lugar);
const leida = () => lugar.querySelector('[role=img]')?.getAttribute('aria-label');

document.body.append(lugar);
afterEach(() => {
  render('', lugar);
  dibujos.length = 0;
});

test('a chart is drawn once, refilled, and gone with its place', async () => {
  dibujar(dias('lineas', 91, 88, 93));
  await vi.waitFor(() => expect(dibujos).toHaveLength(1));
  dibujar(dias('lineas', 70, 71, 72));
  await vi.waitFor(() => expect(dibujos[0]?.update).toHaveBeenCalledOnce());
  expect(dibujos[0]?.data).toMatchObject({ datasets: [{ data: [70, 71, 72] }] });

  dibujar(dias('barras', 70, 71, 72));
  await vi.waitFor(() => expect(dibujos).toHaveLength(2));
  expect(dibujos[0]?.destroy).toHaveBeenCalledOnce();

  render('', lugar);
  expect(dibujos[1]?.destroy).toHaveBeenCalledOnce();
});

test('a chart that nobody has scrolled to is on paper all the same', () => {
  pantalla.llega = false;
  dibujar(dias('lineas', 91, 88, 93));
  dispatchEvent(new Event('beforeprint'));
  expect(dibujos).toHaveLength(1);
  expect(dibujos[0]?.resize).toHaveBeenLastCalledWith(expect.any(Number), expect.any(Number));
  dispatchEvent(new Event('afterprint'));
  expect(dibujos[0]?.resize).toHaveBeenLastCalledWith(); // as large as its place on the screen
  pantalla.llega = true;
});

test('a slice says its share, unless that rounds to nothing', async () => {
  const partes = [997, 3].map((valor) => ({ nombre: '', valor }));
  dibujar({ tipo: 'anillo', partes, valores: true });
  await vi.waitFor(() => expect(dibujos).toHaveLength(1));
  const rotulo = dibujos[0]?.options.plugins.datalabels;
  expect(partes.map(({ valor }) => rotulo?.formatter(valor))).toEqual(['100%', null]);
});

test('a chart takes the colours of a theme that is changed under it', async () => {
  dibujar(dias('lineas', 91, 88, 93));
  await vi.waitFor(() => expect(dibujos).toHaveLength(1));
  document.documentElement.classList.toggle('tesmor-dark-theme');
  await vi.waitFor(() => expect(dibujos[0]?.update).toHaveBeenCalled());
});

test.each<[string, Grafica, string]>([
  ['a line', dias('lineas', 91, 84.5, 93), 'Plantel: de 84.5% (mar) a 93% (mié).'],
  ['a line with a day that nobody counted', dias('lineas', null, 84, null), 'Plantel: 84% (mar).'],
  ['the same every day', dias('barras', 90, 90, 90), 'Plantel: siempre 90%.'],
  [
    'a ring',
    {
      tipo: 'anillo',
      partes: [
        { nombre: 'Presentes', valor: 30 },
        { nombre: 'Ausentes', valor: 10 },
      ],
      centro: ['40', 'alumnos'],
    },
    '40 alumnos. Presentes: 30 (75%), Ausentes: 10 (25%)',
  ],
  ['a ring of nothing', { tipo: 'anillo', partes: [{ nombre: 'Ausentes', valor: 0 }] }, 'Ausentes: 0 (0%)'],
  [
    'what the screen says itself',
    { ...dias('barras', 1, 2, 3), resumen: 'Cada día llegan más.' },
    'Cada día llegan más.',
  ],
])('who does not see %s is told what it shows', (_, datos, frase) => {
  dibujar(datos);
  expect(leida()).toBe(frase);
});

test('where there is nothing to draw, a sentence says so', () => {
  dibujar({ ...dias('barras'), vacia: 'Sin cobros esta semana' });
  expect(lugar.textContent).toContain('Sin cobros esta semana');
  expect(dibujos).toHaveLength(0);
});

test("only a colour is taken for one of the server's", () => {
  expect(['#EF4444', 'red', '#fff;background:url(//x)', ''].map(colorDelServidor)).toEqual([
    '#EF4444',
    undefined,
    undefined,
    undefined,
  ]);
});
