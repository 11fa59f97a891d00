import type { ReconocedorDeVoz } from '../../runtime/plataforma/navegador';

/**
 * The browser's speech recogniser for Spanish, where it has one. What is said comes word by word, or with `unaFrase` once
 * the first utterance is over.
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
