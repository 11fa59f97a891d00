import { html, render } from 'lit-html';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';

const PREGUNTAS = [
  '1. ¿Por qué es lógico que {tema} funcione de esta manera y no de la contraria?',
  '2. ¿Qué similitudes y diferencias esenciales tiene {tema} con otros temas que ya aprendiste?',
  '3. ¿Qué sucedería en un escenario real si fallara o se modificara el principio básico de {tema}?',
  '4. ¿Cómo le explicarías a un compañero de clase la utilidad práctica de {tema} en el mundo moderno?',
];

export function prepararElaboracion(): void {
  const campoTema = campoPorId('elaboration-input-topic');
  const generarPreguntas = () => {
    const tema = campoTema.value.trim() || 'este concepto';
    const tarjetas = PREGUNTAS.map((pregunta) => {
      const [antes, despues] = pregunta.split('{tema}');
      return html`<p class="tesmor-card p-3 wrap-anywhere">${antes}<strong>${tema}</strong>${despues}</p>`;
    });
    render(tarjetas, porId('elaboration-questions-box'));
  };
  campoTema.addEventListener('input', generarPreguntas);
  botonPorId('btn-gen-elaboration').addEventListener('click', generarPreguntas);
  generarPreguntas();
}
