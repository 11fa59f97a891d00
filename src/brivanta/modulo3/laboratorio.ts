/*
 * Supplies the practice unit as a title and static markup. The case container starts empty and the
 * score banner hidden, because `triaje.ts` fills both in the browser.
 */
import { html } from '../../pages/html';

/**
 * `triaje.ts` looks up these four ids by name, so a rename has to happen in both places.
 */
export const LABORATORIO = {
  titulo: 'Laboratorio de triaje',
  contenido: html`
<div class="curso-texto">
<p>Estos diez estudiantes son ficticios. Lee cada caso y elige el nivel de apoyo que le corresponde, con las tres preguntas de la unidad 2. Puedes cambiar tu respuesta cuantas veces quieras: aquí nada se califica.</p>
</div>
<div class="triaje">
<div id="triageContainer"></div>
<aside id="triageScoreBanner" class="hidden" role="status">
<p id="lblTriageAccuracy" class="font-bold"></p>
<p id="lblTriageFeedback"></p>
</aside>
</div>`,
};
