import { html, render } from 'lit-html';
import { boton, campo, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { conservarFoco } from '../../../runtime/listas/foco';
import { desplazarHasta } from '../../../runtime/movimiento';
import { escucharSegmentos } from '../../../runtime/segmentos';
import { type EntradaDelCatalogo, WIDGET_CATALOG } from '../tablero/catalogo';
import { estaPermitida } from '../tablero/lienzo';
import { currentUserPreferences } from '../tablero/preferencias';
import { alPulsar, estaEnLaLista, hideWidgetFromDashboard, showWidgetOnDashboard } from './tarjetas';

const CAJON = 'dashboard-customization-drawer';

let currentDrawerCategory = 'todas';

function seBusca({ title, description, badge, category }: EntradaDelCatalogo): boolean {
  const esDeAqui = currentDrawerCategory === 'todas' || category === currentDrawerCategory;
  return esDeAqui && coincide(campo('drawer-search-input').value, title, description, badge);
}

function ficha({ key, title, description, badge, icon, size }: EntradaDelCatalogo) {
  const activa = estaEnLaLista(key);
  const cambiar = activa ? hideWidgetFromDashboard : showWidgetOnDashboard;
  return html`
    <article>
      <header>${icono(icon)}<h3>${title}</h3></header>
      <p class="flex flex-wrap gap-2">${insignia(badge)}${activa ? insignia('Activo', 'ok') : insignia('Oculto')}</p>
      <p>${description}</p>
      <footer>
        <small>Tamaño sug: ${size.charAt(0).toUpperCase()}</small>
        <button type="button" class="tesmor-btn" @click=${alPulsar(() => cambiar(key))}>
          ${icono(activa ? 'remove' : 'add')}${activa ? 'Quitar' : 'Añadir al panel'}
        </button>
      </footer>
    </article>`;
}

const nada = () => html`
  <div class="tesmor-empty">${icono('search')}<p>No se encontraron tarjetas con los filtros seleccionados.</p></div>`;

/** Every card that the role may have, as far as somebody looks for it. Nobody waits for a closed drawer. */
export function renderCustomizationDrawer(): void {
  if (!estaAbierto(CAJON)) return;
  const lugar = porId('drawer-catalog-grid');
  const activas = new Set(currentUserPreferences.activeWidgets).size;
  escribir('drawer-active-count', `${activas} de ${WIDGET_CATALOG.length} activas`);
  const entradas = WIDGET_CATALOG.filter((una) => estaPermitida(una.key) && seBusca(una));
  conservarFoco(lugar, () => render(entradas.length ? entradas.map(ficha) : nada(), lugar));
}

function toggleCustomizationDrawer(abrir = !estaAbierto(CAJON)) {
  mostrar(abrir, CAJON);
  boton('btn-open-catalog-drawer').ariaExpanded = String(abrir);
  renderCustomizationDrawer();
  if (abrir) desplazarHasta(porId(CAJON), 'nearest');
  else boton('btn-open-catalog-drawer').focus();
}

export function prepararCajon(): void {
  boton('btn-open-catalog-drawer').addEventListener('click', () => toggleCustomizationDrawer());
  boton('btn-close-customization-drawer').addEventListener('click', () => toggleCustomizationDrawer(false));
  escucharSegmentos('drawer-category-filters', (categoria) => {
    currentDrawerCategory = categoria;
    renderCustomizationDrawer();
  });
  campo('drawer-search-input').addEventListener('input', renderCustomizationDrawer);
}
