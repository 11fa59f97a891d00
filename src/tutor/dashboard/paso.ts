import { html, type TemplateResult } from 'lit-html';
import { leerHora } from '../../runtime/formato/hora-escolar';
import type { Tono } from '../../runtime/insignia';

/** Tones of the states by their words. The first that fits counts. */
const TONOS: [palabras: RegExp, tono: Tono][] = [
  [/no asistió|inasistencia/, 'bad'],
  [/asistió|entró|entrada|asistencia/, 'ok'],
  [/retraso|retardo|tarde/, 'warn'],
  [/falta/, 'bad'],
];

export const tonoDe = (estado: string): Tono =>
  TONOS.find(([palabras]) => palabras.test(estado.toLowerCase()))?.[1] ?? 'info';

const FONDOS: Record<Tono, string> = { ok: 'bg-ok', warn: 'bg-warn', bad: 'bg-bad', info: 'bg-action' };

/** Draws a state with a dot in its colour, and a line that says more. */
export const conPunto = (tono: Tono, estado: string, detalle: string): TemplateResult => html`
  <span class="mt-1.5 size-3 shrink-0 rounded-full ${FONDOS[tono]}" aria-hidden="true"></span>
  <div class="min-w-0 grow wrap-anywhere">
    <strong class="block lowercase first-letter:uppercase">${estado}</strong>
    <span class="text-sm text-ink-2">${detalle}</span>
  </div>`;

/** Writes the times that are known, as the school's clock shows them. */
export const escribirHoras = (horas: string[], entre: string): string =>
  horas.map(leerHora).filter(Boolean).join(entre);
