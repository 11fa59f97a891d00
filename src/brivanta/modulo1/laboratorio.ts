/*
 * Builds the markup of the case laboratory: a push or pull question, the simulator's frame and the
 * same cases in writing. The frame's title, story, options and meters are left empty, and
 * simulador.ts fills them in the browser through their ids. The tabs and the written version both
 * come from CASOS_SIMULADOR, so an edited case changes in both.
 */
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { casoParaClasificar } from '../comun/caso-para-clasificar';
import { conSigno, porEscrito } from '../comun/por-escrito';
import { CASOS_SIMULADOR, type OpcionSimulador } from './casos';

/**
 * The right answer is given by its position counted from 0, so 1 is the pull option. Reordering
 * the options means changing it too.
 */
const clasificacion = casoParaClasificar({
  titulo: '¿Push o pull?',
  caso: 'Toño vive en una comunidad a una hora del plantel. Los domingos ayuda a su papá a vender en el tianguis hasta que anochece, y los lunes no llega a clases. El resto de la semana cumple, y dice que la escuela le gusta.',
  pregunta: '¿Qué tipo de factor explica sus faltas?',
  opciones: [
    'Un factor push: algo de la escuela lo aleja los lunes.',
    'Un factor pull: algo de fuera lo jala los lunes.',
  ],
  correcta: 1,
  caja: 'clasificacionFb',
});

/**
 * The name is both the visible label and part of the ids: "Permanencia" gives lblPermanencia and
 * barPermanencia, which dibujarMedidor looks up. Renaming a meter here alone would break that
 * lookup.
 */
const medidor = (nombre: string, clase: string) => html`
<div class="medidor ${clase}"><p>${nombre}<span id="lbl${nombre}" class="num"></span></p><div><span id="bar${nombre}"></span></div></div>`;

/**
 * Tabs follow the order of the cases, because a click uses the tab's position as the case number.
 * The first starts out active to match the simulator's opening state. The title's tabindex of -1
 * lets the script focus it without adding a stop for the Tab key.
 */
const simulador = html`
<section class="curso-tarjeta max-w-176" aria-labelledby="tituloSimulador">
<h3 id="tituloSimulador">Simulador: tres estudiantes</h3>
<p>Decide como si fueras su tutora o tutor. Cada decisión mueve dos medidores: qué tan probable es que se quede y qué tan cerca está de irse.</p>
<div id="casosSimulador" class="tesmor-segments" role="group" aria-label="Casos">${CASOS_SIMULADOR.map(
  ({ nombre }, lugar) => html`
<button type="button" class="tab-subbtn${lugar === 0 && ' active'}">${nombre.replace(/.*: |,.*/g, '')}</button>`,
)}</div>
<div>
<h4 id="simNodeTitle" class="mb-1 font-bold" tabindex="-1"></h4>
<p id="simNodeStory" class="mb-4"></p>
<div id="simOptionsContainer"></div>
<div id="simFeedback" class="hidden" role="status"></div>
</div>
<div class="medidores">${medidor('Permanencia', 'is-ok')}${medidor('Riesgo', 'is-bad')}</div>
<div id="simNextContainer" class="hidden"><button type="button" id="simSiguiente" class="tesmor-btn is-primary">Continuar${icono('arrow_forward')}</button></div>
</section>`;

const resultado = ({ texto, impactoPermanencia, impactoRiesgo, explicacion }: OpcionSimulador) => html`
<li><strong>${texto}</strong> Permanencia ${conSigno(impactoPermanencia)}, riesgo ${conSigno(impactoRiesgo)}. ${explicacion.encabezado} ${explicacion.texto}</li>`;

const casosPorEscrito = porEscrito(
  'Los tres casos por escrito, con lo que provoca cada decisión',
  html`${CASOS_SIMULADOR.map(
    ({ nombre, subtitulo, nodos }) => html`
<h3>${nombre}</h3>
<p>${subtitulo}.</p>${nodos.map(
      ({ momento, historia, opciones }) => html`
<p><strong>${momento}.</strong> ${historia}</p>
<ul>${opciones.map(resultado)}</ul>`,
    )}`,
  )}`,
);

export const LABORATORIO = {
  titulo: 'Laboratorio de casos',
  contenido: html`${clasificacion}${simulador}${casosPorEscrito}`,
};
