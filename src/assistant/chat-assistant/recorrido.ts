// Has the assistant show people round the screen that they are on.
import { html } from 'lit-html';
import { normalizarTextoBusqueda } from '../../runtime/formato/busqueda';
import { delAsistente } from './conversacion';

const PETICIONES = ['tour', 'iniciar tour', 'dame un tour', 'ver tour', 'tutorial'];

export function pideRecorrido(pregunta: string): boolean {
  const dicho = normalizarTextoBusqueda(pregunta)
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();
  return PETICIONES.includes(dicho) || ['como', 'pantalla', 'uso'].every((palabra) => dicho.includes(palabra));
}

export const hayRecorrido = (): boolean => window.TesmorTour?.hasTour() === true;

export const OFERTA = delAsistente('¡Con gusto! Te mostraré los elementos clave de esta pantalla paso a paso.', {
  recorrido: '▶ Iniciar Recorrido Guiado en Pantalla',
});

/** The button that starts the tour; none on pages without one, to which the conversation comes along too. */
export const botonDeRecorrido = (rotulo: string) =>
  hayRecorrido()
    ? html`<div class="chat-buttons"><button type="button" class="chat-tour-highlight-btn tesmor-btn is-primary"
        @click=${() => window.TesmorTour?.start()}>${rotulo}</button></div>`
    : '';
