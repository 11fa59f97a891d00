import { html } from '../../pages/html';
import { botonesDeRol } from '../../signin/comun/botones-de-rol';
import { campoClave } from '../../signin/comun/clave/campo';
import { dialogoInstitucion, insigniaInstitucion } from '../../signin/comun/institucion/marcado';
import { paginaEntrada } from '../../signin/comun/pagina';
import { panelVisual } from '../../signin/comun/panel-visual';
import { dialogoRecuperacion } from '../../signin/comun/recuperacion/marcado';
import { tarjetaDeEntrada } from '../../signin/comun/tarjeta';
import { dialogoActivacion } from './dialogo-activacion';
import { RECUPERACION } from './textos-recuperacion';

const formulario = html`
<form id="tutor-login-form" class="grid gap-4" novalidate>
<div class="tesmor-field">
<label for="tutor-identifier">Teléfono, correo o CURP</label>
<input id="tutor-identifier" name="username" class="tesmor-input" placeholder="Tu teléfono, correo o CURP" autocomplete="username" autocapitalize="none" autocorrect="off" spellcheck="false" required autofocus>
</div>
${campoClave({ id: 'tutor-password', etiqueta: 'Contraseña', ejemplo: 'Contraseña o CURP del alumno' })}
<button id="tutor-login-button" class="tesmor-btn is-primary is-big">Ingresar al portal familiar</button>
<p id="error-message" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`;

const primerAcceso = html`
<p id="primer-acceso" class="tesmor-notice mt-4"><span><strong>¿Primer acceso?</strong> Ingresa la <strong>CURP</strong> de tu hijo/a en usuario y contraseña, o bien <a class="font-bold underline underline-offset-4" href="/tutor/registro.html">activa tu cuenta con el asistente guiado</a>.</span></p>`;

export default paginaEntrada({
  portal: 'tutor',
  manifest: '/manifest-tutor.webmanifest',
  fondo: true,
  path: '/tutor/login.html',
  title: 'TESMOR - Portal familiar',
  scripts: ['/js/tutor/login.js'],
  contenido: html`
${tarjetaDeEntrada({
  panel: panelVisual({
    titulo: html`Portal <span class="text-brand">familiar</span>`,
    texto: 'La asistencia de tus hijos, sus pagos y la comunicación con sus profesores.',
    ventajas: [
      ['how_to_reg', 'Entradas y salidas del día'],
      ['payments', 'Estado de cuenta'],
      ['forum', 'Mensajes con profesores'],
    ],
  }),
  logo: { id: 'tutor-institution-logo', alt: 'Logo TESMOR' },
  portal: 'Portal de padres y tutores',
  contenido: html`
${insigniaInstitucion}
${botonesDeRol('tutor')}
${formulario}
${primerAcceso}
<footer class="mt-auto pt-5 text-center"><a href="/privacidad.html" target="_blank" class="tesmor-link">Aviso de privacidad y términos</a></footer>`,
})}
${dialogoRecuperacion(RECUPERACION)}
${dialogoActivacion}
${dialogoInstitucion({
  explicacion: 'Elige la escuela de tu hijo/a.',
  buscar: 'Buscar por nombre o ciudad...',
})}`,
});
