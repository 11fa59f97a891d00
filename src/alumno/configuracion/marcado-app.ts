import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { ALMACEN_DE_INSTALADORES } from '../../runtime/ajustes';

const fila = (nombre: string, id: string, valor: string) => html`
<div class="flex justify-between gap-4 py-2"><dt class="text-ink-2">${nombre}</dt><dd id="${id}" class="text-end font-semibold">${valor}</dd></div>`;

export const tarjetaApp = html`
<section id="app-updater-card" class="tesmor-card hidden p-5">
<div class="flex items-center justify-between gap-3"><h2 class="text-lg font-bold">Aplicación y versión</h2><span id="card-version-badge" class="tesmor-badge">Android</span></div>
<dl class="mt-3 divide-y divide-line text-sm">${fila('Versión instalada:', 'card-version-installed', 'v1.0.23 (31)')}${fila('Distribución:', 'card-version-cloud', ALMACEN_DE_INSTALADORES)}${fila('Estado:', 'card-version-status', 'Verificando...')}
</dl>
<div class="mt-3 grid gap-2">
<button type="button" id="btn-check-updates-config" class="tesmor-btn">${icono('refresh')}Buscar actualizaciones</button>
<button type="button" id="btn-direct-download-apk" class="tesmor-btn is-quiet">${icono('download')}Descargar instalador APK (.apk)</button>
</div>
</section>`;

const derecho = (titulo: string, explicacion: string, accion: ReturnType<typeof html>) => html`
<div class="flex flex-wrap items-center justify-between gap-x-6 gap-y-3 py-4"><div class="min-w-0 flex-1 basis-64"><h3 class="text-sm font-semibold">${titulo}</h3><p class="text-sm text-ink-2">${explicacion}</p></div>${accion}</div>`;

export const tarjetaBaja = html`
<section class="tesmor-card px-5 pt-5 pb-1">
<h2 class="text-lg font-bold">Privacidad y derechos ARCO</h2>
<p class="text-sm text-ink-2">Gestión de datos personales, acceso al aviso de privacidad y solicitud de baja de cuenta conforme a la normativa vigente.</p>
<div class="mt-2 divide-y divide-line">${derecho(
  'Aviso de privacidad integral',
  'Conoce las finalidades del tratamiento de tu información institucional y biométrica.',
  html`<a class="tesmor-btn" href="/privacidad.html" target="_blank" rel="noopener">Ver aviso</a>`,
)}${derecho(
  'Solicitar baja de cuenta y supresión de datos',
  'Revoca tus llaves biométricas y solicita formalmente a control escolar la baja de tus credenciales digitales.',
  html`<button type="button" id="btn-solicitar-baja-cuenta" class="tesmor-btn text-bad-ink!">Solicitar baja</button>`,
)}
</div>
</section>`;
