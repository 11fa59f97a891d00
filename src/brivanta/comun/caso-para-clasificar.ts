import { html, type Markup } from '../../pages/html';
import { LETRAS } from './banco';

interface CasoParaClasificar {
  titulo: string;
  caso: string;
  pregunta: string;
  opciones: string[];
  /** Index of the right option. */
  correcta: number;
  /** Id of the box for the feedback. */
  caja: string;
}

/** A case, and names to choose for it. `clasificar.ts` says whether the name fits. */
export const casoParaClasificar = ({ titulo, caso, pregunta, opciones, correcta, caja }: CasoParaClasificar): Markup =>
  html`
<section class="quiz-question-box" aria-labelledby="${caja}Titulo">
<h3 id="${caja}Titulo">${titulo}</h3>
<p>${caso}</p>
<p class="mt-3 font-semibold">${pregunta}</p>
${opciones.map(
  (opcion, lugar) => html`
<button type="button" class="choice-btn" data-caso="${caja}"${lugar === correcta && html` data-correcta`}><span class="choice-letter">${LETRAS[lugar]}</span>${opcion}</button>`,
)}
<div id="${caja}" class="feedback-box hidden" role="status"></div>
</section>`;
