import { render } from 'lit-html';
import { icono } from './icono';

/**
 * Runs what a button stands for, once at a time, whatever starts it: the button, Enter or the last digit of a code.
 * Meanwhile the button says what is going on.
 */
export async function conEspera(pulsado: HTMLButtonElement, leyenda: string, accion: () => Promise<void>) {
  if (pulsado.disabled) return;
  const antes = [...pulsado.childNodes];
  const girando = document.createElement('span');
  girando.className = 'contents *:animate-spin';
  render(icono('sync'), girando);
  pulsado.disabled = true;
  pulsado.replaceChildren(girando, leyenda);
  try {
    await accion();
  } finally {
    pulsado.replaceChildren(...antes);
    pulsado.disabled = false;
  }
}
