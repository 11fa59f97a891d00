import { html, type TemplateResult } from 'lit-html';
import { icono } from '../../../../runtime/icono';
import type { Catalogos } from '../../datos/importacion-horarios';
import { type Elegido, zonaDeArchivo } from './archivo';
import type { Campo } from './borrador';
import { type Renglon, tablaDelBorrador } from './tabla';
import type { Importacion } from './tipos';

/** State of the dialog: first there is a file, then its reading, then the draft. */
export interface Etapa {
  elegido?: Elegido;
  leyendo?: AbortController;
  borrador?: { catalogos: Catalogos; renglones: Renglon[] };
  /** True once somebody has put work into the draft. */
  corregido?: boolean;
}

interface Acciones {
  tomar: (archivo: File) => unknown;
  corregir: (clave: number, campo: Campo, valor: string) => unknown;
  descartar: (clave: number) => unknown;
}

const espera = ([titulo, texto]: Importacion['leyendo']) =>
  html`<p class="tesmor-notice" role="status">${icono('hourglass_top')}<span class="grow"><b class="block">${titulo}</b>${texto}</span></p>`;

export function vistaDe(importacion: Importacion, etapa: Etapa, { tomar, ...acciones }: Acciones): TemplateResult {
  const { elegido, leyendo, borrador } = etapa;
  if (leyendo) return espera(importacion.leyendo);
  if (borrador)
    return html`${importacion.resumen(borrador.renglones.map(({ fila }) => fila))}${tablaDelBorrador({ importacion, ...borrador, ...acciones })}`;
  return html`
    ${zonaDeArchivo(importacion.invitacion, elegido, tomar)}
    <p class="mt-4 flex flex-wrap items-center gap-x-3 text-sm">¿Prefieres llenar un formato estructurado?
      <button type="button" class="tesmor-btn is-quiet" @click=${importacion.plantilla.descargar}>${icono('download')}${importacion.plantilla.texto}</button></p>`;
}
