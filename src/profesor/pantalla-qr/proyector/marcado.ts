import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

const PUNTOS = [
  ['ENTRADA_CLASE', 'Entrada a clase'],
  ['SALIDA_CLASE', 'Salida de clase'],
];

export const panelProyector = html`
<section id="panel-proyector-qr" class="panel-qr">
<div class="tesmor-card grid gap-4 p-4">
<div class="tesmor-field eleccion"><label for="select-clase">Clase</label><select id="select-clase" class="tesmor-input" disabled><option>Cargando clases...</option></select><p id="select-clase-horas" class="hint num empty:hidden lg:hidden"></p></div>
<div class="tesmor-field eleccion"><label for="select-punto">Para registrar</label><select id="select-punto" class="tesmor-input">${PUNTOS.map(([valor, texto]) => html`<option value="${valor}">${texto}</option>`)}</select></div>
<p id="no-clases-warning" class="tesmor-notice hidden">${icono('event_note')}Hoy no tienes clases que proyectar.</p>
<p id="clases-sin-respuesta" class="tesmor-notice is-bad hidden" role="alert">${icono('cloud_off')}No se pudieron cargar tus clases. Revisa tu conexión y recarga la página.</p>
<p id="error-alert" class="tesmor-notice is-bad hidden" role="alert"></p>
<button type="button" id="btn-iniciar" class="tesmor-btn is-primary is-big" disabled><span class="en-reposo">${icono('play_arrow')}Proyectar QR de Clase</span><span class="al-proyectar">${icono('close')}Detener proyección</span></button>
</div>
<div id="tarjeta-codigo" class="tesmor-card">
<p class="estado narrow:sr-only!"><span id="status-indicator" class="tesmor-dot"></span><span id="status-text" role="status">Elige una clase y proyecta su código.</span></p>
<strong id="class-badge" class="al-proyectar text-xl narrow:text-lg"></strong>
<div id="qrcode"><div id="codigo-proyectado"></div><div class="sin-codigo">${icono('qr_code_2')}El código QR se generará aquí</div></div>
<div id="progress-container" class="al-proyectar"><div class="tesmor-progress"><span id="progress-fill"></span></div><span>Se renueva en <span id="time-left" class="num"></span></span>
<button type="button" id="btn-pantalla-completa" class="tesmor-btn is-icon" title="Pantalla completa" aria-label="Pantalla completa">${icono('monitor')}</button></div>
</div>
</section>`;
