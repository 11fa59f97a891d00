import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaAlumno } from '../comun/pagina';
import { frente } from './marcado-frente';
import { reverso } from './marcado-reverso';

const cabeza = encabezado({
  titulo: 'Credencial digital',
  texto: 'Protegida con autenticación biométrica • Expiración dinámica de 5s',
  volver: { href: '/alumnos/dashboard.html', ayuda: 'Volver al panel del alumno' },
});

const acciones = html`
<button type="button" id="btn-brightness" class="tesmor-btn is-primary is-big mt-3 w-full">${icono('brightness_7')}Brillo máximo</button>
<div class="tesmor-actions mt-2">
<button type="button" id="btn-toggle-flip"><span id="flip-icon-btn" class="contents">${icono('flip_camera_android')}</span><span id="flip-btn-text">Ver reverso</span></button>
<button type="button" id="btn-upload-photo-text">${icono('photo_camera')}Foto de gala</button>
<button type="button" id="btn-lock-toggle"><span id="lock-icon-btn" class="contents">${icono('fingerprint')}</span><span id="lock-btn-text">Desbloquear QR</span></button>
</div>
<input type="file" id="input-student-photo" accept="image/*" class="hidden" aria-label="Foto de gala">
<p class="tesmor-notice is-mute mt-4 items-start!">${icono('shield_person')}<span><strong class="block">Seguridad Biométrica y Antifraude</strong>Tu código QR rota cada 5 segundos y su token es válido por 15 segundos para evitar suplantaciones. Capturas de pantalla bloqueadas nativamente.</span></p>`;

const pantallaCompleta = html`
<div id="fullscreen-qr-overlay" class="credencial-completa hidden" role="dialog" aria-modal="true" aria-label="Código QR en pantalla completa">
<p class="text-sm font-semibold">Brillo Máximo • Escaneo Rápido TESMOR</p>
<div id="qrcode-fullscreen"></div>
<p id="totp-token-fullscreen" class="num text-3xl font-bold tracking-wide">······</p>
<p>Expira en <strong><span id="timer-seconds-fullscreen">5</span>s</strong></p>
<p class="text-sm">Muestra este código al escáner de la entrada del plantel</p>
<button type="button" id="btn-close-fullscreen" class="credencial-regresar">Regresar</button>
</div>`;

export default paginaAlumno({
  path: '/alumnos/credencial-qr.html',
  title: 'Mi credencial digital — TESMOR',
  modulos: ['/js/tesmor-biometrics.js', '/js/alumno/tesmor-device-attendance-guard.js'],
  scripts: ['/js/alumno/credencial-qr.js'],
  styles: ['/css/alumno/credencial-qr.css'],
  contenido: html`${cabeza}
<div class="tesmor-column">
<div class="credencial-marco"><div id="credential-flipper">${frente}${reverso}</div></div>
${acciones}
</div>
${pantallaCompleta}`,
});
