import { html, type TemplateResult } from 'lit-html';
import { icono } from '../../runtime/icono';
import type { Profesor } from './datos/profesor';

const quitar = ({ target }: Event) => (target as HTMLElement).classList.add('hidden');

/** Draws somebody's picture; a grey figure where there is none or it does not load. */
export const retrato = ({ foto, nombre }: Pick<Profesor, 'foto' | 'nombre'>): TemplateResult => html`
  <span class="relative grid size-10 shrink-0 place-items-center self-start overflow-clip rounded-full bg-sunken text-ink-2">
    ${icono('person')}${foto ? html`<img class="absolute size-full object-cover" src=${foto} alt=${nombre} @error=${quitar}>` : ''}
  </span>`;
