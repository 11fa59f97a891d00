import { boton, mostrar } from '../../runtime/elementos';
import { crearReconocedor } from '../comun/voz';

/**
 * What the teacher says is asked at once, one phrase for each press. Browsers that can't listen show no microphone. Gives
 * what stops listening: nothing of it is asked then.
 */
export function prepararDictado(preguntar: (dicho: string) => unknown): () => void {
  const reconocedor = crearReconocedor({ unaFrase: true });
  const microfono = boton('btn-copiloto-voz');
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
