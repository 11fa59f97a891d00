import { html, type Markup } from './html';
import { icono } from './icono';

const filtro = ([categoria, texto]: [string, string], lugar: number) => html`
<button type="button" class="tesmor-chip filter-btn-pill${lugar === 0 && ' active'}" data-categoria="${categoria}" aria-pressed="${String(lugar === 0)}">${texto}</button>`;

/** An inbox with its categories by their codes, and the text for when one of them is empty. */
export const buzon = (categorias: Record<string, string>, vacio: string): Markup => html`
<section class="tesmor-card is-list overflow-clip">
<div class="flex flex-wrap items-center px-4 py-2">
<div class="tesmor-chips py-2 narrow:-mx-4 narrow:w-[calc(100%+32px)] narrow:flex-none narrow:flex-nowrap narrow:overflow-x-auto narrow:px-4" role="group" aria-label="Categorías">${Object.entries({ all: 'Todas', ...categorias }).map(filtro)}</div>
<button type="button" id="marcar-todas" class="tesmor-btn is-quiet ms-auto" title="Marcar todas como leídas">${icono('done_all')}Marcar todas</button>
</div>
<div id="notificaciones-container" class="tesmor-register border-t border-line [--margin:60px]"></div>
<div id="empty-state" class="tesmor-empty hidden border-t border-line">${icono('notifications')}<h2>Buzón al día</h2><p class="text-sm">${vacio}</p></div>
<div id="pagination-container" class="hidden border-t border-line p-4 text-center"><button type="button" id="cargar-mas" class="tesmor-btn">Cargar más avisos</button></div>
</section>`;
