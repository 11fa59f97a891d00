import { html, render } from 'lit-html';
import { botonPorId, campoPorId, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { conservarFoco } from '../../../runtime/listas/foco';
import { desplazarHasta } from '../../../runtime/movimiento';
import { escucharSegmentos } from '../../../runtime/segmentos';
import { CATALOGO, type EntradaDelCatalogo } from '../tablero/catalogo';
import { estaPermitida } from '../tablero/lienzo';
import { preferencias } from '../tablero/preferencias';
import { alPulsar, anadirTarjeta, estaEnLaLista, ocultarTarjeta } from './tarjetas';

const CAJON = 'dashboard-customization-drawer';

let categoriaElegida = 'todas';

function seBusca({ titulo, descripcion, etiqueta, categoria }: EntradaDelCatalogo): boolean {
  const esDeAqui = categoriaElegida === 'todas' || categoria === categoriaElegida;
  return esDeAqui && coincide(campoPorId('drawer-search-input').value, titulo, descripcion, etiqueta);
}

function ficha({ clave, titulo, descripcion, etiqueta, dibujo, tamano }: EntradaDelCatalogo) {
  const activa = estaEnLaLista(clave);
  const cambiar = activa ? ocultarTarjeta : anadirTarjeta;
  return html`
    <article>
      <header>${icono(dibujo)}<h3>${titulo}</h3></header>
      <p class="flex flex-wrap gap-2">${insignia(etiqueta)}${activa ? insignia('Activo', 'ok') : insignia('Oculto')}</p>
      <p>${descripcion}</p>
      <footer>
        <small>Tamaño sug: ${tamano.charAt(0).toUpperCase()}</small>
        <button type="button" class="tesmor-btn" @click=${alPulsar(() => cambiar(clave))}>
          ${icono(activa ? 'remove' : 'add')}${activa ? 'Quitar' : 'Añadir al panel'}
        </button>
      </footer>
    </article>`;
}

const nada = () => html`
  <div class="tesmor-empty">${icono('search')}<p>No se encontraron tarjetas con los filtros seleccionados.</p></div>`;

/** Shows every card that the role may have and somebody looks for. A closed drawer isn't drawn. */
export function dibujarCajon(): void {
  if (!estaAbierto(CAJON)) return;
  const lugar = porId('drawer-catalog-grid');
  const activas = new Set(preferencias.activeWidgets).size;
  escribir('drawer-active-count', `${activas} de ${CATALOGO.length} activas`);
  const entradas = CATALOGO.filter((una) => estaPermitida(una.clave) && seBusca(una));
  conservarFoco(lugar, () => render(entradas.length ? entradas.map(ficha) : nada(), lugar));
}

function alternarCajon(abrir = !estaAbierto(CAJON)) {
  mostrar(abrir, CAJON);
  botonPorId('btn-open-catalog-drawer').ariaExpanded = String(abrir);
  dibujarCajon();
  if (abrir) desplazarHasta(porId(CAJON), 'nearest');
  else botonPorId('btn-open-catalog-drawer').focus();
}

export function prepararCajon(): void {
  botonPorId('btn-open-catalog-drawer').addEventListener('click', () => alternarCajon());
  botonPorId('btn-close-customization-drawer').addEventListener('click', () => alternarCajon(false));
  escucharSegmentos('drawer-category-filters', (categoria) => {
    categoriaElegida = categoria;
    dibujarCajon();
  });
  campoPorId('drawer-search-input').addEventListener('input', dibujarCajon);
}
