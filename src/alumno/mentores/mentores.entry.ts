import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { vacio } from '../../runtime/avisos/vacio';
import { debounce } from '../../runtime/debounce';
import { campoPorId, escribir, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { icono } from '../../runtime/icono';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { ocultarImagenesPerdidas, urlDeImagen, urlDeVideo } from '../comun/contenido/video';
import { reconocerAlumno } from '../comun/sesion';
import { CATEGORIAS, TODOS, VIDEOS, type VideoDeMentor } from './contenido';
import { cerrarDesplegable, prepararDesplegable } from './desplegable';

const BUSQUEDA_MS = 250;

let filtroActual = TODOS;
let buscado = '';

const deCategoria = (codigo: string): VideoDeMentor[] =>
  VIDEOS.filter(({ categoria }) => codigo === TODOS || categoria === codigo);

const filtrar = (codigo: string, buscado: string): VideoDeMentor[] =>
  deCategoria(codigo).filter(({ titulo, canal, desc, tags }) => coincide(buscado, titulo, canal, desc, ...tags));

const tarjeta = ({ titulo, canal, iniciales, desc, categoria, tags, videoId, duracion }: VideoDeMentor) => {
  const suya = CATEGORIAS.find(({ codigo }) => codigo === categoria);
  return html`<a href=${urlDeVideo(videoId)} target="_blank" rel="noopener" class="mt-video tesmor-card" style="--cat:${suya?.color}">
    <span class="mt-still">${suya && icono(suya.icono)}<img src=${urlDeImagen(videoId)} alt=${titulo} loading="lazy" />
      <span class="mt-play">${icono('play_arrow')}</span><span class="mt-cat">${suya?.nombre ?? categoria}</span><span class="mt-time num">${duracion}</span></span>
    <span class="mt-text"><span class="mt-channel"><span aria-hidden="true">${iniciales}</span>${canal}</span>
      <strong>${titulo}</strong><span class="mt-desc">${desc}</span>
      <span class="mt-tags">${tags.map((tag) => html`<span class="tesmor-badge">${tag}</span>`)}</span></span>
  </a>`;
};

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
  const busqueda = campoPorId('mt-search');
  const buscar = () => {
    buscado = busqueda.value.trim();
    dibujarVideos();
  };
  buscar(); // the browser fills in the former search when the student comes back from a video
  busqueda.addEventListener('input', debounce(buscar, BUSQUEDA_MS));
}, reconocerAlumno);
