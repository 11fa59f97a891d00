import type { ChartConfiguration, ChartDataset, ChartOptions, Scale } from 'chart.js';
import rotulos from 'chartjs-plugin-datalabels';
import { escribirCifra } from '../formato/cifra';
import { globo, opcionesComunes, rotulo } from './comunes';
import { colorDe, type Tema, trazoDe } from './tema';
import type { GraficaConEjes } from './tipos';

const LINEA = { borderWidth: 2.5, pointRadius: 4, pointBorderWidth: 2.5 };

const BARRA = { type: 'bar', borderRadius: 4, maxBarThickness: 40 };

function datosDe({ tipo, series }: GraficaConEjes, tema: Tema): ChartDataset[] {
  return series.map((serie, lugar) => {
    const color = colorDe(serie, lugar);
    const comun = { label: serie.nombre, data: serie.valores.map((valor) => valor ?? null) };
    const enLinea = tipo === 'lineas' || tipo === 'radar' || serie.linea;
    const dibujo = enLinea
      ? {
          ...LINEA,
          ...(tipo === 'radar' ? { type: 'radar' } : { type: 'line', cubicInterpolationMode: 'monotone', order: -1 }),
          borderColor: tema.de(color),
          borderDash: trazoDe(lugar),
          pointBackgroundColor: tema.fondo,
          backgroundColor: tema.suave(color),
          fill: series.length === 1,
        }
      : { ...BARRA, backgroundColor: serie.colores?.map(tema.de) ?? tema.relleno(color, lugar) };
    return { ...comun, ...dibujo } as ChartDataset;
  });
}

const LETRAS = /.{1,16}(?:\s|$)|\S+/g;
const ANCHO_PARA_NOMBRES = 500;

/** Breaks a long name into two lines beside the bars of a narrow chart. */
function nombreAlLado(this: Scale, lugar: string | number): string | string[] {
  const nombre = this.getLabelForValue(Number(lugar));
  const renglones = this.chart.width < ANCHO_PARA_NOMBRES ? (nombre.match(LETRAS) ?? []) : [];
  if (renglones.length < 2) return nombre;
  const [primero = '', segundo = '', ...resto] = renglones;
  return [primero.trim(), segundo.trim() + (resto.length ? '…' : '')];
}

/** Keeps a radar's scale, which the kit centres on its first axis, at the left of the points there. */
const AL_LADO = '\u2003'.repeat(4);

function escalasDe({ tipo, series, maximo, unidad }: GraficaConEjes, tema: Tema): ChartOptions['scales'] {
  const acostada = tipo === 'horizontales';
  const stacked = tipo === 'apiladas';
  const enteros = series.every(({ valores }) => valores.every((valor) => Number.isInteger(valor ?? 0)));
  const escribir = (valor: string | number) => escribirCifra(Number(valor), unidad);
  const deValores = {
    beginAtZero: true,
    max: maximo,
    grid: { color: tema.linea },
    ticks: {
      color: tema.tintaSuave,
      showLabelBackdrop: false,
      maxTicksLimit: 4,
      precision: enteros ? 0 : undefined,
      callback: escribir,
    },
  };
  if (tipo === 'radar')
    return {
      r: {
        ...deValores,
        ticks: { ...deValores.ticks, callback: (valor: string | number) => escribir(valor) + AL_LADO },
        angleLines: { color: tema.linea },
        pointLabels: { color: tema.tinta, font: { size: 13 } },
      },
    };
  const valores = { ...deValores, stacked, border: { display: false } };
  const nombres = {
    stacked,
    offset: true,
    border: { color: tema.linea },
    grid: { display: false },
    ticks: { color: tema.tinta, autoSkip: !acostada, maxRotation: 45, ...(acostada && { callback: nombreAlLado }) },
  };
  return acostada ? { x: valores, y: nombres } : { x: nombres, y: valores };
}

export function conEjes(grafica: GraficaConEjes, tema: Tema): ChartConfiguration {
  const { tipo, nombres, unidad, valores, detalle } = grafica;
  const acostada = tipo === 'horizontales';
  const escribir = (valor: number) => escribirCifra(valor, unidad);
  return {
    type: tipo === 'lineas' ? 'line' : tipo === 'radar' ? 'radar' : 'bar',
    data: { labels: nombres, datasets: datosDe(grafica, tema) },
    options: {
      ...opcionesComunes(),
      indexAxis: acostada ? 'y' : 'x',
      interaction: { mode: 'index', intersect: false },
      layout: { padding: { top: valores && !acostada ? 22 : 8, right: valores && acostada ? 48 : 0 } },
      scales: escalasDe(grafica, tema),
      plugins: {
        legend: { display: false },
        tooltip: globo(tema, (punto) => detalle?.(punto) ?? `${punto.nombre}: ${escribir(punto.valor)}`),
        datalabels: {
          ...rotulo(tema, escribir),
          ...(tipo === 'apiladas' ? {} : { anchor: 'end', align: 'end', offset: 2 }),
        },
      },
    } as ChartOptions,
    plugins: valores ? [rotulos] : [],
  };
}
