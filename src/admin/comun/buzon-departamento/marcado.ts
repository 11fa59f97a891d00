import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import type { Departamento } from './departamentos';

/** Badge in the inbox's tab, with the number of unread alerts. */
export const insigniaDelBuzon = ({ insignia }: Departamento): Markup =>
  html`<span id="${insignia}" class="tesmor-badge is-bad hidden"></span>`;

/** A department's inbox: its filters, the button that marks all as read, and its alerts. */
export const buzonDeDepartamento = ({ lista, filtro, filtros, marcarTodas, mientras }: Departamento): Markup => html`
<div class="flex flex-wrap items-center justify-between gap-3 p-4">
<div class="tesmor-chips" role="group" aria-label="Qué alertas se ven">${filtros.map(
  ([clave, texto], lugar) =>
    html`<button type="button" class="tesmor-chip ${filtro}" data-buzon-filter="${clave}" aria-pressed="${String(lugar === 0)}">${texto}</button>`,
)}</div>
<button type="button" id="${marcarTodas}" class="tesmor-btn">${icono('done_all')}Marcar todas como leídas</button>
</div>
<div id="${lista}" data-cargando="${mientras}"></div>`;
