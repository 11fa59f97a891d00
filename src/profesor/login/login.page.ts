import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { botonesDeRol } from '../../signin/comun/botones-de-rol';
import { campoClave } from '../../signin/comun/clave/campo';
import { dialogoCodigo } from '../../signin/comun/codigo/marcado';
import { dialogoInstitucion, insigniaInstitucion } from '../../signin/comun/institucion/marcado';
import { paginaEntrada } from '../../signin/comun/pagina';
import { panelVisual } from '../../signin/comun/panel-visual';
import { dialogoRecuperacion } from '../../signin/comun/recuperacion/marcado';
import { tarjetaDeEntrada } from '../../signin/comun/tarjeta';
import { CODIGO } from './textos-codigo';
import { RECUPERACION } from './textos-recuperacion';

const formulario = html`
<form id="profesor-login-form" class="grid gap-4" novalidate>
<div class="tesmor-field">
<label for="profesor-identifier">Correo institucional o usuario</label>
<input id="profesor-identifier" name="username" class="tesmor-input" placeholder="Ingresa tu correo o usuario" autocomplete="username" autocapitalize="none" autocorrect="off" spellcheck="false" required autofocus>
</div>
${campoClave({ id: 'profesor-password', etiqueta: 'Contraseña', ejemplo: 'Tu contraseña' })}
<button id="profesor-login-button" class="tesmor-btn is-primary is-big">Entrar a mis clases</button>
<p id="error-message" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`;

const reingreso = html`
<div id="profesor-biometric-section" class="mt-4 hidden">
<button type="button" id="btn-profesor-biometric" class="tesmor-btn is-big w-full">${icono('fingerprint')}<span id="btn-biometric-text"></span></button>
</div>`;

export default paginaEntrada({
  portal: 'profesor',
  manifest: '/manifest.json',
  fondo: true,
  path: '/profesor/login.html',
  title: 'Tesmor - Portal docente',
  head: guionEnPagina('/js/profesor/reanudar.js'),
  styles: ['/css/login.css'],
  scripts: ['/js/tesmor-biometrics.js', '/js/profesor/login.js'],
  contenido: html`
${tarjetaDeEntrada({
  panel: panelVisual({
    titulo: html`Portal <span class="text-brand">docente</span>`,
    texto: 'Tus clases del día y tus grupos, también cuando falla la señal.',
    ventajas: [
      ['fact_check', 'Pase de lista'],
      ['menu_book', 'Calificaciones'],
      ['monitoring', 'Seguimiento de alumnos'],
    ],
  }),
  logo: { id: 'profesor-institution-logo', alt: 'Tesmor' },
  portal: 'Portal docente',
  contenido: html`
${insigniaInstitucion}
${botonesDeRol()}
${formulario}
${reingreso}
<footer class="mt-auto pt-5 text-center"><a href="/privacidad.html" target="_blank" class="tesmor-link">Aviso de privacidad y términos</a></footer>`,
})}
${dialogoCodigo(CODIGO)}
${dialogoRecuperacion(RECUPERACION)}
${dialogoInstitucion({
  explicacion: 'Elige tu escuela o plantel educativo.',
  buscar: 'Buscar por nombre o ciudad...',
})}`,
});
