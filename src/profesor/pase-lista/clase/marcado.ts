import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

export const estadoInicial = html`
<section id="estado-inicial" class="tesmor-card tesmor-empty narrow:hidden">${icono('fact_check')}<h2>Elige una clase</h2><p class="text-sm">Aquí verás a sus alumnos para pasar lista.</p></section>`;

/** Stays in view while the list scrolls: which class this is, and whether everything marked so far is safe. */
export const encabezadoDeClase = html`
<header id="encabezado-clase" class="encabezado-clase">
<div class="min-w-0 flex-1"><h2 id="clase-titulo" class="text-xl narrow:text-lg"></h2><p id="clase-horario" class="text-sm text-ink-2"></p></div>
<div class="guardado">
<span id="indicador-guardado-silencioso" class="tesmor-badge hidden" role="status"></span>
<button type="button" id="fab-guardar" class="tesmor-btn hidden">${icono('save')}<span id="fab-text" class="narrow:sr-only">Guardar cambios</span></button>
</div>
<button type="button" id="btn-ver-radar-evasion" class="tesmor-btn hidden narrow:hidden!" title="Alumnos en el plantel que no están en el aula">${icono('warning')}<span id="radar-evasion-count">0</span><span class="sr-only">fuera del aula: ver radar de evasión</span></button>
</header>`;

const accion = (id: string, texto: string, clase = '') =>
  html`<button type="button" id="${id}" class="tesmor-btn hidden narrow:px-3 ${clase}">${texto}</button>`;

/** Where the class stands, and the one thing that can be done about it. */
export const activacion = html`
<div id="banner-activacion-clase" class="tesmor-notice mb-3 flex-wrap narrow:mb-2 narrow:gap-2 narrow:py-1 narrow:pr-1">
<span id="badge-activacion-icono" class="contents"></span>
<div class="grow"><strong id="badge-activacion-titulo" class="mr-2 narrow:block"></strong><span id="badge-activacion-tag" class="whitespace-nowrap"></span>
<p id="badge-activacion-mensaje" class="narrow:sr-only"></p></div>
<button type="button" id="btn-activar-clase" class="tesmor-btn is-primary hidden narrow:-ml-2.5 narrow:min-h-13 narrow:w-[calc(100%+10px)] narrow:max-w-none narrow:text-base"></button>
${accion('btn-cerrar-clase', 'Cerrar clase')}
${accion('btn-editar-clase', 'Editar clase')}
${accion('btn-concluir-edicion', 'Concluir edición', 'is-primary')}
</div>`;

export const claseAnterior = html`
<div id="banner-clase-consecutiva" class="tesmor-notice mb-3 hidden flex-wrap narrow:mb-2 narrow:gap-x-2 narrow:gap-y-1 narrow:py-1.5">${icono('history')}
<div class="grow basis-60"><p id="texto-clase-consecutiva"></p><div id="desglose-clase-consecutiva" class="mt-1 flex flex-wrap items-center gap-1.5 narrow:sr-only"></div></div>
<button type="button" id="btn-sincronizar-clase-anterior" class="tesmor-btn max-sm:grow">Copiar asistencias</button>
<button type="button" id="btn-descartar-banner-consecutiva" class="tesmor-hero-util-btn" aria-label="Descartar">${icono('close')}</button>
</div>`;
