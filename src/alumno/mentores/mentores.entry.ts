import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { vacio } from '../../runtime/avisos/vacio';
import { debounce } from '../../runtime/debounce';
import { campo, escribir, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { ocultarImagenesPerdidas } from '../comun/contenido/video';
import { reconocerAlumno } from '../comun/sesion';
import { CATEGORIAS, TODOS } from './contenido';
import { cerrarDesplegable, prepararDesplegable } from './desplegable';
import { deCategoria, filtrar } from './filtro';
import { tarjeta } from './tarjeta';

const BUSQUEDA_MS = 250;

let filtroActual = TODOS;
let buscado = '';

function dibujarVideos() {
  const videos = filtrar(filtroActual, buscado);
  escribir('hero-video-count', videos.length);
  const nada = vacio({
    icon: icono('search'),
    title: `No se encontraron videos${buscado && ` para "${buscado}"`}`,
    description: 'Prueba con otra palabra o con otra categoría.',
  });
  // Each video keeps its own card: a still that was lost must not hide another one's.
  render(videos.length ? repeat(videos, ({ videoId }) => videoId, tarjeta) : nada, porId('videos-grid'));
}

function dibujarCategorias() {
  const opcion = (clase: string) =>
    CATEGORIAS.map(({ codigo, nombre, icono: dibujo, color }) => {
      const esta = codigo === filtroActual;
      return html`<button type="button" data-cat=${codigo} class="${clase} ${esta ? 'active' : ''}" style="--cat:${color}" aria-pressed=${esta} @click=${() => elegir(codigo)}>${icono(dibujo)}<span>${nombre}</span><span class="num">${deCategoria(codigo).length}</span></button>`;
    });
  render(opcion('tesmor-chip'), porId('filters-container'));
  render(opcion('mt-option'), porId('mt-dropdown-menu'));
  const elegida = CATEGORIAS.find(({ codigo }) => codigo === filtroActual);
  escribir(
    'mt-dropdown-label',
    !elegida || filtroActual === TODOS
      ? 'Todas las categorías'
      : `${elegida.nombre} (${deCategoria(filtroActual).length})`,
  );
}

function elegir(codigo: string) {
  filtroActual = codigo;
  dibujarCategorias();
  dibujarVideos();
  cerrarDesplegable();
}

iniciarPantalla(() => {
  dibujarCategorias();
  prepararDesplegable();
  ocultarImagenesPerdidas(porId('videos-grid'));
  const busqueda = campo('mt-search');
  const buscar = () => {
    buscado = busqueda.value.trim();
    dibujarVideos();
  };
  buscar(); // the browser fills in the former search when the student comes back from a video
  busqueda.addEventListener('input', debounce(buscar, BUSQUEDA_MS));
}, reconocerAlumno);
