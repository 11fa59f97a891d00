import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface Tasa {
  titulo: string;
  /** Kind of day that the rate is about: "Jornada lectiva". */
  jornada: string;
  /** Id of the ring, which is filled as far as its `--lleno` says. */
  idMedidor: string;
  idPorcentaje: string;
  /** Stands there until the screen's script has the figure; "—" unless given. */
  porcentaje?: string;
  /** Stands under the percentage. */
  estado?: string;
  texto: Markup;
  pie: Markup;
}

/** Dark card with a rate in a ring. */
export const tarjetaDeTasa = ({
  titulo,
  jornada,
  idMedidor,
  idPorcentaje,
  porcentaje = '—',
  estado = 'En curso',
  texto,
  pie,
}: Tasa): Markup => html`
<article class="principal tasa">
<header><h3>${titulo}</h3><span>${icono('star')}${jornada}</span></header>
<div>
<p id="${idMedidor}" class="medidor"><strong id="${idPorcentaje}">${porcentaje}</strong><span>${estado}</span></p>
<div>${texto}</div>
</div>
<footer><span>${pie}</span><span>TESMOR</span></footer>
</article>`;

interface Cifras {
  id: string;
  titulo: string;
  /** The large card, of the class `principal`. */
  principal?: Markup;
  giratorias: Markup[];
}

/** Head of an attendance screen: one large card, and some that turn. */
export const cifrasDeAsistencia = ({ id, titulo, principal, giratorias }: Cifras): Markup => html`
<section id="${id}" class="cifras-de-asistencia mb-4" style="--giratorias:${giratorias.length}" aria-labelledby="${id}-titulo">
<h2 id="${id}-titulo" class="sr-only">${titulo}</h2>
${principal}${giratorias}
</section>`;

/** Figures of the day: its rate of attendance, and cards that turn. While `aria-busy` newer ones are on their way. */
export const cifrasDelDia = (tasa: Tasa, giratorias: Markup[]): Markup =>
  cifrasDeAsistencia({
    id: 'cifras-del-dia',
    titulo: 'Cifras del día',
    principal: tarjetaDeTasa(tasa),
    giratorias,
  });
