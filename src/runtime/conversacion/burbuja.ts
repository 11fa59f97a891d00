import { html, type TemplateResult } from 'lit-html';
import { conEnlaces } from '../con-enlaces';
import type { Mensaje } from '../datos/mensajes';
import { formatearMomento } from '../formato/fecha';
import { insignias } from '../insignia';

const tipo = insignias({
  CITATORIO: ['Citatorio', 'warn'],
  FELICITACION: ['Reconocimiento', 'ok'],
  REPORTE_CONDUCTA: ['Reporte de conducta', 'bad'],
  AVISO_GENERAL: ['Aviso general', 'info'],
});

const SIN_ASUNTO = 'Mensaje del Profesor';

interface Detalles {
  /** Name of the author, where the side alone does not say enough. */
  quien?: string;
  /** Says what became of an own message. */
  acuse: unknown;
}

const TU = html`<span class="sr-only">Tú: </span>`;

/** A message of a conversation: own ones stand at the end side, and say so to who can't see it. */
export const burbuja = (mensaje: Mensaje, { quien, acuse }: Detalles): TemplateResult => html`
  <div class="burbuja ${mensaje.esMio ? 'is-mia' : ''}">
    ${quien ? html`<p class="text-xs text-ink-2">${quien}</p>` : mensaje.esMio ? TU : ''} ${mensaje.tipo === 'DIRECTO' ? '' : tipo(mensaje.tipo)}
    ${mensaje.asunto && mensaje.asunto !== SIN_ASUNTO ? html`<strong class="block">${mensaje.asunto}</strong>` : ''}
    <p class="whitespace-pre-line">${conEnlaces(mensaje.texto)}</p>
    <p class="text-end text-xs">${formatearMomento(mensaje.fecha)} ${mensaje.esMio ? acuse : ''}</p>
  </div>`;

/** Texts that have left the box, until their conversation shows them. They go one after the other. */
export const burbujasEnCamino = (textos: readonly string[], saleElPrimero: boolean, quien?: string): TemplateResult[] =>
  textos.map((texto, lugar) =>
    burbuja(
      { esMio: true, fecha: '', tipo: 'DIRECTO', asunto: '', texto, leido: false, profesor: '' },
      { quien, acuse: saleElPrimero && lugar === 0 ? 'Enviando...' : 'Por enviar' },
    ),
  );
