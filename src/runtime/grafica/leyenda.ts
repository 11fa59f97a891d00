import { html } from 'lit-html';
import { escribirCifra } from '../formato/cifra';
import { colorDe, enHojaDeEstilo, llevaTrama } from './tema';
import { type Color, esRedonda, type Grafica, type GraficaConEjes, type GraficaRedonda } from './tipos';

const muestra = (color: Color, clase: string) => html`<i class=${clase} style="--color:${enHojaDeEstilo(color)}"></i>`;

const relleno = (color: Color, lugar: number) => muestra(color, llevaTrama(color, lugar) ? 'is-second' : '');

const linea = (color: Color, lugar: number) => muestra(color, `is-line ${['', 'is-second', 'is-third'][lugar % 3]}`);

const dePartes = ({ partes, unidad, nombradas }: GraficaRedonda) =>
  partes.slice(0, nombradas).map(
    (parte, lugar) => html`
      <li>${relleno(colorDe(parte, lugar), lugar)}${parte.nombre}<b class="num">${escribirCifra(parte.valor, unidad)}</b></li>`,
  );

/** Names the series. A single one is what the card's title says. */
function deSeries({ series, tipo }: GraficaConEjes) {
  const enLinea = tipo === 'lineas' || tipo === 'radar';
  if (series.length < 2) return [];
  return series.map((serie, lugar) => {
    const muestra = enLinea || serie.linea ? linea : relleno;
    return html`<li>${muestra(colorDe(serie, lugar), lugar)}${serie.nombre}</li>`;
  });
}

export function leyenda(grafica: Grafica) {
  const entradas = esRedonda(grafica) ? dePartes(grafica) : deSeries(grafica);
  return entradas.length ? html`<ul>${entradas}</ul>` : '';
}
