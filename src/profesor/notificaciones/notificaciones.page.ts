import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { ETIQUETAS } from './origen';

const filtro = ([categoria, texto]: [string, string], lugar: number) => html`
<button type="button" class="tesmor-chip filter-btn-pill${lugar === 0 && ' active'}" data-categoria="${categoria}" aria-pressed="${String(lugar === 0)}">${texto}</button>`;

export default paginaProfesor({
  path: '/profesor/notificaciones.html',
  title: 'Tesmor - Buzón de notificaciones',
  scripts: ['/js/profesor/notificaciones.js'],
  contenido: html`${encabezado({
    titulo: 'Buzón de notificaciones',
    texto: 'Clases, alumnos, tutores y dirección',
    volver: AL_INICIO,
    insignia: { texto: '0 no leídas', id: 'unread-counter-badge' },
  })}
<section class="tesmor-card is-list overflow-clip">
<div class="tesmor-chips items-center p-4" role="group" aria-label="Categorías">${Object.entries({ all: 'Todas', ...ETIQUETAS }).map(filtro)}
<button type="button" id="marcar-todas" class="tesmor-btn is-quiet ms-auto -my-1" title="Marcar todas como leídas">${icono('done_all')}Marcar todas</button>
</div>
<div id="notificaciones-container" class="tesmor-register border-t border-line [--margin:60px]"></div>
<div id="empty-state" class="tesmor-empty hidden border-t border-line">${icono('notifications')}<h2>Buzón al día</h2><p class="text-sm">No hay avisos en esta categoría.</p></div>
<div id="pagination-container" class="hidden border-t border-line p-4 text-center"><button type="button" id="cargar-mas" class="tesmor-btn">Cargar más avisos</button></div>
</section>`,
});
