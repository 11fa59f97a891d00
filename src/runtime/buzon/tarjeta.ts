import { html, type TemplateResult } from 'lit-html';
import { esIcono, type Icono } from '../../estilos/iconos';
import { conEnlaces } from '../con-enlaces';
import type { Aviso } from '../datos/avisos';
import { enlaceSeguro } from '../direcciones/enlace';
import { formatearDiaYHora } from '../formato/fecha';
import { icono } from '../icono';
import { insignia } from '../insignia';

const TONOS = {
  info: 'bg-action-soft text-action-ink',
  warn: 'bg-warn-soft text-warn-ink',
  bad: 'bg-bad-soft text-bad-ink',
  ok: 'bg-ok-soft text-ok-ink',
  mute: 'bg-pause-soft text-pause-ink',
};

type Aspecto = [icono: Icono, tono: keyof typeof TONOS];

export interface Vista {
  /** Icon and tone by the notice's type. One that isn't there has a bell. */
  tipos: ReadonlyMap<string, Aspecto>;
  origen: (aviso: Aviso) => string;
  /** Gives the text of its link. */
  destino: (aviso: Aviso) => string;
}

const PRIORIDADES = new Map([
  ['critical', insignia('Urgente', 'bad')],
  ['high', insignia('Importante', 'warn')],
]);

/** Names that icons had in earlier fonts, and servers still send. */
const ANTES = new Map<string, Icono>([
  ['access_time', 'schedule'],
  ['report_problem', 'warning'],
  ['question_answer', 'forum'],
  ['done', 'check'],
]);

function dibujo({ tipo, icono: propio }: Aviso, tipos: Vista['tipos']) {
  const [suyo, tono]: Aspecto = tipos.get(tipo) ?? ['notifications', 'mute'];
  const nombre = ANTES.get(propio) ?? propio;
  return html`<span class="mx-auto grid size-10 place-items-center rounded-control text-lg ${TONOS[tono]}">${icono(esIcono(nombre) ? nombre : suyo)}</span>`;
}

/** Draws a notice. Following its link marks it as read. */
export function tarjeta(
  aviso: Aviso,
  { tipos, origen, destino }: Vista,
  marcar: (id: string) => unknown,
): TemplateResult {
  const { id, titulo, mensaje, leida, sobre } = aviso;
  const enlace = enlaceSeguro(aviso.url);
  return html`
    <article class="pt-3 pr-4 pb-1 ${leida ? 'text-ink-2' : ''}">
      <div class="key">${dibujo(aviso, tipos)}</div>
      <div class="flex flex-wrap items-center gap-x-2 gap-y-1">
        <h2 class="wrap-anywhere ${leida ? 'font-normal' : ''}">${titulo}</h2>
        ${sobre && insignia(sobre)}${insignia(origen(aviso))}${PRIORIDADES.get(aviso.prioridad)}
        <time class="ms-auto text-xs whitespace-nowrap text-ink-2">${formatearDiaYHora(aviso.fecha)}</time>
      </div>
      <p class="mt-1 text-sm whitespace-pre-line wrap-anywhere">${conEnlaces(mensaje)}</p>
      <div class="-ms-4 flex items-center">
        ${enlace && html`<a class="tesmor-btn is-quiet" href=${enlace} @click=${() => leida || marcar(id)}>${destino(aviso)}${icono('arrow_forward')}</a>`}
        ${
          leida
            ? html`<span class="ms-4 inline-flex min-h-11 items-center gap-2 text-sm">${icono('done_all')}Leída</span>`
            : html`<button type="button" class="tesmor-btn is-quiet" aria-label="Marcar leída: ${titulo}" @click=${() => marcar(id)}>${icono('check')}<span class=${enlace ? 'narrow:sr-only' : ''}>Marcar leída</span></button>`
        }
      </div>
    </article>`;
}
