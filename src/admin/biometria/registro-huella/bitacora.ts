import { html, render } from 'lit-html';
import { escribir, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearHora } from '../../../runtime/formato/hora';

const TIPOS = {
  info: { marca: '[i]', tono: '' },
  success: { marca: '[OK]', tono: 'is-ok' },
  warning: { marca: '[!]', tono: 'is-warn' },
  error: { marca: '[X]', tono: 'is-bad' },
};

type Tipo = keyof typeof TIPOS;

let esLaUltima = false;

/** Says what to do now, in the one place for it. */
export function mostrarMensaje(texto: string, tipo: Tipo = 'info'): void {
  if (esLaUltima) return;
  const { marca, tono } = TIPOS[tipo];
  porId('mensaje').className = `tesmor-notice ${tono}`;
  escribir('mensaje-marca', marca);
  escribir('mensaje-texto', texto);
}

/** Says why nothing can be done here any more. It stays, whatever the reader goes on to say. */
export function mostrarUltimoMensaje(texto: string, tipo: Tipo): void {
  mostrarMensaje(texto, tipo);
  esLaUltima = true;
}

export function seguirConMensajes(): void {
  esLaUltima = false;
}

/** Keeps what happened, with its time, for whoever looks into it afterwards. */
export function anotar(texto: string, tipo: Exclude<Tipo, 'warning'> = 'info'): void {
  const linea = document.createElement('li');
  linea.dataset.tipo = tipo;
  render(html`<span class="key">[${formatearHora(enLaEscuela(), { showSeconds: true })}]</span> ${texto}`, linea);
  porId('bitacora').append(linea);
  const vista = porId('bitacora-vista');
  vista.scrollTop = vista.scrollHeight;
}
