import { escribirCifra } from '../formato/cifra';
import { esRedonda, type Grafica, type GraficaConEjes, type GraficaRedonda, porcentajeDe, sumaDe } from './tipos';

function deSerie({ nombres, unidad }: GraficaConEjes, { nombre, valores }: GraficaConEjes['series'][number]): string {
  const puntos = valores.flatMap((valor, lugar) => (valor == null ? [] : { valor, donde: nombres[lugar] ?? '' }));
  const [primero] = puntos;
  if (!primero) return `${nombre}: sin datos.`;
  const mayor = puntos.reduce((uno, otro) => (otro.valor > uno.valor ? otro : uno));
  const menor = puntos.reduce((uno, otro) => (otro.valor < uno.valor ? otro : uno));
  const decir = ({ valor, donde }: typeof primero) => `${escribirCifra(valor, unidad)} (${donde})`;
  if (puntos.length === 1) return `${nombre}: ${decir(primero)}.`;
  if (mayor.valor === menor.valor) return `${nombre}: siempre ${escribirCifra(mayor.valor, unidad)}.`;
  return `${nombre}: de ${decir(menor)} a ${decir(mayor)}.`;
}

function dePartes({ partes, centro, unidad }: GraficaRedonda): string {
  const total = sumaDe(partes);
  const dichas = partes.map(
    ({ nombre, valor }) =>
      `${nombre}: ${escribirCifra(valor, unidad)}${unidad === '%' ? '' : ` (${Math.round(porcentajeDe(valor, total))}%)`}`,
  );
  return [centro?.filter(Boolean).join(' '), dichas.join(', ')].filter(Boolean).join('. ');
}

/** Says what a chart shows, for who doesn't see it. */
export const resumenDe = (grafica: Grafica): string =>
  grafica.resumen ??
  (esRedonda(grafica) ? dePartes(grafica) : grafica.series.map((serie) => deSerie(grafica, serie)).join(' '));
