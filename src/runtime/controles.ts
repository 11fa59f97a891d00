// Tools for the fields, buttons and lines of forms and dialogs.
import { render, type TemplateResult } from 'lit-html';
import { escribir, porId } from './elementos';
import { cederAlEscribir } from './formulario/ceder-al-escribir';
import { icono } from './icono';

export function dibujar(id: string, contenido: string | TemplateResult): void {
  const dibujado = document.createElement('span');
  render(contenido, dibujado);
  porId(id).replaceChildren(dibujado);
}

/** What can't be read, comes by mail, is typed by heart or searched for is written anew rather than corrected. */
const SE_ESCRIBE_DE_NUEVO = '[type="password"], [type="tel"], [autocomplete="one-time-code"], [list]';

/** What stood in fields when they were sent or refused. */
const porReescribir = new WeakMap<HTMLInputElement, string>();

/** Has typing take the place of a field's text, also if the field is pressed first. A second press places the cursor. */
export function cederElTexto(campo: HTMLInputElement): void {
  if (!porReescribir.has(campo)) cederAlEscribir(campo, ({ value }) => value === porReescribir.get(campo));
  porReescribir.set(campo, campo.value);
  if (campo === document.activeElement) campo.select();
}

/** Readies what is sent or refused to be written anew. Where a form doesn't rest, somebody may be typing meanwhile. */
export function cederLoEnviado(campos: Iterable<Element>): void {
  for (const campo of campos)
    if (campo instanceof HTMLInputElement && campo.matches(SE_ESCRIBE_DE_NUEVO)) cederElTexto(campo);
}

/** Gives a field that was refused the focus, ready to be written anew if it is one of those. */
export function volverAlCampo(campo: HTMLElement | null | undefined): void {
  if (!campo) return;
  campo.focus();
  cederLoEnviado([campo]);
}

/** Says what is wrong in its line, and marks the field where there is one. An empty text takes it back. */
export function mostrarFallo(linea: string, texto: string, enCampo?: HTMLInputElement): void {
  escribir(linea, texto);
  enCampo?.setAttribute('aria-invalid', String(texto !== ''));
  if (!texto) return;
  volverAlCampo(enCampo);
  porId(linea).scrollIntoView({ block: 'nearest' });
}

/** Whether only programmers understand the error: "Failed to fetch", "x is undefined". */
const esDeMaquina = ({ name }: Error) => /^(Type|Reference|Range|Syntax)Error$/.test(name);

/** Gives what an error says to the person. */
export const mensajeDe = (error: unknown, siCalla = 'Inténtalo de nuevo.'): string =>
  (error instanceof Error && !esDeMaquina(error) && error.message) || siCalla;

/**
 * Begins what an error says with what has failed. The error goes along: a session that has ended leads to the sign-in.
 */
export const conMotivo = (queFallo: string, cause: unknown, siCalla?: string): Error =>
  new Error([queFallo, mensajeDe(cause, siCalla)].filter(Boolean).join(': '), { cause });

/** Runs when the person submits a dialog's form, with its main button or with Enter. */
export function alEnviar(id: string, accion: () => unknown): void {
  const formulario = porId(id, HTMLFormElement);
  formulario.addEventListener('submit', (evento) => {
    evento.preventDefault();
    cederLoEnviado(formulario.elements);
    accion();
  });
}

/**
 * Runs what a button stands for, once at a time, whatever starts it: the button, Enter or the last digit of a code.
 * Meanwhile the button says what is going on. Gives what comes of it.
 */
export async function conEspera<Dato>(
  pulsado: HTMLButtonElement,
  leyenda: string,
  accion: () => Promise<Dato>,
): Promise<Dato | undefined> {
  if (pulsado.disabled) return undefined;
  const antes = [...pulsado.childNodes];
  const teniaElFoco = document.activeElement === pulsado;
  const girando = document.createElement('span');
  girando.className = 'contents *:animate-spin';
  render(icono('sync'), girando);
  pulsado.disabled = true;
  pulsado.replaceChildren(girando, leyenda);
  try {
    return await accion();
  } finally {
    pulsado.replaceChildren(...antes);
    pulsado.disabled = false;
    // The browser takes the focus from what is disabled.
    if (teniaElFoco && document.activeElement === document.body) pulsado.focus({ preventScroll: true });
  }
}
