import { html, nothing, type TemplateResult } from 'lit-html';
import { isNativeHost } from '../direcciones/anfitrion';
import { icono } from '../icono';
import { terminoLaSesion } from '../peticiones/contestacion';
import { sesionAsistida } from '../sesion/asistencia';
import { entrarDeNuevo } from '../sesion/entrar-de-nuevo';

export interface Enlace {
  texto: string;
  href: string;
  /** Opens in a tab of its own. */
  aparte?: boolean;
}

/** A failure where asking again does not help, but another page does. */
export class FalloConSalida extends Error {
  readonly salida: Enlace;

  constructor(mensaje: string, salida: Enlace) {
    super(mensaje);
    this.salida = salida;
  }
}

/**
 * Gives the page that helps after an error where asking again does not, also when a screen has put the error in its own
 * words. Whoever helps another person has a way back of their own.
 */
export function salidaDe(error: unknown): Enlace | undefined {
  if (error instanceof FalloConSalida) return error.salida;
  if (terminoLaSesion(error) && !sesionAsistida()) return { texto: 'Iniciar sesión', href: entrarDeNuevo() };
  return error instanceof Error ? salidaDe(error.cause) : undefined;
}

/** Whether another page would open outside of this app, or of an iPhone's home screen, where nobody is signed in. */
const esLaUnica = () => isNativeHost() || navigator.standalone === true;

/** Has a page open beside this one, or what was written here would get lost. */
export const alLado = (salida: Enlace): Enlace => ({ ...salida, aparte: !esLaUnica() });

/** Gives the page that helps, to open beside this one. */
export function salidaAparte(error: unknown): Enlace | undefined {
  const salida = salidaDe(error);
  return salida && alLado(salida);
}

/** Gives a notice the button that opens that page, where there is one, and the time to press it. */
export function botonDeSalida(error: unknown) {
  const salida = salidaAparte(error);
  if (!salida) return {};
  const hacer = () => void open(salida.href, salida.aparte ? '_blank' : '_self');
  return { dura: 10_000, accion: { texto: salida.texto, hacer } };
}

/** The button under news that didn't come: it leads to the page that helps, or asks again. */
export const remedio = (alReintentar?: () => void, salida?: Enlace) =>
  salida
    ? html`<a class="tesmor-btn" href=${salida.href} target=${salida.aparte ? '_blank' : nothing}>${salida.texto}</a>`
    : alReintentar && html`<button type="button" class="tesmor-btn" @click=${() => alReintentar()}>Reintentar</button>`;

/** The notice in place of a list that could not be loaded. */
export const fallo = (mensaje: string, alReintentar?: () => void, salida?: Enlace): TemplateResult => html`
  <div class="tesmor-notice is-bad flex-wrap" role="alert">
    ${icono('error')}
    <span class="grow basis-[min(60%,6em)]">${mensaje}</span>
    ${remedio(alReintentar, salida)}
  </div>`;
