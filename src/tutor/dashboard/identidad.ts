import { html, type TemplateResult } from 'lit-html';
import { dato } from '../../runtime/dato';
import type { Panel } from '../comun/datos/panel';

const campo = (id: string, nombre: string, valor: string) => dato(nombre, html`<span id=${id}>${valor || '—'}</span>`);

/** Shows the child whose days these are. */
export const identidad = ({ hijo }: Panel): TemplateResult => html`
  <div class="tesmor-card p-4">
    <h2 id="student-name" class="text-lg font-bold">${hijo.nombre || '—'}</h2>
    <dl class="mt-2 flex flex-wrap gap-x-4 gap-y-1">
      ${campo('student-grade', 'Grado', hijo.grado)} ${campo('student-group', 'Grupo', hijo.grupo)}
      ${campo('student-shift', 'Turno', hijo.turno)} ${campo('student-control', 'No. de control', hijo.control)}
      ${campo('student-curp', 'CURP', hijo.curp)}
    </dl>
  </div>`;
