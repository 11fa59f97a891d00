import type { Icono } from '../../src/estilos/iconos';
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

const accion = (dibujo: Icono, nombre: string) =>
  html`<button type="button" class="tesmor-btn is-quiet is-icon" aria-label="${nombre}">${icono(dibujo)}</button>`;

const ALUMNOS = [
  ['AGUILAR REYES MARÍA JOSÉ', '20230101', '3 - B', 'Activo'],
  ['BAUTISTA LUNA KEVIN ALEXIS', '20230102', '3 - B', 'Activo'],
  ['CHÁVEZ DOMÍNGUEZ DE LA GARZA LEONARDO MAXIMILIANO', '20240377', '—', 'Huérfano'],
  ['FLORES QUINTERO JIMENA', '20220091', '3 - A', 'Inactivo'],
] as const;

export const tabla = html`
<div class="tesmor-card narrow:-mx-4 narrow:rounded-none narrow:border-x-0"><div class="tesmor-room"><table class="tesmor-table">
<thead><tr><th><input type="checkbox" class="tesmor-check" aria-label="Seleccionar todos los visibles"></th><th class="key">#</th><th>Nombre completo</th><th>No. control</th><th>Grado y grupo</th><th class="num">Adeudo</th><th>Estado</th><th class="actions">Acciones</th></tr></thead>
<tbody>${ALUMNOS.map(
  ([nombre, control, grupo, estado], i) => html`
<tr class="${estado === 'Huérfano' && 'is-alert'}"><td><input type="checkbox" class="tesmor-check" aria-label="Seleccionar ${nombre}"${i === 1 && { markup: ' checked' }}></td>
<td class="key">${i + 1}</td><td class="font-semibold">${nombre}</td><td data-label="No. control">${control}</td><td data-label="Grado y grupo">${grupo}</td><td class="num" data-label="Adeudo">${(i * 620).toLocaleString('es-MX', { style: 'currency', currency: 'MXN' })}</td>
<td class="estado"><span class="tesmor-badge ${estado === 'Activo' ? 'is-ok' : 'is-bad'}">${estado}</span></td>
<td class="actions">${accion('visibility', `Ver a ${nombre}`)}${accion('edit', `Editar a ${nombre}`)}${accion('delete', `Eliminar a ${nombre}`)}</td></tr>`,
)}</tbody></table></div></div>
<div class="relative h-24" style="contain:layout"><div class="tesmor-batch"><strong>2 alumnos seleccionados</strong><button type="button" class="tesmor-btn">Promover</button><button type="button" class="tesmor-btn is-danger">Eliminar</button><button type="button" class="tesmor-btn">Deseleccionar</button></div></div>`;

const CITAS = [
  ['09:40', 'Matemáticas III', 'Aula 12'],
  ['10:30', 'Receso', 'Patio central'],
  ['11:00', 'Cálculo diferencial', 'Aula 4'],
] as const;

export const registro = html`
<div class="tesmor-card overflow-hidden"><div class="tesmor-register [--margin:64px]">
${CITAS.map(([hora, nombre, lugar]) => html`<div class="py-3 pr-4"><span class="key text-sm">${hora}</span><strong class="block">${nombre}</strong><span class="text-sm text-ink-2">${lugar}</span></div>`)}
</div></div>`;
