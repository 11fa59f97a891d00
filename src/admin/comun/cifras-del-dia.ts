import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface Tasa {
  titulo: string;
  /** What kind of day it is about: "Jornada lectiva". */
  jornada: string;
  /** Id of the ring, which is filled as far as its `--lleno` says. */
  idMedidor: string;
  idPorcentaje: string;
  porcentaje: string;
  texto: Markup;
  pie: Markup;
}

const tarjetaDeTasa = ({ titulo, jornada, idMedidor, idPorcentaje, porcentaje, texto, pie }: Tasa) => html`
<article class="tasa">
<header><h3>${titulo}</h3><span>${icono('star')}${jornada}</span></header>
<div>
<p id="${idMedidor}" class="medidor"><strong id="${idPorcentaje}">${porcentaje}</strong><span>En curso</span></p>
<div>${texto}</div>
</div>
<footer><span>${pie}</span><span>TESMOR</span></footer>
</article>`;

/** How the day goes: its rate of attendance, and three cards that turn. While `aria-busy` the figures are on their way. */
export const cifrasDelDia = (tasa: Tasa, giratorias: Markup[]): Markup => html`
<section id="cifras-del-dia" class="mb-4" aria-labelledby="cifras-titulo">
<h2 id="cifras-titulo" class="sr-only">Cifras del día</h2>
${tarjetaDeTasa(tasa)}${giratorias}
</section>`;
