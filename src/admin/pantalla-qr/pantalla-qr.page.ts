import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaPersonal } from '../comun/pagina';
import { PUNTOS } from './puntos';

const INSTRUCCIONES = [
  '1. Selecciona el punto de acceso',
  '2. Si es clase, selecciona la clase activa',
  '3. Haz clic en "Iniciar proyección"',
  '4. El QR se renovará automáticamente',
  '5. Los alumnos escanean con la app Tesmor',
];

const eleccion = html`
<section class="tesmor-card grid gap-4 p-4">
<div class="tesmor-field"><label for="select-punto">Punto de acceso</label><select id="select-punto" class="tesmor-input">${PUNTOS.map(([codigo, nombre]) => html`<option value="${codigo}">${nombre}</option>`)}</select></div>
<div id="eleccion-clase" class="tesmor-field hidden"><label for="select-clase">Clase activa</label><select id="select-clase" class="tesmor-input" disabled><option value="">Cargando clases...</option></select>
<p id="no-clases-warning" class="tesmor-notice is-warn hidden" role="status">${icono('warning')}No hay clases activas en este momento. Un profesor debe iniciar una sesión de clase desde su panel.</p></div>
<button type="button" id="btn-iniciar" class="tesmor-btn is-big is-primary"><span class="detenido">${icono('play_arrow')}Iniciar proyección</span><span class="proyectado">${icono('stop')}Detener proyección</span></button>
</section>`;

const instrucciones = html`
<section class="tesmor-card p-4 text-sm"><h2 class="mb-2 text-base">Instrucciones</h2>${INSTRUCCIONES.map((paso) => html`<p class="py-1">${paso}</p>`)}</section>`;

const pantalla = html`
<section id="pantalla" class="tesmor-card" aria-label="Código proyectado">
<p class="estado"><span id="status-indicator" class="tesmor-dot"></span><span id="status-text" role="status">Selecciona un punto de acceso y haz clic en Iniciar.</span></p>
<strong id="class-badge" class="empty:hidden"></strong>
<p id="error-alert" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
<div id="qrcode">
<div class="lugar en-reposo">${icono('qr_code_2')}El código QR se generará aquí</div>
<div class="lugar en-pausa">${icono('warning')}Sistema en pausa</div>
<div id="codigo"></div>
</div>
<div id="progress-container" class="proyectado"><div class="tesmor-progress"><span id="progress-fill"></span></div><span>Actualización automática en: <strong id="time-left" class="num">0s</strong></span></div>
<button type="button" id="btn-pantalla-completa" class="tesmor-btn is-icon" title="Pantalla completa (F)" aria-label="Pantalla completa">${icono('monitor')}</button>
</section>`;

export default paginaPersonal({
  path: '/admin/pantalla-qr.html',
  title: 'Tesmor - Proyector de asistencia QR',
  scripts: ['/js/admin/pantalla-qr.js'],
  styles: ['/css/admin/pantalla-qr.css'],
  contenido: html`
${encabezado({
  titulo: 'Proyector QR',
  texto: 'Genera y proyecta códigos QR dinámicos para registrar asistencia.',
  insignia: { texto: 'Proyector TOTP activo' },
  volver: { href: '/admin/sistema-qr.html', ayuda: 'Volver a gestión QR' },
})}
<div id="proyector" data-estado="reposo">${eleccion}${pantalla}${instrucciones}</div>`,
});
