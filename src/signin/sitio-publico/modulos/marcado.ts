import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { explorador } from './explorador';
import { ilustraciones } from './ilustraciones';
import { MODULOS } from './modulos';

export const modulos = html`
<section id="modulos" class="sitio-renglon sitio-seccion">
<header data-aos><h2>Una escuela entera en un registro</h2><p>Seis módulos que comparten la misma lista de alumnos. Abre cualquiera para ver sus pantallas.</p></header>
<div class="sitio-lista">${Object.entries(MODULOS).map(
  ([clave, { icono: dibujo, titulo, descripcion, etiqueta, tono }]) => html`
<button type="button" class="feature-card" data-feature="${clave}" data-aos><span class="sitio-clave">${icono(dibujo)}</span><span class="titulo">${titulo}</span><span class="texto">${descripcion}</span><span class="sitio-etiqueta" style="--tono:var(--color-${tono})">${etiqueta}</span><span class="contents text-xl">${icono('chevron_right')}</span></button>`,
)}</div>
</section>`;

export const ventanaDeModulo = html`
<dialog id="featureModalOverlay" class="sitio-ventana" aria-labelledby="featureModalTitle">
<div class="contenido">
<header><span id="featureModalBadge" class="sitio-etiqueta"></span><button type="button" id="featureModalClose" class="tesmor-hero-util-btn" aria-label="Cerrar">${icono('close')}</button></header>
<h2 id="featureModalTitle"></h2>
<p id="featureModalDesc"></p>
${ilustraciones}
${explorador}
</div>
</dialog>`;
