/*
 * Runs the triage exercise: it draws one card per case, records the chosen level and shows the
 * feedback and the running score. The map of answers is the single shared state, and cards,
 * explanations and banner are all derived from it. A click goes to `seleccionarTriaje`, which
 * stores the answer before anything is redrawn. Answers live in memory only, so a page reload
 * starts again from zero.
 */
import { html, render } from 'lit-html';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { redondear } from '../../runtime/formato/redondear';
import { mostrarRetroalimentacion } from '../comun/retroalimentacion';
import { CASOS_TRIAJE, type CasoDeTriaje, NIVELES, type Nivel } from './casos';

/** The level last chosen for each case, by its place. */
const respuestasTriaje = new Map<number, Nivel>();

const acierta = (lugar: number) => respuestasTriaje.get(lugar) === CASOS_TRIAJE[lugar]?.nivelCorrecto;

const estado = (lugar: number) => {
  // Must come before the check of the answer: `acierta` is also false for a case not yet answered,
  // which would then show as "Ajustar criterio" instead of "Pendiente".
  if (!respuestasTriaje.has(lugar)) return { texto: 'Pendiente', tono: '', marca: '' };
  return acierta(lugar)
    ? { texto: 'Correcto', tono: 'is-ok', marca: 'selected-good' }
    : { texto: 'Ajustar criterio', tono: 'is-bad', marca: 'selected-bad' };
};

/**
 * `lugar` is the zero-based index that `map` passes, so the card with id `triage_card_0` is titled
 * "Caso 1". Only the button of the chosen level gets `marca`; choosing another level moves the
 * mark on the next render.
 */
function tarjeta({ nombre, situacion }: CasoDeTriaje, lugar: number) {
  const { texto, tono, marca } = estado(lugar);
  return html`
    <article id="triage_card_${lugar}" class="curso-tarjeta triage-card" aria-labelledby="triage_nombre_${lugar}">
      <header>
        <h3 id="triage_nombre_${lugar}">Caso ${lugar + 1}: ${nombre}</h3>
        <span id="triage_status_${lugar}" class="tesmor-badge ${tono}">${texto}</span>
      </header>
      <p>${situacion}</p>
      <div class="opciones">${NIVELES.map(
        ({ codigo, letra, etiqueta }) => html`<button
          type="button"
          class="choice-btn triage-opt-btn ${respuestasTriaje.get(lugar) === codigo ? marca : ''}"
          @click=${() => seleccionarTriaje(lugar, codigo)}
        ><span class="choice-letter">${letra}</span>${etiqueta}</button>`,
      )}</div>
      <div id="triage_fb_${lugar}" class="feedback-box hidden" role="status"></div>
    </article>`;
}

/**
 * Fills the feedback box of one card, which must already be in the page. The justification appears
 * for right and wrong answers alike; a wrong one is preceded by the name of the proper level. An
 * index without a case does nothing.
 */
function explicar(lugar: number): void {
  const caso = CASOS_TRIAJE[lugar];
  if (!caso) return;
  const { nivelCorrecto, justificacion } = caso;
  const adecuado = NIVELES.find(({ codigo }) => codigo === nivelCorrecto)?.nombre;
  mostrarRetroalimentacion(
    porId(`triage_fb_${lugar}`),
    acierta(lugar)
      ? { bien: true, encabezado: 'Triaje certero:', texto: justificacion }
      : {
          bien: false,
          encabezado: 'Atención pedagógica:',
          texto: html`El nivel adecuado es <strong>${adecuado}</strong>. ${justificacion}`,
        },
  );
}

export function actualizarBannerTriaje(): void {
  const respondidos = respuestasTriaje.size;
  const total = CASOS_TRIAJE.length;
  // Leaves the banner hidden until there is an answer, and keeps the division below from being 0 /
  // 0.
  if (respondidos === 0) return;
  const aciertos = [...respuestasTriaje.keys()].filter(acierta).length;
  // Precision is measured against the answered cases, not the whole list: 2 hits in 3 answers give
  // 66.67 before rounding, even with seven cases pending. Changing an answer replaces its map
  // entry, so it never counts twice.
  const precision = redondear((aciertos / respondidos) * 100, 0);
  mostrar(true, 'triageScoreBanner');
  escribir(
    'lblTriageAccuracy',
    `${precision}% de precisión (${aciertos} de ${respondidos} clasificados correctamente)`,
  );
  render(
    respondidos === total
      ? html`<strong>¡Laboratorio completado!</strong> Has realizado el triaje de los 10 expedientes de alerta temprana. Ya puedes avanzar a la Unidad 4 para tu acreditación.`
      : html`Has evaluado ${respondidos} de ${total} casos. Continúa clasificando para calibrar tu criterio institucional.`,
    porId('lblTriageFeedback'),
  );
}

/**
 * Can be called repeatedly: lit-html updates only the bindings that changed. The feedback boxes
 * have no binding for their content or class, so explanations already shown on other cards survive
 * a redraw.
 */
export const renderizarCasosTriaje = (): void => void render(CASOS_TRIAJE.map(tarjeta), porId('triageContainer'));

/**
 * The order matters. The answer is stored first because the other three steps read it, and the
 * cards are rendered before `explicar` because it writes into a box that the render creates.
 */
export function seleccionarTriaje(lugar: number, nivel: Nivel): void {
  respuestasTriaje.set(lugar, nivel);
  renderizarCasosTriaje();
  explicar(lugar);
  actualizarBannerTriaje();
}
