// What forms and dialogs do with their own fields, buttons and lines.
import { render, type TemplateResult } from 'lit-html';
import { icono } from './icono';

export function elemento<Tipo extends HTMLElement>(id: string, tipo: new () => Tipo): Tipo {
  const encontrado = document.getElementById(id);
  if (!(encontrado instanceof tipo)) throw new Error(`#${id} is not on the page`);
  return encontrado;
}

export const campo = (id: string) => elemento(id, HTMLInputElement);
export const boton = (id: string) => elemento(id, HTMLButtonElement);

export function decir(id: string, texto: string | TemplateResult): void {
  const lugar = elemento(id, HTMLElement);
  if (typeof texto === 'string') {
    lugar.textContent = texto;
    return;
  }
  const contenido = document.createElement('span');
  render(texto, contenido);
  lugar.replaceChildren(contenido);
}

/** Shows what is wrong in its line, and in the field where there is one. An empty text takes it back. */
export function mostrarFallo(linea: string, texto: string, enCampo?: HTMLInputElement): void {
  decir(linea, texto);
  enCampo?.setAttribute('aria-invalid', String(texto !== ''));
  if (!texto) return;
  enCampo?.focus();
  elemento(linea, HTMLElement).scrollIntoView({ block: 'nearest' });
}

export const mensajeDe = (error: unknown, siCalla = ''): string => (error instanceof Error && error.message) || siCalla;

/** The person submits a dialog's form, with its main button or with Enter. */
export function alEnviar(id: string, accion: () => unknown): void {
  elemento(id, HTMLFormElement).addEventListener('submit', (evento) => {
    evento.preventDefault();
    accion();
  });
}

/** The field keeps digits only, as many as it needs. */
export function soloCifras(lugar: HTMLInputElement, cuantas: number): void {
  lugar.addEventListener('input', () => {
    const cifras = lugar.value.replace(/\D/g, '').slice(0, cuantas);
    if (cifras !== lugar.value) lugar.value = cifras;
  });
}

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
