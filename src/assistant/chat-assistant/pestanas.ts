// The drawer's tabs: conversation, course and, for the staff, people's proposals. Each is drawn when it is opened.
import { html } from 'lit-html';
import { botonPorId, porId } from '../../runtime/elementos';
import { abrirPestana } from '../../runtime/pestanas';
import { dibujarCurso } from './curso';
import { consultarAsistente } from './preguntar';
import { rol } from './rol';
import { dibujarSugerencias } from './sugerencias';

type Pestana = 'chat' | 'tutorial' | 'sugerencias';

const pestanas = (): [Pestana, string][] => [
  ['chat', 'Asistente'],
  ['tutorial', 'Curso 5 min'],
  ...(rol() === 'admin' ? ([['sugerencias', 'Sugerencias']] as [Pestana, string][]) : []),
];

export const filaDePestanas = () => html`
  <div class="tesmor-segments mx-3 mt-3 flex-none" role="tablist" aria-label="Asistente">
    ${pestanas().map(
      ([cual, texto]) => html`<button type="button" role="tab" id="tab-nav-${cual}" aria-controls="tab-view-${cual}"
        aria-selected=${cual === 'chat'} tabindex=${cual === 'chat' ? 0 : -1}>${texto}</button>`,
    )}
  </div>`;

export const vistas = () =>
  pestanas()
    .slice(1)
    .map(
      ([cual]) => html`
        <div id="tab-view-${cual}" class="body hidden" role="tabpanel" aria-labelledby="tab-nav-${cual}">
          <div id="tesmor-${cual}-body" class="overflow-y-auto p-4"></div>
        </div>`,
    );

const escribirAlAsistente = () => porId('tesmor-chat-input').focus({ preventScroll: true });

/** Asks in the conversation, as if it had been typed there. */
export function runTutorialPrompt(pregunta: string): void {
  abrirPestana('tab-view-chat');
  escribirAlAsistente();
  if (pregunta.trim()) void consultarAsistente(pregunta.trim());
}

const AL_ABRIR: Record<Pestana, (evento: MouseEvent) => unknown> = {
  // The focus stays among the tabs for those who go through them with the arrow keys.
  chat: ({ detail }) => detail && escribirAlAsistente(),
  tutorial: () => dibujarCurso(porId('tesmor-tutorial-body'), rol(), runTutorialPrompt),
  sugerencias: () => dibujarSugerencias(porId('tesmor-sugerencias-body')),
};

export function prepararPestanas(alElegir: (cual: Pestana) => void): void {
  for (const [cual] of pestanas())
    botonPorId(`tab-nav-${cual}`).addEventListener('click', (evento) => {
      alElegir(cual);
      AL_ABRIR[cual](evento);
    });
}
