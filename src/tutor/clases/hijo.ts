import { html, type TemplateResult } from 'lit-html';
import type { Clases } from '../comun/datos/clases';
import { retrato } from '../comun/retrato';

const dato = (id: string, nombre: string, valor: string) =>
  html`<li id=${id} class="wrap-anywhere">${nombre}: ${valor || '—'}</li>`;

/** Draws the child whose classes the page lists. */
export const tarjetaDelHijo = ({ hijo, clases }: Clases): TemplateResult => html`
  <section class="tesmor-card flex gap-3 p-4">
    <span id="student-avatar">${retrato({ foto: hijo.foto, nombre: hijo.nombre })}</span>
    <div class="min-w-0 grow">
      <h2 id="student-name-header" class="text-lg font-bold wrap-anywhere">${hijo.nombre || 'Estudiante'}</h2>
      <ul class="flex flex-wrap gap-x-4 text-sm text-ink-2">
        ${dato('student-meta-grade', 'Grado', hijo.grado)} ${dato('student-meta-group', 'Grupo', hijo.grupo)}
        ${dato('student-meta-shift', 'Turno', hijo.turno)} ${dato('student-meta-control', 'Control', hijo.control)}
        <li>Materias: <span id="total-materias-badge">${clases.length}</span></li>
      </ul>
    </div>
  </section>`;
