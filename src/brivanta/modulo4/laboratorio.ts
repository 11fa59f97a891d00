import { html } from '../../pages/html';
import { conSigno, porEscrito } from '../comun/por-escrito';
import { ESCENARIOS_ROLEPLAY, type OpcionDeEscenario } from './escenarios';

const selector = (quien: string, lugar: number) => html`
<button type="button" id="btnRoleplayEsc${lugar + 1}">${quien}</button>`;

const roleplay = html`
<section class="curso-tarjeta max-w-176" aria-labelledby="tituloRoleplay">
<h3 id="tituloRoleplay">Tres conversaciones difíciles</h3>
<p>Estás a cargo de la orientación de tu plantel. Lee lo que te dicen y elige qué contestar: cada respuesta mueve tu medidor de empatía.</p>
<div class="tesmor-segments" role="group" aria-label="Escenarios">${['Don Ramiro', 'Yaretzi', 'Prof. Arturo'].map(selector)}
</div>
<p id="lblRoleplayScore" class="flex flex-wrap items-center gap-x-2"></p>
<div>
<h4 id="roleplayTitle" class="mb-3 font-bold" tabindex="-1"></h4>
<div id="roleplayCharacterSpeech" class="mb-4 grid gap-1 border-l-2 border-margin pl-3.5"></div>
<div id="roleplayOptionsContainer"></div>
<div id="roleplayFeedback" class="hidden" role="status"></div>
</div>
</section>`;

const respuesta = ({ enfoque, texto, empatiaDelta, retroalimentacion }: OpcionDeEscenario) => html`
<li><strong>${enfoque}.</strong> ${texto} Empatía ${conSigno(empatiaDelta)}. ${retroalimentacion}</li>`;

export const LABORATORIO = {
  titulo: 'Laboratorio de diálogo',
  contenido: html`${roleplay}${porEscrito(
    'Las tres conversaciones por escrito, con lo que provoca cada respuesta',
    html`${ESCENARIOS_ROLEPLAY.map(
      ({ titulo, contexto, parlamento, opciones }) => html`
<h3>${titulo}</h3>
<p>${contexto}</p>
<blockquote>${parlamento}</blockquote>
<ul>${opciones.map(respuesta)}</ul>`,
    )}`,
  )}`,
};
