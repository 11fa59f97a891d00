// On a phone an open conversation covers the list that it was chosen from.
import { alGestoAtras } from '../dialogos/gesto-atras';

let soltarGesto = () => {};

/** Shows the list again. */
export function descubrirLista(pantalla: HTMLElement): void {
  soltarGesto();
  pantalla.classList.remove('en-chat');
}

/** Shows the conversation. Where it covers the list, the phone's gesture that goes back ends that. */
export function cubrirLista(pantalla: HTMLElement, lista: HTMLElement): void {
  soltarGesto();
  pantalla.classList.add('en-chat');
  if (lista.offsetParent) return;
  const laCubre = () => pantalla.classList.contains('en-chat');
  soltarGesto = alGestoAtras(() => descubrirLista(pantalla), laCubre);
}
