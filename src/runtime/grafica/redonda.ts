import type { ChartConfiguration, ChartOptions } from 'chart.js';
import rotulos from 'chartjs-plugin-datalabels';
import { escribirCifra } from '../formato/cifra';
import { globo, opcionesComunes, rotulo } from './comunes';
import { colorDe, type Tema } from './tema';
import { type GraficaRedonda, type Parte, porcentajeDe, sumaDe } from './tipos';

const NADA: Parte = { nombre: '', valor: 1, color: 'resto' };

/** Makes the kit's options for rings and pies. With nothing to part the ring stands there empty. */
export function redonda({ tipo, partes, unidad, valores, detalle }: GraficaRedonda, tema: Tema): ChartConfiguration {
  const total = sumaDe(partes);
  const dibujadas = total > 0 ? partes : [NADA];
  const proporcion = (valor: number) => (unidad === '%' ? '' : ` (${porcentajeDe(valor, total).toFixed(1)}%)`);
  return {
    type: tipo === 'pastel' ? 'pie' : 'doughnut',
    data: {
      labels: dibujadas.map(({ nombre }) => nombre),
      datasets: [
        {
          data: dibujadas.map(({ valor }) => valor),
          backgroundColor: dibujadas.map((parte, lugar) => tema.relleno(colorDe(parte, lugar), lugar)),
          borderColor: tema.fondo,
          borderWidth: 2,
        },
      ],
    },
    options: {
      ...opcionesComunes(),
      cutout: tipo === 'pastel' ? 0 : '70%',
      plugins: {
        legend: { display: false },
        tooltip: {
          enabled: total > 0,
          ...globo(
            tema,
            (punto) =>
              detalle?.(punto) ?? `${punto.nombre}: ${escribirCifra(punto.valor, unidad)}${proporcion(punto.valor)}`,
          ),
        },
        datalabels: rotulo(tema, (valor) => {
          const porcentaje = Math.round(porcentajeDe(valor, total));
          return porcentaje ? `${porcentaje}%` : null; // "0%" would lie on the next slice
        }),
      },
    } as ChartOptions,
    plugins: valores && total > 0 ? [rotulos] : [],
  };
}
