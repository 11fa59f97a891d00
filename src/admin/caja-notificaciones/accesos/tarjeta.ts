import { html, type TemplateResult } from 'lit-html';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { icono } from '../../../runtime/icono';
import type { Tono } from '../../../runtime/insignia';
import type { Entrada } from '../../comun/datos/accesos-en-vivo';

const TONOS: Record<string, Tono> = { critical: 'bad', warning: 'warn' };

const quienEs = ({ control, grado, grupo, turno }: Entrada) =>
  [control, grado && nombrarGrupo({ grado, grupo }), turno && `· ${turno}`].filter(Boolean).join(' ');

/** Draws an event at the gate, with its time in the margin. */
export const tarjeta = (entrada: Entrada): TemplateResult => html`
  <li class="flex gap-3 py-3 pe-4">
    <span class="key">${entrada.hora || '--:--'}</span>
    <span class="grid size-9 flex-none place-items-center rounded-control text-lg" style="color:${entrada.color};background:${entrada.color}15">${icono(entrada.icono)}</span>
    <div class="min-w-0 grow">
      <p class="flex flex-wrap items-center gap-x-2 gap-y-1">
        <strong class="wrap-anywhere">${entrada.alumno}</strong><span class="tesmor-badge wrap-anywhere is-${TONOS[entrada.severidad] ?? 'info'}">${entrada.clase}</span>
      </p>
      <p class="text-sm wrap-anywhere text-ink-2">${quienEs(entrada)}</p>
      ${entrada.detalle && html`<p class="text-sm wrap-anywhere">${entrada.detalle}</p>`}
      ${entrada.aviso && html`<p class="text-xs ${entrada.aviso === 'Enviada' ? 'text-ok-ink' : 'text-ink-2'}">${entrada.aviso}</p>`}
    </div>
  </li>`;
