import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { botonesDeRol } from '../comun/botones-de-rol';
import { campoClave } from '../comun/clave/campo';
import { dialogoInstitucion, insigniaInstitucion } from '../comun/institucion/marcado';
import { paginaEntrada } from '../comun/pagina';
import { panelDelServicio } from '../comun/panel-visual';
import { tarjetaDeEntrada } from '../comun/tarjeta';
import { DIALOGOS } from './dialogos';
import { PERSONAL } from './textos-modos';

const ENLACE = 'font-bold underline underline-offset-4';

const terminos = html`
<div id="inline-terms-container" class="flex items-start gap-3 text-sm hidden">
<input type="checkbox" id="inline-terms-checkbox" class="tesmor-check">
<label for="inline-terms-checkbox">He leído y acepto las <a class="${ENLACE}" href="/privacidad.html" target="_blank">políticas de privacidad</a> y los <a class="${ENLACE}" href="/terminos.html" target="_blank">términos y condiciones</a>.</label>
</div>`;

const formulario = html`
<form id="login-form" class="grid gap-4" novalidate>
<div class="tesmor-field">
<label for="identifier"><span id="identifier-label">${PERSONAL.etiqueta}</span></label>
<input id="identifier" name="username" class="tesmor-input" placeholder="${PERSONAL.ejemplo}" autocomplete="username" autocapitalize="none" autocorrect="off" spellcheck="false" aria-describedby="identifier-hint">
<p id="identifier-hint" class="hint">${PERSONAL.ayuda}</p>
</div>
${campoClave({ id: 'password', etiqueta: 'Contraseña', ejemplo: PERSONAL.ejemploDeClave })}
${terminos}
<button id="login-button" class="tesmor-btn is-primary is-big">Iniciar sesión</button>
<p id="error-message" class="peer tesmor-notice is-bad empty:hidden" role="alert"></p>
<p id="otra-cuenta" class="text-sm peer-empty:hidden">¿Eres padre, tutor o alumno? Elige arriba tu tipo de cuenta.</p>
</form>`;

/** Leads teachers with the phone app to where the phone lets them in. */
const conHuella = html`
<a id="entrar-con-huella" href="/profesor/login.html" class="tesmor-btn is-big mt-4 w-full hidden">${icono('fingerprint')}Ingresar con Face ID o huella</a>`;

const primerAcceso = html`
<p id="tutor-register-link" class="tesmor-notice mt-4 hidden"><span><strong>¿Primer acceso como padre o tutor?</strong> Ingresa la <strong>CURP</strong> de tu hijo/a en usuario y contraseña para activar tu acceso, o bien <a id="show-registro-btn" class="${ENLACE}" href="/tutor/registro.html">activa tu cuenta con el asistente guiado</a>.</span></p>
<p id="alumno-register-link" class="tesmor-notice mt-4 hidden"><span><strong>¿Primer acceso como alumno?</strong> Ingresa tu <strong>CURP</strong> en usuario y contraseña para activar tu cuenta escolar, o entra al <a class="${ENLACE}" href="/alumnos/login.html">portal de alumnos</a>.</span></p>`;

export default paginaEntrada({
  path: '/index.html',
  title: 'Tesmor — Iniciar sesión',
  fondo: true,
  head: guionEnPagina('/js/reanudar.js'),
  styles: ['/css/login.css'],
  scripts: ['/js/tesmor-biometrics.js', '/js/login.js'],
  contenido: html`
${tarjetaDeEntrada({
  panel: panelDelServicio(),
  logo: { id: 'login-institution-logo', alt: 'Tesmor' },
  portal: 'Portal de acceso unificado',
  contenido: html`
${insigniaInstitucion}
${botonesDeRol('personal')}
${guionEnPagina('/js/modo-temprano.js')}
${formulario}
${conHuella}
${primerAcceso}
<footer class="mt-auto pt-5 text-center"><a href="/privacidad.html" target="_blank" class="tesmor-link">Aviso de privacidad y términos</a></footer>`,
})}
${DIALOGOS}
${dialogoInstitucion({
  explicacion: 'Elige tu plantel o escuela para acceder a tu cuenta Tesmor.',
  buscar: 'Buscar por nombre o ciudad...',
})}`,
});
