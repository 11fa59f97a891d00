import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import type { Page } from '../../../pages/page';
import { CONSULTA_DE_CURP } from '../../../runtime/ajustes';

interface Textos {
  titulo: string;
  /** Names of the two steps, and of the first one once it is done. */
  pasos: { buscar: string; hecho: string; activar: string };
  guia: { abrir: string; titulo: string; explicacion: Markup };
  busqueda: { etiqueta: string; ejemplo: string; ayuda: string };
  /** The question for the CURP, for people who have searched by name. */
  curp: string;
  pista: string;
  /** The text when nobody was found, and what to do then. */
  nadie: readonly [string, string];
  /** The line over the chosen student. */
  elegido: string;
  /** Texts that say what the password of a new account is, and how to keep it. */
  clave?: { titulo: string; explicacion: Markup; etiqueta: string; nota: string };
}

interface PaginaDeRegistro extends Pick<Page, 'path' | 'title' | 'portal'> {
  script: string;
  textos: Textos;
  /** Gives the form of the second step. */
  formulario: (clave: Markup | undefined) => Markup;
  /** The way back for people who need no account, and what it is called. */
  regreso: { href: string; texto: string };
}

export const volverALaEntrada = (href: string) => ({ href, texto: 'Volver al inicio de sesión' });

const pildora = (numero: number, nombre: string, hecho = nombre) => html`
<li id="pill-step-${numero}"${numero === 1 && html` aria-current="step"`} class="group flex min-h-10 items-center gap-2 rounded-control bg-sunken px-3 py-1.5 text-sm leading-tight font-semibold text-ink-2 aria-[current=step]:bg-ink aria-[current=step]:text-surface data-hecho:bg-ok-soft data-hecho:text-ok-ink">
<span class="num group-data-hecho:hidden">${numero}</span><span class="hidden group-data-hecho:contents">${icono('check')}</span>
<span class="group-data-hecho:hidden">${nombre}</span><span class="hidden group-data-hecho:inline">${hecho}</span>
</li>`;

const PARTES_DE_LA_CURP = [
  ['1. Letras iniciales', 'Apellidos y nombre (4 letras)'],
  ['2. Fecha de nacimiento', 'Año, mes y día (AAMMDD)'],
  ['3. Sexo y estado', 'H/M y clave de estado'],
  ['4. Homoclave', 'Consonantes y 2 dígitos'],
];

const guiaDeCurp = ({ titulo, explicacion }: Textos['guia']) => html`
<section id="curp-helper-panel" class="mt-3 hidden rounded-card border border-line p-4" aria-labelledby="titulo-guia">
<header class="flex items-start gap-2">
<h2 id="titulo-guia" class="flex-1 text-lg">${titulo}</h2>
<button type="button" id="btn-close-curp-helper" class="tesmor-hero-util-btn -mt-2 -mr-2" aria-label="Cerrar">${icono('close')}</button>
</header>
<p class="text-sm">${explicacion}</p>
<dl class="mt-3 grid gap-2 text-sm sm:grid-cols-2">
${PARTES_DE_LA_CURP.map(([parte, contenido]) => html`<div class="rounded-control bg-sunken px-3 py-2"><dt class="font-bold">${parte}</dt><dd>${contenido}</dd></div>`)}
</dl>
<p class="mt-3 text-sm">¿Deseas obtener tu documento oficial en PDF? <a class="font-bold underline underline-offset-4" href="${CONSULTA_DE_CURP}" target="_blank" rel="noopener">Consultar en gob.mx</a></p>
</section>`;

const preguntaPorLaCurp = (etiqueta: string) => html`
<form id="form-curp" class="grid gap-4 hidden" novalidate>
<div class="flex items-center gap-2 rounded-control bg-sunken py-1 pr-1 pl-3">
<strong id="nombre-hallado" class="min-w-0 flex-1 wrap-anywhere"></strong>
<button type="button" id="btn-buscar-a-otro" class="tesmor-btn is-quiet px-3!">Cambiar</button>
</div>
<div class="tesmor-field">
<label for="curp-escrita">${etiqueta}</label>
<input id="curp-escrita" class="tesmor-input num" autocomplete="off" autocapitalize="characters" spellcheck="false" enterkeyhint="go" aria-describedby="ayuda-curp">
<p id="ayuda-curp" class="hint">Escribe sus 18 caracteres. Así nadie más puede activar tu cuenta.</p>
<p id="curp-error" class="error empty:hidden" role="alert"></p>
</div>
<button id="btn-curp" class="tesmor-btn is-primary is-big">Continuar</button>
</form>`;

const primerPaso = ({ busqueda, curp, guia, pista, nadie: [nadie, queHacer] }: Textos) => html`
<section id="step-1-container">
<div id="buscar-alumno" class="tesmor-field">
<label for="search-query">${busqueda.etiqueta}</label>
<div class="tesmor-input-icon">${icono('search')}
<input id="search-query" class="tesmor-input pr-12!" placeholder="${busqueda.ejemplo}" autocomplete="off" spellcheck="false" enterkeyhint="search" autofocus aria-describedby="ayuda-busqueda">
<span id="search-spinner" class="absolute inset-y-0 right-3.5 hidden content-center text-action *:animate-spin" role="status" aria-label="Buscando">${icono('sync')}</span>
</div>
<p id="ayuda-busqueda" class="hint">${busqueda.ayuda}</p>
</div>
<div id="alumnos-hallados">
<p id="search-initial-hint" class="tesmor-notice mt-3">${icono('info')}${pista}</p>
<p id="search-empty-hint" class="tesmor-notice is-warn mt-3 hidden" role="status">${icono('warning')}<span><strong>${nadie}</strong><br>${queHacer}<span id="donde-se-busco" class="block"></span></span></p>
<div id="results-list" class="mt-3 max-h-90 divide-y divide-line overflow-y-auto rounded-card border border-line empty:hidden"></div>
</div>
${preguntaPorLaCurp(curp)}
<button type="button" id="btn-toggle-curp-helper" class="tesmor-btn is-quiet mt-1 -ml-4" aria-expanded="false" aria-controls="curp-helper-panel">${icono('help')}${guia.abrir}</button>
${guiaDeCurp(guia)}
</section>`;

const dato = (id: string, nombre: string) =>
  html`<div><dt class="text-xs text-ink-2">${nombre}</dt><dd id="selected-student-${id}" class="num font-semibold wrap-anywhere">—</dd></div>`;

const elegido = (insignia: string) => html`
<section class="rounded-card border border-line">
<p class="px-4 pt-4"><span class="tesmor-badge is-ok">${icono('verified_user')}${insignia}</span></p>
<div class="flex items-center gap-2 pr-1 pl-4">
<h2 id="selected-student-name" class="min-w-0 flex-1 py-2 text-lg leading-tight"></h2>
<button type="button" id="btn-change-student" class="tesmor-btn is-quiet px-3!">Cambiar</button>
</div>
<dl class="grid grid-cols-2 gap-3 p-4 pt-1 sm:grid-cols-4">
${dato('control', 'No. de control')}${dato('grado', 'Grado')}${dato('grupo', 'Grupo')}${dato('turno', 'Turno')}
</dl>
</section>`;

const claveInicial = ({ titulo, explicacion, etiqueta, nota }: NonNullable<Textos['clave']>) => html`
<section class="grid gap-3 rounded-card bg-sunken p-4 text-sm">
<h2 class="text-base">${titulo}</h2>
<p>${explicacion}</p>
<div class="flex flex-wrap items-center justify-between gap-3 rounded-control border border-line bg-surface py-2 pr-2 pl-3">
<p>${etiqueta} <strong id="display-curp" class="num text-base wrap-anywhere"></strong></p>
<button type="button" id="btn-copy-curp" class="tesmor-btn grow sm:grow-0" aria-live="polite"><span id="curp-por-copiar" class="flex items-center gap-2">${icono('content_copy')}Copiar CURP</span><span id="curp-copiada" class="flex hidden items-center gap-2">${icono('check')}¡Copiado!</span></button>
</div>
<p>${nota}</p>
</section>`;

/** Makes a page on which people open their own access: they find the student, then say how to reach them. */
export const paginaDeRegistro = ({ script, textos, formulario, regreso, ...pagina }: PaginaDeRegistro): Page => ({
  ...pagina,
  scripts: ['/js/tesmor-utils.js', script, '/js/lib/tesmor-bridge.js'],
  body: html`
<main class="grid min-h-dvh grid-cols-1 items-start justify-items-center p-4 sm:py-10">
<div class="w-full max-w-160 rounded-card bg-surface p-8 shadow-float narrow:p-5">
<header class="flex items-center gap-3">
<img id="logo" src="/IMG/LOGO.png" alt="" width="48" height="48" class="size-12 rounded-control object-contain">
<div><h1 class="text-xl">${textos.titulo}</h1><p class="text-sm text-ink-2">Tesmor</p></div>
</header>
<ol class="my-5 grid grid-cols-2 gap-2">${pildora(1, textos.pasos.buscar, textos.pasos.hecho)}${pildora(2, textos.pasos.activar)}</ol>
${primerPaso(textos)}
<section id="step-2-container" class="hidden">
${elegido(textos.elegido)}
${formulario(textos.clave && claveInicial(textos.clave))}
</section>
<p class="mt-5 text-center"><a class="tesmor-btn is-quiet" href="${regreso.href}">${icono('arrow_back')}${regreso.texto}</a></p>
</div>
</main>`,
});
