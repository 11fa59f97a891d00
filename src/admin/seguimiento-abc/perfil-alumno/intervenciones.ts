import { html } from 'lit-html';
import { icono } from '../../../runtime/icono';
import { porPartes } from '../../../runtime/listas/por-partes';
import type { Intervencion } from '../../comun/datos/intervenciones';
import { abrirCierre, abrirNuevaAccion, abrirSeguimiento } from './acciones';

const ETIQUETAS = new Map([
  ['LLAMADA_TUTOR', 'Tel'],
  ['ENTREVISTA', 'Ent'],
  ['ENTREVISTA_ALUMNO', 'Ent'],
  ['ENTREVISTA_TUTOR', 'Ent'],
  ['CANALIZACION', 'Can'],
  ['CANALIZACION_PSICO', 'Psi'],
  ['ACUERDO', 'Acu'],
  ['APOYO_ACADEMICO', 'Aca'],
  ['APOYO_ECONOMICO', 'Eco'],
  ['VISITA_DOMICILIO', 'Vis'],
  ['BECA_APOYO', 'Bec'],
  ['BECA_EMERGENTE', 'Bec'],
  ['OTRO', 'Int'],
]);

const TONOS = new Map([
  ['ABIERTA', 'is-warn'],
  ['EN_SEGUIMIENTO', 'is-info'],
  ['RESUELTA', 'is-ok'],
  ['ABANDONADA', 'is-bad'],
  ['CERRADA_SIN_EXITO', 'is-bad'],
]);

export const esActiva = ({ estado }: Intervencion): boolean => ['ABIERTA', 'EN_SEGUIMIENTO'].includes(estado);

const enPalabras = (codigo: string) => codigo.replaceAll('_', ' ');

const llamar = ({ tipo, fecha, motivo }: Intervencion) => [enPalabras(tipo), fecha, motivo].filter(Boolean).join(', ');

const botones = (una: Intervencion) => html`
  <div class="mt-2 flex flex-wrap gap-2">
    <button type="button" class="tesmor-btn" aria-label="+ Seguimiento: ${llamar(una)}" @click=${() => abrirSeguimiento(una.id)}>+ Seguimiento</button>
    <button type="button" class="tesmor-btn is-quiet text-bad-ink" aria-label="Cerrar: ${llamar(una)}" @click=${() => abrirCierre(una.id)}>Cerrar</button>
  </div>`;

function renglon(una: Intervencion) {
  const { tipo, estado, fecha, motivo, descripcion, resultado } = una;
  return html`
    <li class="py-3 pr-4 wrap-anywhere">
      <span class="key text-sm" aria-hidden="true">${ETIQUETAS.get(tipo) ?? icono('attach_file')}</span>
      <p class="flex flex-wrap items-center gap-x-3 gap-y-1">
        <strong>${enPalabras(tipo) || 'N/D'}</strong><span class="tesmor-badge ${TONOS.get(estado) ?? ''}">${enPalabras(estado)}</span>
        <span class="ml-auto text-sm text-ink-2">${fecha || 'N/D'}</span>
      </p>
      <p><span class="text-ink-2">Motivo:</span> ${motivo || 'N/D'}</p>
      ${descripcion ? html`<p class="whitespace-pre-line">${descripcion}</p>` : ''}
      ${resultado ? html`<p><span class="text-ink-2">Resultado:</span> ${resultado}</p>` : ''}
      ${esActiva(una) ? botones(una) : ''}
    </li>`;
}

/** Draws what has been done for the student, and what can be done next. */
export const intervenciones = (todas: Intervencion[]) => html`
  <section class="tesmor-card overflow-hidden" aria-labelledby="intervenciones-titulo">
    <header class="flex flex-wrap items-center justify-between gap-3 p-4">
      <h2 id="intervenciones-titulo" class="text-lg">Intervenciones</h2>
      <button type="button" id="btn-nueva-intervencion" class="tesmor-btn is-primary" @click=${abrirNuevaAccion}>${icono('add')}Nueva acción</button>
    </header>
    ${
      todas.length
        ? html`<ul class="tesmor-register border-t border-line">${porPartes(todas, ({ id }) => id, renglon)}</ul>`
        : html`<p class="px-4 pb-4">No hay intervenciones registradas.</p>`
    }
  </section>`;
