import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { campoClave } from '../comun/campo-clave';
import { dialogoInstitucion, insigniaInstitucion } from '../comun/institucion/marcado';
import { paginaEntrada } from '../comun/pagina';
import { panelVisual } from '../comun/panel-visual';
import { DIALOGOS } from './dialogos';
import { PERSONAL } from './textos-modos';

const ENLACE = 'font-bold underline underline-offset-4';

const modos = html`
<div class="tesmor-segments mb-5" role="group" aria-label="Tipo de cuenta">
<button type="button" id="mode-personal" class="active" aria-pressed="true" title="Acceso administrativo"><span id="mode-role-icon" class="contents role-admin-icon">${icono('shield_person')}</span><span id="mode-role-text" class="role-admin-text">Admin</span></button>
<button type="button" id="mode-tutor" aria-pressed="false">${icono('family_restroom')}Padre o tutor</button>
<button type="button" id="mode-alumno" aria-pressed="false">${icono('school')}Alumno</button>
</div>`;

const terminos = html`
<div id="inline-terms-container" class="flex items-start gap-3 text-sm hidden">
<input type="checkbox" id="inline-terms-checkbox" class="tesmor-check">
<label for="inline-terms-checkbox">He leído y acepto las <a class="${ENLACE}" href="/privacidad.html" target="_blank">políticas de privacidad</a> y los <a class="${ENLACE}" href="/terminos.html" target="_blank">términos y condiciones</a>.</label>
</div>`;

const formulario = html`
<form id="login-form" class="grid gap-4" novalidate>
<div class="tesmor-field">
<label for="identifier"><span id="identifier-label">${PERSONAL.etiqueta}</span></label>
<input id="identifier" name="username" class="tesmor-input" placeholder="${PERSONAL.ejemplo}" autocomplete="username" autocapitalize="none" spellcheck="false" aria-describedby="identifier-hint">
<p id="identifier-hint" class="hint">${PERSONAL.ayuda}</p>
</div>
${campoClave({ id: 'password', etiqueta: 'Contraseña', ejemplo: PERSONAL.ejemploDeClave })}
${terminos}
<button id="login-button" class="tesmor-btn is-primary is-big">Iniciar sesión</button>
<p id="error-message" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`;

const primerAcceso = html`
<p id="tutor-register-link" class="tesmor-notice mt-4 hidden"><span><strong>¿Primer acceso como padre o tutor?</strong> Ingresa la <strong>CURP</strong> de tu hijo/a en usuario y contraseña para activar tu acceso, o bien <a id="show-registro-btn" class="${ENLACE}" href="/tutor/registro.html">activa tu cuenta con el asistente guiado</a>.</span></p>
<p id="alumno-register-link" class="tesmor-notice mt-4 hidden"><span><strong>¿Primer acceso como alumno?</strong> Ingresa tu <strong>CURP</strong> en usuario y contraseña para activar tu cuenta escolar, o entra al <a class="${ENLACE}" href="/alumnos/login.html">portal de alumnos</a>.</span></p>`;

export default paginaEntrada({
  path: '/index.html',
  title: 'Tesmor — Iniciar sesión',
  head: guionEnPagina('/js/reanudar.js'),
  styles: ['/css/login.css'],
  scripts: ['/js/tesmor-biometrics.js', '/js/login.js'],
  contenido: html`
<main id="login-container" class="relative grid min-h-dvh place-items-center p-4">
<div class="grid w-full max-w-110 grid-cols-1 overflow-hidden rounded-card bg-surface shadow-float lg:max-w-5xl lg:grid-cols-2">
${panelVisual()}
<section class="p-10 narrow:p-5">
<header class="mb-6 flex items-center gap-3 narrow:mb-4">
<img id="login-institution-logo" src="/IMG/Logo_Principal.png" alt="Tesmor" class="size-11 rounded-control object-contain">
<div class="min-w-0 flex-1"><p class="text-xl font-bold">Tesmor</p><p class="text-sm text-ink-2">Portal de acceso unificado</p></div>
</header>
${insigniaInstitucion}
${modos}
${guionEnPagina('/js/escuela-y-rol.js')}
${formulario}
${primerAcceso}
<footer class="mt-5 text-center text-sm"><a href="/privacidad.html" target="_blank" class="text-ink-2 underline underline-offset-4">Aviso de privacidad y términos</a></footer>
</section>
</div>
</main>
${DIALOGOS}
${dialogoInstitucion({
  explicacion: 'Elige tu plantel o escuela para acceder a tu cuenta Tesmor.',
  buscar: 'Buscar por nombre o ciudad...',
})}`,
});
