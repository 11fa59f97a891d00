import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { AULA, MODULOS, type Modulo, paginaDeModulo } from '../comun/modulos';
import { paginaDelCurso } from '../comun/pagina';
import { INSIGNIAS } from './insignias';

const SIN_DATO = '—';

const cifra = (id: string, nombre: string, clase = '') => html`
<div class="${clase}"><span class="caption">${nombre}</span><strong id="${id}">${SIN_DATO}</strong></div>`;

const tarjeta = ({ numero, titulo, horas, resumen, icono: dibujo }: Modulo) => html`
<li id="cardM${numero}" class="module-card">
<span id="iconM${numero}" class="module-icon-box">${icono(dibujo)}</span>
<div class="texto">
<p>Módulo ${numero} · ${horas} horas</p>
<h3>${titulo}</h3>
<p class="max-sm:hidden">${resumen}</p>
<p id="notaM${numero}" class="nota"></p>
</div>
<span id="statusM${numero}" class="badge-status">${SIN_DATO}</span>
<button type="button" id="btnAccionM${numero}" class="tesmor-btn btn-primary" disabled>Ingresar</button>
</li>`;

const certificado = html`
<section id="aulaCertificadoBanner" class="aula-certificado tesmor-notice is-ok hidden">
${icono('workspace_premium')}
<div class="grow"><h2>Tu certificado de 50 horas está listo</h2><p>Folio <code id="lblFolioAula"></code></p></div>
<a class="tesmor-btn" href="${paginaDeModulo(5)}?verCertificado=1">Ver certificado</a>
</section>`;

export default paginaDelCurso({
  path: AULA,
  title: 'Aula virtual - Brivanta',
  scripts: ['/brivanta/js/brivanta-aula.js'],
  acciones: html`<button type="button" id="btnCerrarSesion" class="tesmor-btn is-quiet">${icono('logout')}Cerrar sesión</button>`,
  contenido: html`
<div id="aulaSyncAlert" class="auth-alert-box" role="status"></div>
<header class="curso-titulo">
<h1>Aula virtual</h1>
<div id="userProfileHeader" class="hidden"><strong id="headerUserName"></strong> · <span id="headerUserSchool"></span></div>
</header>
${certificado}
<h2 class="mb-3 text-lg">Módulos</h2>
<ol class="aula-modulos">${MODULOS.map(tarjeta)}
</ol>
<section class="aula-avance mt-8" aria-labelledby="tituloAvance">
<div class="principal">
<h2 id="tituloAvance">Tu avance</h2>
<p><strong id="lblPorcentaje" class="text-3xl">${SIN_DATO}</strong> <span id="lblHorasCompletadas">${SIN_DATO}</span></p>
<div class="tesmor-progress"><span id="progressBarFill"></span></div>
</div>
<div class="cifras">
${cifra('lblScorePromedio', 'Promedio')}
${cifra('lblEstadoCertificado', 'Certificado')}
${cifra('lblPlantelBanner', 'Plantel', 'max-sm:hidden')}
</div>
</section>
<h2 class="mt-8 mb-3 text-lg">Insignias</h2>
<ul class="aula-insignias">${INSIGNIAS.map(
    ({ nombre, requisito, icono: dibujo }, lugar) => html`
<li id="badgeItem${lugar + 1}">${icono(dibujo)}<div><strong>${nombre}</strong><p>${requisito}</p></div></li>`,
  )}
</ul>`,
});
