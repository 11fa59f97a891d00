import { html, type TemplateResult } from 'lit-html';
import { conEnlaces } from '../../../runtime/con-enlaces';
import { conEspera } from '../../../runtime/controles';
import { enlaceSeguro } from '../../../runtime/direcciones/enlace';
import { formatearHoraDelDia } from '../../../runtime/formato/fecha';
import { icono } from '../../../runtime/icono';
import type { AlertaPersonal } from '../datos/alertas-personal';
import type { Departamento } from './departamentos';
import { nombrarTipo } from './tipos';

const MARCOS = {
  bad: 'border-s-bad',
  warn: 'border-s-warn',
  ok: 'border-s-ok',
  info: 'border-s-action',
};

const DIBUJOS = {
  bad: 'bg-bad-soft text-bad-ink',
  warn: 'bg-warn-soft text-warn-ink',
  ok: 'bg-ok-soft text-ok-ink',
  info: 'bg-action-soft text-action-ink',
};

/** Gives where an alert leads, if a link may open that: an address of this site, or a whole one. */
export const destinoDe = ({ url }: AlertaPersonal) => (/^(\/|https?:\/\/)/i.test(url) ? enlaceSeguro(url) : undefined);

const persona = (dibujo: 'co_present' | 'person', nombre: string) =>
  nombre && html`<span class="inline-flex items-center gap-1">${icono(dibujo)}${nombre}</span>`;

interface Acciones {
  marcar: (alerta: AlertaPersonal) => Promise<void>;
  /** Buttons in place of the link to the screen that settles it. */
  propias?: (alerta: AlertaPersonal) => TemplateResult | '';
}

const atender = (alerta: AlertaPersonal, { marcar }: Acciones) => {
  const destino = destinoDe(alerta);
  return destino
    ? html`<a class="tesmor-btn is-quiet" href=${destino} aria-label="Atender: ${alerta.titulo}" @click=${() => marcar(alerta)}>Atender${icono('arrow_forward')}</a>`
    : '';
};

/** One alert, in the colour of its family. */
export function tarjeta(departamento: Departamento, alerta: AlertaPersonal, acciones: Acciones): TemplateResult {
  const { titulo, mensaje, tipo, fecha, leida, profesor, alumno } = alerta;
  const familia = departamento.familias.find(({ es }) => es(alerta));
  const tono = familia?.tono ?? 'info';
  const marcar = ({ currentTarget }: Event) =>
    conEspera(currentTarget as HTMLButtonElement, 'Marcando...', () => acciones.marcar(alerta));
  return html`
    <article class="flex gap-3 border-s-4 py-3 ps-3 pe-4 ${MARCOS[tono]} ${leida ? 'text-ink-2' : ''}">
      <span class="grid size-10 flex-none place-items-center rounded-control text-lg ${DIBUJOS[tono]}">${icono(familia?.icono ?? 'notifications')}</span>
      <div class="min-w-0 grow">
        <div class="flex flex-wrap items-center gap-x-2 gap-y-1">
          <h3 class="wrap-anywhere ${leida ? 'font-normal' : ''}">${titulo}</h3>
          ${tipo && html`<span class="tesmor-badge wrap-anywhere is-${departamento.tonoDelTipo(alerta)}">${nombrarTipo(tipo)}</span>`}
          <time class="ms-auto text-xs whitespace-nowrap text-ink-2">${formatearHoraDelDia(fecha) || 'Hoy'}</time>
        </div>
        <p class="mt-1 text-sm whitespace-pre-line wrap-anywhere">${conEnlaces(mensaje)}</p>
        <p class="flex flex-wrap gap-x-4 text-xs text-ink-2">${departamento.conProfesor ? persona('co_present', profesor) : ''}${persona('person', alumno)}</p>
        <div class="-ms-4 flex flex-wrap">
          ${
            leida
              ? ''
              : html`<button type="button" class="tesmor-btn is-quiet" title="Marcar como leída" aria-label="Leída: ${titulo}" @click=${marcar}>${icono('check')}Leída</button>`
          }
          ${(acciones.propias ?? atender)(alerta, acciones)}
        </div>
      </div>
    </article>`;
}
