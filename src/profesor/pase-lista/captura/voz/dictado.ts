/*
 * Runs the browser's speech recognition behind one button and passes what it hears to `escuchar`.
 * The recogniser's events and the button's clicks all go through `grabar`, which keeps the flag,
 * the button and the status text in step. Without a recogniser nothing is wired, and a click only
 * says that typing still works.
 */
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { escribir, porId } from '../../../../runtime/elementos';
import { crearReconocedor } from '../../../comun/voz';

const TERMINADO = 'Dictado finalizado. Haz clic para hablar de nuevo.';

/** Prepares the dictation. `escuchar` gets the whole text again with each word that is understood. */
export function prepararDictado(escuchar: (texto: string) => void) {
  const reconocedor = crearReconocedor();
  const boton = porId('btn-grabar-voz');
  let grabando = false;
  // What `onend` will write. An error puts its reason here, and the next successful start puts the
  // usual text back.
  let alTerminar = TERMINADO;

  const grabar = (ahora: boolean, texto: string) => {
    grabando = ahora;
    boton.classList.toggle('is-danger', ahora);
    boton.classList.toggle('animate-pulse', ahora);
    boton.ariaPressed = String(ahora);
    escribir('estado-grabacion-texto', texto);
  };
  const callar = () => {
    // Closing the panel calls this too, so the status text must stay as it is when nothing is
    // being recorded.
    if (!grabando) return;
    reconocedor?.stop();
    grabar(false, 'Grabación pausada');
  };
  const empezar = () => {
    // `start` throws if recognition is already running. The button then keeps its state, because
    // `grabar` comes after it.
    try {
      reconocedor?.start();
      alTerminar = TERMINADO;
      grabar(true, 'Escuchando... Dicta los nombres y su asistencia');
    } catch (error) {
      console.warn('[Pase por voz] El dictado no empezó:', error);
    }
  };

  if (reconocedor) {
    reconocedor.onresult = ({ results }) =>
      escuchar(
        [...results]
          .map(([primera]) => primera?.transcript ?? '')
          .join(' ')
          .trim(),
      );
    // `onend` follows at once: it must not write over the reason.
    reconocedor.onerror = () => {
      alTerminar = 'Micrófono inactivo o no autorizado. Escribe manualmente.';
      grabar(false, alTerminar);
    };
    reconocedor.onend = () => grabar(false, alTerminar);
  }

  return {
    callar,
    alternar() {
      if (!reconocedor)
        mostrarNotificacion(
          'Tu navegador no soporta reconocimiento de voz. Puedes escribir en el cuadro de texto.',
          'info',
        );
      else if (grabando) callar();
      else empezar();
    },
  };
}
