import { casilla } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';

const PASOS = ['Clase', 'Criterios', 'Tareas', 'Calificar', 'Publicar'];

export const minicurso = panelLateral({
  id: 'modal-minicurso',
  titulo: 'Minicurso guiado',
  atiendeLaPantalla: true,
  contenido: html`
<ol id="pasos-minicurso">${PASOS.map((texto, lugar) => html`<li><button type="button" data-paso="${lugar + 1}"><b>${lugar + 1}</b>${texto}</button></li>`)}</ol>
<div id="cuerpo-minicurso"></div>
<button type="button" id="btn-accion-minicurso" class="tesmor-btn my-4"></button>
${casilla({ id: 'minicurso-automatico', etiqueta: 'Abrir este minicurso cada vez que entre a la página' })}`,
  pie: html`
<button type="button" id="btn-paso-anterior" class="tesmor-btn">Anterior</button>
<button type="button" id="btn-paso-siguiente" class="tesmor-btn is-primary">Siguiente paso</button>`,
});
