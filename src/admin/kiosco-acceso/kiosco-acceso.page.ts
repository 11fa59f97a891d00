/*
 * Describes the kiosk's page: a header with clock and controls, a card with one block for each
 * state of the reader, and the day's figures. The texts that depend on a student start empty and
 * are filled in the browser by id, so a renamed id breaks the scripts that look for it. A small
 * script in the head keeps early keystrokes until the main script can listen.
 */
import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { Page } from '../../pages/page';

/**
 * The two ways out are buttons with data-salida rather than links: cuidarLaSalida attaches the
 * question and sign-in to that attribute, and a plain link would leave without them. The clock
 * shows dashes until barra.ts first writes the time.
 */
const barra = html`
<header>
<div class="titulo">
<h1>Kiosco de acceso</h1><span class="tesmor-badge is-info">Entrada al plantel</span>
<p>Lector USB 1D/2D en modo de alta velocidad</p>
</div>
<div class="reloj"><strong id="kiosk-live-clock" class="num">--:--:--</strong><span id="kiosk-live-date">Cargando fecha...</span></div>
<div class="controles">
<span id="kiosk-network-badge" class="tesmor-badge is-ok" role="status"><span class="tesmor-dot"></span><span id="kiosk-network-text">En línea</span></span>
<button type="button" class="tesmor-btn is-icon" data-salida="/admin/dashboard.html" title="Volver al panel principal" aria-label="Volver al panel principal">${icono('home')}</button>
<button type="button" class="tesmor-btn is-icon" data-salida="/admin/sistema-qr.html" title="Volver a gestión QR" aria-label="Volver a gestión QR">${icono('arrow_back')}</button>
<button type="button" id="btn-fullscreen" class="tesmor-btn is-icon" title="Pantalla completa" aria-label="Pantalla completa">${icono('monitor')}</button>
</div>
</header>`;

/**
 * All four blocks are in the page from the start, and data-vista names the current one: idle,
 * success, noted or error. The status role has a new verdict read aloud by screen readers.
 */
const tarjeta = html`
<section id="kiosk-display-card" class="tesmor-card" role="status" data-vista="idle">
<div id="state-idle">
<span class="aro">${icono('qr_code_2')}</span>
<h2>Coloca tu código o credencial</h2>
<p>Pasa tu celular con el <strong>QR dinámico</strong> o tu <strong>credencial física</strong> frente al lector</p>
<span class="tesmor-badge"><span class="tesmor-dot text-ok"></span>Sensor activo: detecta códigos automáticamente en menos de 50 ms</span>
</div>
<div id="state-success">
<div id="result-photo">${icono('school')}</div>
<div class="datos">
<span class="sentido">${icono('check')}<span id="result-movimiento-badge"></span></span>
<h2 id="result-student-name"></h2>
<p class="fichas"><span id="result-student-group"></span><span id="result-student-control" class="num"></span><span id="result-student-shift"></span></p>
<p id="result-push-status"></p>
</div>
</div>
<div id="state-noted">
<span class="aro">${icono('done_all')}</span>
<h2 id="noted-message"></h2>
<p>No hace falta que pases tu credencial otra vez.</p>
</div>
<div id="state-error">
<span class="aro">${icono('close')}</span>
<h2 id="error-title"></h2>
<p id="error-message"></p>
</div>
</section>`;

const cifra = (id: string, texto: string, valor: string) =>
  html`<div><dt class="caption">${texto}</dt><dd id="${id}" class="figure num">${valor}</dd></div>`;

/**
 * These starting values are also what stands until a first passage is counted: a refusal leaves
 * zeros and dashes untouched.
 */
const cifras = html`
<dl class="tesmor-figures">${[
  cifra('stat-entradas', 'Entradas hoy', '0'),
  cifra('stat-salidas', 'Salidas hoy', '0'),
  cifra('stat-retardos', 'Retardos', '0'),
  cifra('stat-ultimo', 'Último escaneo', '--:--'),
]}</dl>`;

/**
 * The page's body is also what kiosco.test.ts loads, so the tests run against the real ids.
 */
const pagina: Page = {
  path: '/admin/kiosco-acceso.html',
  title: 'Tesmor - Kiosco de acceso escolar',
  portal: 'staff',
  scripts: ['/js/admin/kiosco-acceso.js'],
  styles: ['/css/admin/kiosco-acceso.css'],
  head: guionEnPagina('/js/lectura-temprana.js'),
  body: html`<main id="kiosco">${barra}${tarjeta}${cifras}</main>`,
};

export default pagina;
