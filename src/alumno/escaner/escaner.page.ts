import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaAlumno } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Marcar asistencia',
  texto: 'Escanea el código QR proyectado en clase o plantel.',
  volver: { href: '/alumnos/dashboard.html', ayuda: 'Volver al panel del alumno' },
  insignia: { texto: 'Cámara lista', tono: 'ok' },
});

const movimiento = (id: string, nombre: 'login' | 'logout', texto: string) => html`
<button type="button" id="${id}" class="escaner-movimiento">${icono(nombre)}<span>${texto}</span></button>`;

const seleccion = html`
<section id="selection-screen" class="tesmor-card grid gap-3 p-4">
${movimiento('btn-entrada', 'login', 'Registrar entrada')}
${movimiento('btn-salida', 'logout', 'Registrar salida')}
<p id="motivo-salida" class="text-center text-sm text-ink-2 empty:hidden"></p>
<button type="button" id="btn-vincular-biometria" class="tesmor-btn is-big hidden w-full">${icono('lock')}Vincular Face ID, huella o PIN</button>
</section>`;

const camara = html`
<section id="scanner-wrapper" class="tesmor-card hidden overflow-hidden">
<div class="flex items-center justify-between gap-3 p-4"><h2 id="scanner-title" class="text-lg font-bold">Escanea el código</h2>
<button type="button" id="btn-linterna" class="tesmor-btn is-icon hidden" aria-label="Linterna" aria-pressed="false">${icono('flashlight_on')}</button></div>
<div class="escaner-vista"><div id="reader"></div><div class="escaner-marco" aria-hidden="true"></div></div>
<div class="grid gap-3 p-4"><p class="text-center text-sm text-ink-2">Coloca el código QR dentro del marco</p>
<button type="button" id="btn-cancel" class="tesmor-btn is-big">Cancelar</button></div>
</section>`;

const resultado = html`
<section id="result-screen" class="tesmor-card hidden p-5 text-center" role="status">
<span id="result-icon" class="escaner-icono"></span>
<h2 id="result-title" class="mt-3 text-xl font-bold"></h2>
<div id="result-message" class="mt-2 text-ink-2"></div>
<button type="button" id="btn-back" class="tesmor-btn is-big mt-5 w-full">Regresar</button>
</section>`;

export default paginaAlumno({
  path: '/alumnos/escaner.html',
  title: 'Escanear asistencia — TESMOR',
  modulos: ['/js/tesmor-biometrics.js', '/js/alumno/tesmor-device-attendance-guard.js'],
  scripts: ['/js/alumno/escaner.js'],
  styles: ['/css/alumno/escaner.css'],
  contenido: html`${cabeza}
<div class="tesmor-column">${seleccion}${camara}${resultado}</div>
<div id="scan-flash" aria-hidden="true"></div>`,
});
