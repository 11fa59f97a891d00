import { html, nothing, type TemplateResult } from 'lit-html';
import type { Icono } from '../estilos/iconos';
import { escribirCifra, type Unidad } from './formato/cifra';
import { icono } from './icono';

export interface Cifra {
  /** Of the figure itself, where others look for it. */
  id?: string;
  /** A name can stand in a figure's place. Nothing is known: "—". */
  valor: number | string | null | undefined;
  leyenda: string;
  /** A second line, where there is room. */
  detalle?: string;
  unidad?: Unidad;
  icono?: Icono;
  /** What it was, and when: `[1190, 'ayer']`. */
  antes?: [valor: number | null | undefined, cuando: string];
  /** Absences and debts: fewer is better. */
  mejorMenos?: boolean;
  /** Shows what it counts. */
  alPulsar?: () => unknown;
  /** What a press does, in words. */
  ayuda?: string;
}

/** "58 más que ayer". Percentages differ by points. */
function diferencia(valor: number, antes: number, cuando: string, unidad?: Unidad): string {
  const cambio = Math.round((valor - antes) * 100) / 100;
  if (!cambio) return `Igual que ${cuando}`;
  const cuanto = escribirCifra(Math.abs(cambio), unidad === '%' ? undefined : unidad);
  const puntos = unidad !== '%' ? '' : Math.abs(cambio) === 1 ? ' punto' : ' puntos';
  return `${cuanto}${puntos} ${cambio > 0 ? 'más' : 'menos'} que ${cuando}`;
}

function comparacion({ valor, antes: [antes, cuando] = [null, ''], unidad, mejorMenos = false }: Cifra) {
  if (typeof valor !== 'number' || antes == null) return '';
  const tono = valor === antes ? '' : valor > antes === mejorMenos ? 'is-worse' : 'is-better';
  return html`<span class="change ${tono}">${diferencia(valor, antes, cuando, unidad)}</span>`;
}

const escribir = ({ valor, unidad }: Cifra) =>
  typeof valor === 'number' ? escribirCifra(valor, unidad) : (valor ?? '—');

/** More than a figure has: it is a name. */
const esNombre = ({ valor }: Cifra) => typeof valor === 'string' && valor.length > 6;

const contenido = (cifra: Cifra) => html`
  <span id=${cifra.id ?? nothing} class="figure ${esNombre(cifra) ? 'is-name' : ''}">${escribir(cifra)}</span>
  <span class="caption">${cifra.icono ? icono(cifra.icono) : ''}${cifra.leyenda}</span>
  ${cifra.detalle ? html`<span class="detail">${cifra.detalle}</span>` : ''}
  ${comparacion(cifra)}`;

const enBoton = (cifra: Cifra) =>
  html`<button type="button" title=${cifra.ayuda ?? nothing} @click=${() => cifra.alPulsar?.()}>${contenido(cifra)}</button>`;

/** Figures that belong together, each with what it was before. */
export const tiraDeCifras = (cifras: Cifra[]): TemplateResult => html`
  <div class="tesmor-figures">${cifras.map((cifra) => (cifra.alPulsar ? enBoton(cifra) : html`<div>${contenido(cifra)}</div>`))}</div>`;
