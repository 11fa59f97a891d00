import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { Page } from '../../pages/page';
import { CONSULTA_DE_CURP } from '../../runtime/ajustes';

const pildora = (numero: number, nombre: string, hecho = nombre, actual = false) => html`
<li id="pildora-${numero}"${actual && html` aria-current="step"`} class="group flex min-h-10 items-center gap-2 rounded-control bg-sunken px-3 py-1.5 text-sm leading-tight font-semibold text-ink-2 aria-[current=step]:bg-ink aria-[current=step]:text-surface data-hecho:bg-ok-soft data-hecho:text-ok-ink">
<span class="num group-data-hecho:hidden">${numero}</span><span class="hidden group-data-hecho:contents">${icono('check')}</span>
<span class="group-data-hecho:hidden">${nombre}</span><span class="hidden group-data-hecho:inline">${hecho}</span>
</li>`;

const PARTES_DE_LA_CURP = [
  ['1. Letras iniciales', 'Apellidos y nombre (4 letras)'],
  ['2. Fecha de nacimiento', 'Año, mes y día (AAMMDD)'],
  ['3. Sexo y estado', 'H/M y clave de estado'],
  ['4. Homoclave', 'Consonantes y 2 dígitos'],
];

const guia = html`
<section id="guia-curp" class="mt-3 hidden rounded-card border border-line p-4" aria-labelledby="titulo-guia">
<header class="flex items-start gap-2">
<h2 id="titulo-guia" class="flex-1 text-lg">Guía rápida para consultar o armar tu CURP</h2>
<button type="button" id="cerrar-guia" class="tesmor-hero-util-btn -mt-2 -mr-2" aria-label="Cerrar">${icono('close')}</button>
</header>
<p class="text-sm">Tu CURP consta de <strong>18 caracteres</strong> y se forma automáticamente con tus datos personales:</p>
<dl class="mt-3 grid gap-2 text-sm sm:grid-cols-2">
${PARTES_DE_LA_CURP.map(([parte, contenido]) => html`<div class="rounded-control bg-sunken px-3 py-2"><dt class="font-bold">${parte}</dt><dd>${contenido}</dd></div>`)}
</dl>
<p class="mt-3 text-sm">¿Deseas obtener tu documento oficial en PDF? <a class="font-bold underline underline-offset-4" href="${CONSULTA_DE_CURP}" target="_blank" rel="noopener">Consultar en gob.mx</a></p>
</section>`;

const buscar = html`
<section id="paso-1">
<div class="tesmor-field">
<label for="busqueda">Ingresa tu CURP o tu nombre completo</label>
<div class="tesmor-input-icon">${icono('search')}
<input id="busqueda" class="tesmor-input pr-12!" placeholder="PEIV0805… o Valeria Pérez" autocomplete="off" spellcheck="false" autofocus aria-describedby="ayuda-busqueda">
<span id="buscando" class="absolute inset-y-0 right-3.5 hidden content-center text-action *:animate-spin" role="status" aria-label="Buscando">${icono('sync')}</span>
</div>
<p id="ayuda-busqueda" class="hint">Escribe al menos 3 letras de tu nombre o los 18 caracteres de tu CURP.</p>
</div>
<button type="button" id="abrir-guia" class="tesmor-btn is-quiet mt-1 -ml-4" aria-expanded="false" aria-controls="guia-curp">${icono('help')}¿Olvidaste tu CURP?</button>
${guia}
<p id="pista-inicial" class="tesmor-notice mt-3">${icono('info')}Comienza escribiendo para localizar tu matrícula activa en el plantel.</p>
<p id="sin-resultados" class="tesmor-notice is-warn mt-3 hidden" role="status">${icono('warning')}<span><strong>No encontramos ningún alumno activo con esos datos.</strong><br>Verifica tu ortografía o acude a Control Escolar si eres de nuevo ingreso.</span></p>
<div id="resultados" class="mt-3 max-h-90 divide-y divide-line overflow-y-auto rounded-card border border-line empty:hidden"></div>
</section>`;

const dato = (id: string, nombre: string) =>
  html`<div><dt class="text-xs text-ink-2">${nombre}</dt><dd id="alumno-${id}" class="num font-semibold wrap-anywhere">—</dd></div>`;

const elegido = html`
<section class="rounded-card border border-line">
<p class="px-4 pt-4"><span class="tesmor-badge is-ok">${icono('verified_user')}Estudiante activo verificado</span></p>
<div class="flex items-center gap-2 pr-1 pl-4">
<h2 id="alumno-nombre" class="min-w-0 flex-1 py-2 text-lg leading-tight"></h2>
<button type="button" id="cambiar-alumno" class="tesmor-btn is-quiet px-3!">Cambiar</button>
</div>
<dl class="grid grid-cols-2 gap-3 p-4 pt-1 sm:grid-cols-4">
${dato('control', 'No. de control')}${dato('grado', 'Grado')}${dato('grupo', 'Grupo')}${dato('turno', 'Turno')}
</dl>
</section>`;

const OBLIGATORIO = html` <span class="text-bad-ink" title="Obligatorio">*</span>`;

const contrasena = html`
<section class="grid gap-3 rounded-card bg-sunken p-4 text-sm">
<h2 class="text-base">Tu contraseña oficial de acceso es tu CURP</h2>
<p>Para que nunca la olvides, ingresarás con tu <strong>correo</strong> o <strong>teléfono</strong> y tu <strong>CURP oficial</strong> como contraseña.</p>
<div class="flex flex-wrap items-center justify-between gap-3 rounded-control border border-line bg-surface py-2 pr-2 pl-3">
<p>Tu CURP: <strong id="alumno-curp" class="num text-base wrap-anywhere"></strong></p>
<button type="button" id="copiar-curp" class="tesmor-btn grow sm:grow-0" aria-live="polite"><span id="curp-por-copiar" class="flex items-center gap-2">${icono('content_copy')}Copiar CURP</span><span id="curp-copiada" class="flex hidden items-center gap-2">${icono('check')}¡Copiado!</span></button>
</div>
<p>💡 Si deseas cambiarla más adelante, podrás hacerlo dentro de tu portal con un PIN a tu correo.</p>
</section>`;

const contacto = html`
<section id="paso-2" class="hidden">
${elegido}
<form id="form-contacto" class="mt-4 grid gap-4">
<div class="tesmor-field">
<label for="email">Tu correo electrónico${OBLIGATORIO}</label>
<input id="email" type="email" class="tesmor-input" placeholder="nombre@ejemplo.com" autocomplete="email" required>
</div>
<div class="tesmor-field">
<label for="telefono">Número de teléfono celular (WhatsApp)${OBLIGATORIO}</label>
<input id="telefono" type="tel" class="tesmor-input num" placeholder="10 dígitos, ej. 5512345678" inputmode="numeric" autocomplete="tel-national" required>
</div>
${contrasena}
<button id="activar" class="tesmor-btn is-primary is-big">Activar mi cuenta y acceder</button>
</form>
</section>`;

const pagina: Page = {
  path: '/alumnos/registro.html',
  title: 'Activa tu cuenta de alumno — Tesmor',
  portal: 'alumno',
  scripts: ['/js/tesmor-utils.js', '/js/registro-alumno.js', '/js/lib/tesmor-bridge.js'],
  body: html`
<main class="grid min-h-dvh grid-cols-1 items-start justify-items-center p-4 sm:py-10">
<div class="w-full max-w-160 rounded-card bg-surface p-8 shadow-float narrow:p-5">
<header class="flex items-center gap-3">
<img id="logo" src="/IMG/LOGO.png" alt="" width="48" height="48" class="size-12 rounded-control object-contain">
<div><h1 class="text-xl">Activa tu cuenta de alumno</h1><p class="text-sm text-ink-2">Tesmor</p></div>
</header>
<ol class="my-5 grid grid-cols-2 gap-2">${pildora(1, 'Identifícate', 'Identificado', true)}${pildora(2, 'Contacto y activación')}</ol>
${buscar}
${contacto}
<p class="mt-5 text-center"><a class="tesmor-btn is-quiet" href="/?mode=alumno">${icono('arrow_back')}Volver al inicio de sesión</a></p>
</div>
</main>`,
};

export default pagina;
