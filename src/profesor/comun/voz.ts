import type { ReconocedorDeVoz } from '../../runtime/plataforma/navegador';

/**
 * Makes a speech recogniser for Spanish, where the browser has one. It hands over each word as it is said, or with
 * `unaFrase` one whole utterance.
 */
export function crearReconocedor({ unaFrase = false } = {}): ReconocedorDeVoz | undefined {
  const Reconocedor = window.SpeechRecognition ?? window.webkitSpeechRecognition;
  try {
    return (
      Reconocedor &&
      Object.assign(new Reconocedor(), { lang: 'es-MX', continuous: !unaFrase, interimResults: !unaFrase })
    );
  } catch (error) {
    console.warn('[Dictado] Reconocimiento de voz no disponible:', error);
    return undefined;
  }
}
