import { html } from '../../src/pages/html';
import { icono } from '../../src/pages/icono';

export const encabezado = html`
<div class="tesmor-hero-header mb-0!" style="--mod-color:#0d9488;--hero-bg:linear-gradient(135deg,#f0fdfa,#ffffff,#ecfdf5);--hero-border:#99f6e4">
<div class="tesmor-hero-backdrop" aria-hidden="true"><div class="tesmor-hero-glow"></div><div class="tesmor-hero-topline"></div></div>
<div class="tesmor-hero-body flex flex-wrap items-center justify-between gap-3">
<div><a href="#" class="tesmor-back tesmor-btn is-quiet is-icon" aria-label="Volver al panel principal">${icono('arrow_back')}</a>
<strong class="block text-2xl">Alumnos</strong><p class="text-sm text-ink-2">Expedientes y matrícula escolar</p></div>
<div class="flex flex-wrap gap-2"><button type="button" class="tesmor-btn">${icono('download')}Exportar Excel</button>
<button type="button" class="tesmor-btn is-primary">${icono('person_add')}Agregar alumno</button></div>
</div></div>`;

const CIFRAS = [
  ['1,317', 'Total general'],
  ['1,248', 'Activos'],
  ['6', 'Huérfanos'],
  ['63', 'Inactivos'],
] as const;

export const cifras = html`
<div class="flex flex-col gap-4 lg:flex-row">
<div class="rounded-card bg-deep px-5 py-3 text-on-deep"><p class="text-sm font-semibold">Padrón escolar activo</p>
<p><strong class="text-3xl">1,248</strong> <span class="text-sm">alumnos vigentes</span></p></div>
<div class="tesmor-figures flex-1">
${CIFRAS.map(([cifra, texto], i) => html`<button type="button" class="${i === 1 && 'is-active'}"><span class="figure">${cifra}</span><span class="caption">${i === 2 && icono('warning')}${texto}</span></button>`)}
</div></div>`;

export const registro = html`
<section id="citas" class="tesmor-card tesmor-register overflow-hidden [--margin:64px]"></section>`;
