import { html, type TemplateResult } from 'lit-html';
import type { AlertaDocente } from '../../runtime/datos/alertas-docente';
import { enlaceSeguro } from '../../runtime/direcciones/enlace';
import { formatearDiaYHora } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { ETIQUETAS, origenDe } from './origen';
import { aspectoDe } from './tipos';

const PRIORIDADES = new Map([
  ['critical', insignia('Urgente', 'bad')],
  ['high', insignia('Importante', 'warn')],
]);

const destino = (url: string) =>
  /pase-lista|pantalla-qr/.test(url) ? 'Iniciar clase / Pase de lista' : 'Acceder al módulo';

/** One alert. Whoever follows its link has read it. */
export function tarjeta(alerta: AlertaDocente, marcar: (id: string) => unknown): TemplateResult {
  const { id, titulo, mensaje, leida, url } = alerta;
  const { dibujo, clases } = aspectoDe(alerta.tipo, alerta.icono);
  const enlace = enlaceSeguro(url);
  return html`
    <article class="pt-3 pr-4 pb-1 ${leida ? 'text-ink-2' : ''}">
      <div class="key"><span class="mx-auto grid size-10 place-items-center rounded-control text-lg ${clases}">${icono(dibujo)}</span></div>
      <div class="flex flex-wrap items-center gap-x-2 gap-y-1">
        <h2 class="wrap-anywhere ${leida ? 'font-normal' : ''}">${titulo}</h2>
        ${insignia(ETIQUETAS[origenDe(alerta.rol, alerta.tipo)])}${PRIORIDADES.get(alerta.prioridad)}
        <time class="ms-auto text-xs whitespace-nowrap text-ink-2">${formatearDiaYHora(alerta.fecha)}</time>
      </div>
      <p class="mt-1 text-sm whitespace-pre-line wrap-anywhere">${mensaje}</p>
      <div class="-ms-4 flex items-center">
        ${enlace && html`<a class="tesmor-btn is-quiet" href=${enlace} @click=${() => leida || marcar(id)}>${destino(url)}${icono('arrow_forward')}</a>`}
        ${
          leida
            ? html`<span class="ms-4 inline-flex min-h-11 items-center gap-2 text-sm">${icono('done_all')}Leída</span>`
            : html`<button type="button" class="tesmor-btn is-quiet" aria-label="Marcar leída: ${titulo}" @click=${() => marcar(id)}>${icono('check')}<span class=${enlace ? 'narrow:sr-only' : ''}>Marcar leída</span></button>`
        }
      </div>
    </article>`;
}
