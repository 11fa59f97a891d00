import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { campoClave } from '../comun/clave/campo';
import { dialogoCodigo } from '../comun/codigo/marcado';
import { dialogoInstitucion } from '../comun/institucion/marcado';
import { dialogoComprobacion, dialogoOferta } from '../comun/llaves/marcado';
import { paginaEntrada } from '../comun/pagina';
import { panelDelServicio } from '../comun/panel-visual';
import { dialogoRecuperacion } from '../comun/recuperacion/marcado';
import { tarjetaDeEntrada } from '../comun/tarjeta';
import { CODIGO } from './textos-codigo';
import { RECUPERACION } from './textos-recuperacion';

const plantel = html`
<section class="mb-4 rounded-control bg-sunken text-sm" aria-label="Plantel conectado">
<div class="flex flex-wrap items-center gap-x-3 py-2 pr-2 pl-4">
<div class="min-w-0 flex-1">
<p class="text-xs text-ink-2">Plantel conectado</p>
<p id="desktop-tenant-name" class="font-bold wrap-anywhere"></p>
<p id="desktop-tenant-domain" class="text-xs text-ink-2 wrap-anywhere"></p>
</div>
<button type="button" id="btn-change-tenant" class="tesmor-btn is-quiet px-3!" title="Seleccionar o cambiar institución">Cambiar</button>
</div>
<div class="flex flex-wrap items-center justify-between gap-x-3 gap-y-1 border-t border-line px-4 py-2">
<span class="flex items-center gap-2" role="status"><span id="desktop-connection-dot" class="tesmor-dot text-ok"></span><span id="desktop-connection-text">Servidor conectado</span></span>
<span class="tesmor-badge">BD Conectada</span>
</div>
</section>`;

const formulario = html`
<form id="login-form" class="grid gap-4" novalidate>
<div class="tesmor-field">
<label for="identifier">Usuario o correo institucional</label>
<input id="identifier" name="username" class="tesmor-input" placeholder="Tu usuario o correo" autocomplete="username" autocapitalize="none" autocorrect="off" spellcheck="false" aria-describedby="identifier-hint" autofocus>
<p id="identifier-hint" class="hint">Ingresa tu usuario asignado de control escolar o administrativo</p>
</div>
${campoClave({ id: 'password', etiqueta: 'Contraseña', ejemplo: 'Tu contraseña' })}
<button id="login-button" class="tesmor-btn is-primary is-big">Iniciar sesión</button>
<p id="error-message" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`;

export default paginaEntrada({
  path: '/login-desktop.html',
  title: 'Tesmor — Iniciar sesión administrativo',
  fondo: true,
  scripts: ['/js/login-desktop.js'],
  contenido: html`
${tarjetaDeEntrada({
  panel: panelDelServicio('Biometría USB'),
  logo: { id: 'desktop-logo', alt: 'Tesmor' },
  portal: 'Portal administrativo',
  contenido: html`
${plantel}
<p class="tesmor-notice mb-4 items-start!">${icono('info')}<span>Acceso exclusivo para <strong>personal administrativo, directivo y docente</strong>. La autenticación de alumnos y tutores debe realizarse desde el portal web o la app móvil.</span></p>
${formulario}
<footer class="mt-5 text-center text-sm text-ink-2"><p>Tesmor · Control escolar</p><a href="/privacidad.html" target="_blank" class="tesmor-link">Aviso de privacidad institucional</a></footer>`,
})}
${dialogoCodigo(CODIGO)}
${dialogoComprobacion({
  explicacion: 'Usa tu llave de seguridad (huella, Windows Hello o PIN) para continuar.',
  reintentar: 'Reintentar biometría',
})}
${dialogoOferta}
${dialogoRecuperacion(RECUPERACION)}
${dialogoInstitucion({
  explicacion: 'Elige tu plantel o escuela para enlazar el sistema y la base de datos correspondiente.',
  buscar: 'Buscar por nombre, clave o ciudad...',
})}`,
});
