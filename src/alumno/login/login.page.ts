import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { dialogosActivacion } from '../../signin/comun/activacion-alumno/marcado';
import { botonesDeRol } from '../../signin/comun/botones-de-rol';
import { campoClave } from '../../signin/comun/clave/campo';
import { dialogoCodigo } from '../../signin/comun/codigo/marcado';
import { dialogoInstitucion, insigniaInstitucion } from '../../signin/comun/institucion/marcado';
import { dialogoOferta } from '../../signin/comun/llaves/marcado';
import { paginaEntrada } from '../../signin/comun/pagina';
import { panelVisual } from '../../signin/comun/panel-visual';
import { dialogoRecuperacion } from '../../signin/comun/recuperacion/marcado';
import { tarjetaDeEntrada } from '../../signin/comun/tarjeta';
import { CODIGO } from './textos-codigo';
import { RECUPERACION } from './textos-recuperacion';

const enlace = (texto: string, href: string, clase: string) =>
  html`<a href="${href}" target="_blank" rel="noopener" class="${clase}">${texto}</a>`;

const formulario = html`
<form id="login-form" class="grid gap-4" novalidate>
<div class="tesmor-field">
<label for="alumno-identifier">Correo, teléfono o CURP</label>
<input id="alumno-identifier" name="username" class="tesmor-input" placeholder="Ingresa tu correo, teléfono o CURP" autocomplete="username" autocapitalize="none" autocorrect="off" spellcheck="false" aria-describedby="alumno-identifier-hint" required autofocus>
<p id="alumno-identifier-hint" class="hint">Primer ingreso: ingresa tu CURP en usuario y contraseña</p>
</div>
${campoClave({ id: 'alumno-password', etiqueta: 'CURP o contraseña', ejemplo: 'Tu CURP o contraseña' })}
<button id="alumno-login-button" class="tesmor-btn is-primary is-big">Ingresar al portal</button>
<p id="error-message" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`;

const pie = html`
<p class="tesmor-notice mt-4"><span><strong>¿Primer acceso?</strong> Ingresa tu <strong>CURP</strong> en mayúsculas tanto en usuario como en contraseña para activar tu cuenta escolar.</span></p>
<a id="instalar-app" href="/instalar-app" target="_blank" rel="noopener" class="tesmor-btn is-quiet mt-2 w-full px-0!">${icono('mobile')}Instalar app móvil en mi teléfono (QR)</a>
<footer class="mt-3 flex flex-wrap justify-center gap-x-6 gap-y-6">${enlace('Términos y condiciones', '/terminos.html', 'tesmor-link')}${enlace('Aviso de privacidad', '/privacidad.html', 'tesmor-link')}</footer>`;

const aceptacion = html`
<p class="text-xs text-ink-2">Al verificar tu cuenta aceptas los ${enlace('términos y condiciones', '/terminos.html', 'underline')} y el ${enlace('aviso de privacidad', '/privacidad.html', 'underline')}.</p>`;

export default paginaEntrada({
  portal: 'alumno',
  manifest: '/manifest-alumno.webmanifest',
  fondo: true,
  path: '/alumnos/login.html',
  title: 'TESMOR - Portal del alumno',
  head: html`
<meta name="description" content="TESMOR - Portal del Alumno: Asistencia por QR, credencial digital y progreso académico">
<meta name="apple-mobile-web-app-title" content="TESMOR Alumno">
`,
  scripts: ['/js/tesmor-biometrics.js', '/js/alumno/login.js'],
  contenido: html`
${tarjetaDeEntrada({
  panel: panelVisual({
    titulo: html`Portal del <span class="text-brand">alumno</span>`,
    texto: 'Tu credencial digital, asistencia por código QR y seguimiento académico.',
  }),
  logo: { id: 'alumno-institution-logo', alt: 'Logo TESMOR' },
  portal: 'Portal del alumno',
  contenido: html`${insigniaInstitucion}${botonesDeRol('alumno')}${formulario}${pie}`,
})}
${dialogoCodigo(CODIGO)}
${dialogoOferta}
${dialogoRecuperacion(RECUPERACION)}
${dialogosActivacion(aceptacion)}
${dialogoInstitucion({
  explicacion: 'Elige tu escuela o plantel educativo.',
  buscar: 'Buscar por nombre o ciudad...',
})}`,
});
