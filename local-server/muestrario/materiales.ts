import { ICONOS } from '../../src/estilos/iconos';
import { html } from '../../src/pages/html';
import { icono } from '../../src/pages/icono';

const COLORES = [
  ['Página', 'paper', 'ink'],
  ['Tarjeta', 'surface', 'ink'],
  ['Hundido', 'sunken', 'ink-2'],
  ['Tinta', 'ink', 'surface'],
  ['Acción', 'action', 'on-action'],
  ['Acción suave', 'action-soft', 'action-ink'],
  ['Bien', 'ok', 'on-ok'],
  ['Bien suave', 'ok-soft', 'ok-ink'],
  ['Mal', 'bad', 'on-bad'],
  ['Mal suave', 'bad-soft', 'bad-ink'],
  ['Cuidado', 'warn', 'on-warn'],
  ['Cuidado suave', 'warn-soft', 'warn-ink'],
  ['Pausa', 'pause', 'on-pause'],
  ['Pausa suave', 'pause-soft', 'pause-ink'],
  ['Tarjeta oscura', 'deep', 'on-deep'],
] as const;

export const colores = html`
<div class="grid grid-cols-[repeat(auto-fill,minmax(10rem,1fr))] gap-2">
${COLORES.map(([nombre, fondo, tinta]) => html`<div class="rounded-control border border-line p-3 text-sm font-semibold" style="background:var(--color-${fondo});color:var(--color-${tinta})">${nombre}<br><span class="text-xs font-normal">${fondo}</span></div>`)}
</div>`;

export const letra = html`
<div class="tesmor-card grid gap-2 p-4">
<p class="text-3xl font-bold">1,248</p><p class="text-2xl font-bold">Título de página</p><p class="text-xl font-bold">Título de panel</p>
<p class="text-lg font-semibold">Título de tarjeta</p><p>Texto corrido: 0O 1Il 8B</p><p class="text-sm text-ink-2">Segunda línea, tablas y botones</p><p class="text-xs text-ink-2">Notas y etiquetas</p>
</div>`;

export const iconos = html`
<ul class="tesmor-card grid grid-cols-[repeat(auto-fill,minmax(11rem,1fr))] gap-1 p-4 text-xs">
${ICONOS.map((nombre) => html`<li class="flex items-center gap-2"><span class="text-xl">${icono(nombre)}</span>${nombre}</li>`)}
</ul>`;
