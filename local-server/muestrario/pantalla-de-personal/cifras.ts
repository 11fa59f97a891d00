import { html } from 'lit-html';
import { porId } from '../../../src/runtime/elementos';
import { cargarEn } from '../../../src/runtime/listas/cargar-en';
import { pedirResumen, type Resumen } from './datos';

const cifra = (cuantos: number | undefined, leyenda: string) => html`
  <div><span class="figure">${cuantos?.toLocaleString('es-MX') ?? '--'}</span><span class="caption">${leyenda}</span></div>`;

const dibujar = ({ total, activos, huerfanos }: Resumen) => html`
  <div class="tesmor-figures mb-4">${cifra(total, 'Total general')}${cifra(activos, 'Activos')}${cifra(huerfanos, 'Huérfanos')}</div>`;

export const cargarCifras = () => cargarEn(porId('cifras'), pedirResumen, dibujar);
