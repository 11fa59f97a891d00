import type { ReconocedorDeVoz } from '../../runtime/plataforma/navegador';

/** The browser's speech recogniser, where it has one: what is said comes in Spanish, word by word. */
export function crearReconocedor(): ReconocedorDeVoz | undefined {
  const Reconocedor = window.SpeechRecognition ?? window.webkitSpeechRecognition;
  try {
    return Reconocedor && Object.assign(new Reconocedor(), { lang: 'es-MX', continuous: true, interimResults: true });
  } catch (error) {
    console.warn('[Dictado] Reconocimiento de voz no disponible:', error);
    return undefined;
  }
}
