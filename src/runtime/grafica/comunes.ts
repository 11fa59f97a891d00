import type { ChartType, TooltipItem } from 'chart.js';
import type { Options as Rotulos } from 'chartjs-plugin-datalabels/types/options';
import type { Tema } from './tema';
import type { Punto } from './tipos';

export const opcionesComunes = () => ({
  animation: false as const,
  maintainAspectRatio: false,
  devicePixelRatio: Math.max(2, window.devicePixelRatio), // sharp on paper too
});

/** A chart's tooltip, for the point under the pointer or a finger. */
export const globo = (tema: Tema, decir: (punto: Punto) => string | string[]) => ({
  backgroundColor: tema.tinta,
  titleColor: tema.fondo,
  bodyColor: tema.fondo,
  displayColors: false,
  padding: 10,
  callbacks: {
    label: ({ dataset, label, raw, dataIndex }: TooltipItem<ChartType>) =>
      decir({ nombre: dataset.label ?? label, valor: Number(raw), lugar: dataIndex }),
  },
});

/** A value's label at its mark, with a ground of its own: it stands on colours and hatching. */
export const rotulo = (tema: Tema, escribir: (valor: number) => string | null): Rotulos => ({
  display: 'auto',
  color: tema.tinta,
  backgroundColor: tema.fondo,
  borderRadius: 4,
  padding: { top: 1, bottom: 0, left: 3, right: 3 },
  font: { weight: 'bold' },
  formatter: (valor: number | null) => (valor === null ? null : escribir(valor)),
});
