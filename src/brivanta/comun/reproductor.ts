import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { idsDeAudio } from './ids-de-audio';

export interface Leccion {
  /** Address of the sound, like `/brivanta/audio/modulo1.mp3`. */
  archivo: string;
  /** Length as the player writes it, like `05:12`. */
  duracion: string;
  /** Beginning of each part, in seconds. A lesson may do without. */
  capitulos?: [segundos: number, titulo: string][];
}

const eleccionDeCapitulo = (capitulos: Leccion['capitulos'] = []) =>
  capitulos.length > 0 &&
  html`<span class="tesmor-pick tesmor-btn is-quiet is-icon">${icono('view_list')}
<select id="audioCapitulos" aria-label="Capítulos de la lección"><option value="">Ir a un capítulo</option>${capitulos.map(([segundos, titulo]) => html`<option value="${segundos}">${titulo}</option>`)}</select></span>`;

export function reproductor(modulo: number, { archivo, duracion, capitulos }: Leccion): Markup {
  const ids = idsDeAudio(modulo);
  // The file's address stands in the element itself: with a `<source>`, a missing file raises no error.
  return html`
<section class="curso-audio" aria-label="Lección en audio">
<audio id="${ids.audioId}" src="${archivo}" preload="metadata"></audio>
<button type="button" id="${ids.playBtnId}" class="tesmor-btn is-primary is-icon" aria-label="Reproducir masterclass de audio"><span id="${ids.playIconId}">${icono('play_arrow')}</span></button>
<div class="avance">
<input type="range" id="${ids.scrubberId}" min="0" max="100" step="0.1" value="0" aria-label="Posición en la lección">
<p class="num"><span id="${ids.currentTimeId}">00:00</span><span class="max-sm:hidden">Escucha la lección</span><span id="${ids.durationId}">${duracion}</span></p>
</div>
<button type="button" id="${ids.speedBtnId}" class="tesmor-btn is-quiet num" title="Velocidad">1.0x</button>
${eleccionDeCapitulo(capitulos)}
</section>
<div id="${ids.statusBoxId}" class="audio-inline-status tesmor-notice is-warn hidden" role="status" aria-live="polite"></div>`;
}
