/*
 * Holds the markup of the side panel for marking by voice: the microphone button with its status
 * line, the text box, a result area that starts hidden, and the two buttons at the foot. The
 * dictation and marking code finds these elements by id, so an id has to change in both places.
 */
import { html } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';
import { panelLateral } from '../../../../pages/panel';

export const paseDeVoz = panelLateral({
  id: 'modal-pase-voz',
  titulo: 'Pase por voz',
  idCierre: 'btn-cerrar-pase-voz',
  atiendeLaPantalla: true,
  contenido: html`
<div class="mb-4 flex items-center gap-3"><button type="button" id="btn-grabar-voz" class="tesmor-btn is-icon is-big flex-none" aria-label="Dictar">${icono('mic')}</button><p id="estado-grabacion-texto" role="status">Haz clic para hablar, o escribe.</p></div>
<div class="tesmor-field"><label for="texto-dictado-voz">Nombres y su asistencia</label><textarea id="texto-dictado-voz" class="tesmor-input" placeholder="Ximena y Renata, falta"></textarea></div>
<div id="resultado-voz-container" class="mt-4 hidden" role="status"></div>`,
  pie: html`
<button type="button" id="btn-cancelar-voz" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="btn-procesar-voz-ia" class="tesmor-btn is-primary">Marcar alumnos</button>`,
});
