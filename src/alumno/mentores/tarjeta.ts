import { html } from 'lit-html';
import { icono } from '../../runtime/icono';
import { urlDeImagen, urlDeVideo } from '../comun/contenido/video';
import { CATEGORIAS, type VideoDeMentor } from './contenido';

export const tarjeta = ({ titulo, canal, iniciales, desc, categoria, tags, videoId, duracion }: VideoDeMentor) => {
  const suya = CATEGORIAS.find(({ codigo }) => codigo === categoria);
  return html`<a href=${urlDeVideo(videoId)} target="_blank" rel="noopener" class="mt-video tesmor-card" style="--cat:${suya?.color}">
    <span class="mt-still">${suya && icono(suya.icono)}<img src=${urlDeImagen(videoId)} alt=${titulo} loading="lazy" />
      <span class="mt-play">${icono('play_arrow')}</span><span class="mt-cat">${suya?.nombre ?? categoria}</span><span class="mt-time num">${duracion}</span></span>
    <span class="mt-text"><span class="mt-channel"><span aria-hidden="true">${iniciales}</span>${canal}</span>
      <strong>${titulo}</strong><span class="mt-desc">${desc}</span>
      <span class="mt-tags">${tags.map((tag) => html`<span class="tesmor-badge">${tag}</span>`)}</span></span>
  </a>`;
};
