import { botonPorId, mostrar } from '../../runtime/elementos';
import { crearReconocedor } from '../comun/voz';

/**
 * Wires the microphone: each press takes one phrase, which is asked at once. In browsers that can't listen it is
 * hidden. Gives the function that stops listening without a question.
 */
export function prepararDictado(preguntar: (dicho: string) => unknown): () => void {
  const reconocedor = crearReconocedor({ unaFrase: true });
  const microfono = botonPorId('btn-copiloto-voz');
  if (!reconocedor) {
    microfono.classList.add('hidden');
    return () => {};
  }
  let graba = false;
  const grabar = (ahora: boolean) => {
    graba = ahora;
    microfono.ariaPressed = String(ahora);
    mostrar(!ahora, 'icon-mic-idle');
    mostrar(ahora, 'icon-mic-recording');
  };
  reconocedor.onresult = ({ results }) => {
    const dicho = results[0]?.[0]?.transcript.trim();
    if (dicho) preguntar(dicho);
  };
  reconocedor.onerror = () => grabar(false);
  reconocedor.onend = () => grabar(false);
  microfono.addEventListener('click', () => {
    if (graba) return reconocedor.stop();
    try {
      reconocedor.start();
      grabar(true);
    } catch (error) {
      console.warn('[CopilotoProfesor] El dictado no empezó:', error);
    }
  });
  return () => reconocedor.abort();
}
