import { html, nothing, type TemplateResult } from 'lit-html';
import type { Icono } from '../estilos/iconos';
import { escribirCifra, type Unidad } from './formato/cifra';
import { formatearMoneda } from './formato/dinero';
import { icono } from './icono';

export interface Cifra {
  /** Id of the figure itself, for others that look for it. */
  id?: string;
  /** A name can stand in a figure's place. What nobody knows reads "—". */
  valor: number | string | null | undefined;
  leyenda: string;
  /** A second line, where there is room. */
  detalle?: string;
  unidad?: Unidad;
  icono?: Icono;
  /** Runs at a press on the figure, most often to show what it counts. */
  alPulsar?: () => unknown;
  /** Says what a press does. */
  ayuda?: string;
}

/** Writes the figure; money with its cents, as in the list that it sums up. */
function escribir({ valor, unidad }: Cifra): string {
  if (typeof valor !== 'number') return valor ?? '—';
  return unidad === '$' ? formatearMoneda(valor) : escribirCifra(valor, unidad);
}

/** Whether it is a name: no figure is that long. */
const esNombre = ({ valor }: Cifra) => typeof valor === 'string' && valor.length > 6;

const contenido = (cifra: Cifra) => html`
  <span id=${cifra.id ?? nothing} class="figure ${esNombre(cifra) ? 'is-name' : ''}">${escribir(cifra)}</span>
  <span class="caption">${cifra.icono ? icono(cifra.icono) : ''}${cifra.leyenda}</span>
  ${cifra.detalle ? html`<span class="detail">${cifra.detalle}</span>` : ''}`;

const enBoton = (cifra: Cifra) =>
  html`<button type="button" title=${cifra.ayuda ?? nothing} @click=${() => cifra.alPulsar?.()}>${contenido(cifra)}</button>`;

export const tiraDeCifras = (cifras: Cifra[]): TemplateResult => html`
  <div class="tesmor-figures">${cifras.map((cifra) => (cifra.alPulsar ? enBoton(cifra) : html`<div>${contenido(cifra)}</div>`))}</div>`;
