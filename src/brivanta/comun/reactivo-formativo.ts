import { html, type Markup } from '../../pages/html';
import { LETRAS } from './banco';

interface ReactivoFormativo {
  /** Unique on the page, like `m1_lectura1`. */
  id: string;
  pregunta: string;
  opciones: string[];
  /** Index of the right option. */
  correcta: number;
}

/** A question to practise on, in the middle of a unit. Its feedback is one fixed text per module, in `reactivos.ts`. */
export const reactivoFormativo = ({ id, pregunta, opciones, correcta }: ReactivoFormativo): Markup => html`
<section class="quiz-question-box" aria-labelledby="${id}">
<h3 id="${id}">${pregunta}</h3>
<div>${opciones.map(
  (opcion, lugar) => html`
<button type="button" class="choice-btn" data-reactivo="${id}"${lugar === correcta && html` data-correcta`}><span class="choice-letter">${LETRAS[lugar]}</span>${opcion}</button>`,
)}
</div>
<div id="${id}_fb" class="feedback-box hidden" role="status"></div>
</section>`;
