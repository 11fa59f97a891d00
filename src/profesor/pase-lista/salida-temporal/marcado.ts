import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { MINUTOS_HABITUALES, SALIDA_HABITUAL } from '../../comun/salida-habitual';

export const alumnosFuera = html`
<section id="banner-alumnos-fuera-aula" class="tesmor-notice is-warn hidden" aria-label="Alumnos fuera del aula">${icono('logout')}<strong><span id="contador-fuera-aula">0</span> fuera del aula</strong><div id="chips-fuera-aula"></div></section>`;

/** Reasons, each with the minutes after which the teacher is told. */
const MOTIVOS = [
  [SALIDA_HABITUAL.motivo, MINUTOS_HABITUALES],
  ['Enfermería', 15],
  ['Orientación', 20],
  ['Dirección', 15],
  ['Tomar agua', 5],
  ['Otro motivo', 10],
] as const;

export const salidaTemporal = panelLateral({
  id: 'modal-salida-temporal',
  titulo: 'Salida del aula',
  pregunta: true,
  idCierre: 'btn-cerrar-salida-temporal',
  atiendeLaPantalla: true,
  contenido: html`
<div class="mb-5 flex items-center gap-3"><img id="salida-temp-foto" class="hidden size-14 rounded-full object-cover" alt=""><div><strong id="salida-temp-nombre" class="block"></strong><span id="salida-temp-matricula" class="text-sm text-ink-2"></span></div></div>
<h3 class="mb-2 text-sm">¿A dónde va?</h3>
<div class="grid grid-cols-[repeat(auto-fit,minmax(8rem,1fr))] gap-2">${MOTIVOS.map(
    ([motivo, minutos]) =>
      html`<button type="button" class="btn-motivo-salida tesmor-btn is-big flex-col! items-start! gap-0! leading-tight" data-label="${motivo}" data-tolerancia="${minutos}">${motivo}<span class="text-sm font-normal text-ink-2">${minutos} min</span></button>`,
  )}</div>`,
  pie: html`<button type="button" id="btn-cancelar-salida-temp" class="tesmor-btn" data-close-modal>Cancelar</button>`,
});
