import { html, render } from 'lit-html';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { pluralizar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import type { Hijo, Tutor } from '../comun/datos/tutores';
import { desvincular } from './desvincular';

const tarjeta = (hijo: Hijo, alDesvincular: () => unknown) => html`
  <li class="flex items-start gap-3 py-3">
    <span class="min-w-0 grow wrap-anywhere">
      <strong class="block">${hijo.nombre}</strong>
      <span class="block text-sm text-ink-2">${[hijo.grado, hijo.grupo, hijo.turno].filter(Boolean).join(' · ')}</span>
      <span class="text-sm text-ink-2">Matricula: ${hijo.control || '—'}</span>
    </span>
    ${hijo.principal ? html`<span title="Contacto principal">★</span>` : ''}
    ${insignia(hijo.parentesco)}
    <button type="button" class="tesmor-btn is-quiet is-icon" data-permission="tutores_agregar" title="Desvincular"
      aria-label="Desvincular a ${hijo.nombre}" @click=${alDesvincular}>${icono('link_off')}</button>
  </li>`;

/** Shows for whom a guardian answers. */
export function verAlumnosTutor(tutor: Tutor, alCambiar: () => unknown): void {
  const { completo, hijos } = tutor;
  const panel = prepararPanel('modal-alumnos-tutor');
  const quitar = async (hijo: Hijo) => {
    panel.cerrar();
    if (await desvincular(tutor, hijo)) void alCambiar();
  };
  render(
    html`
      <p class="mb-2 text-ink-2" tabindex="-1" autofocus>${completo} · ${pluralizar(hijos.length, 'alumno', 'alumnos')}</p>
      ${
        hijos.length
          ? html`<ul class="divide-y divide-line">${hijos.map((hijo) => tarjeta(hijo, () => quitar(hijo)))}</ul>`
          : html`<p>No hay alumnos vinculados</p>`
      }`,
    porId('alumnos-del-tutor'),
  );
  panel.abrir();
}
