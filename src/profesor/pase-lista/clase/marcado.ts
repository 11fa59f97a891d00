import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

export const estadoInicial = html`
<section id="estado-inicial" class="tesmor-card tesmor-empty narrow:hidden">${icono('fact_check')}<h2>Elige una clase</h2><p class="text-sm">Aquí verás a sus alumnos para pasar lista.</p></section>`;

const CIRCUNFERENCIA = (2 * Math.PI * 45).toFixed(2);
const circulo = (atributos: string) =>
  html`<circle cx="50" cy="50" r="45" fill="none" stroke-width="18" ${{ markup: atributos }}/>`;

const quorum = html`
<span id="quorum-badge" class="tesmor-badge"><svg viewBox="-5 -5 110 110" class="size-[1em] flex-none -rotate-90" aria-hidden="true">${circulo('stroke="currentColor" opacity=".25"')}${circulo(`id="progress-ring" stroke="currentColor" stroke-dasharray="${CIRCUNFERENCIA}" stroke-dashoffset="${CIRCUNFERENCIA}"`)}</svg><span><span id="stat-porcentaje">0%</span><span id="quorum-nombre" class="narrow:sr-only"></span></span></span>
<span id="quorum-meta-text" class="sr-only"></span>
<span class="quorum" aria-hidden="true"><span id="quorum-progress-bar"></span></span>`;

/**
 * The class's name, its attendance, and whether all marks are saved. It stays in view while the list scrolls. The guided tour
 * finds it by the class `action-bar`.
 */
export const encabezadoDeClase = html`
<header id="encabezado-clase" class="encabezado-clase action-bar">
<div class="min-w-0 flex-1"><h2 id="clase-titulo" class="text-xl leading-tight! narrow:text-lg"></h2>
<div class="flex flex-wrap items-center gap-x-3"><span id="clase-horario" class="text-sm text-ink-2"></span>${quorum}</div></div>
<div class="guardado">
<span id="indicador-guardado-silencioso" class="tesmor-badge hidden" role="status"></span>
<button type="button" id="fab-guardar" class="tesmor-btn hidden" title="Guardar cambios">${icono('save')}<span id="fab-text" class="sr-only">Guardar cambios</span></button>
</div>
</header>`;

const accion = (id: string, texto: string, clase = '') =>
  html`<button type="button" id="${id}" class="tesmor-btn hidden ${clase}">${texto}</button>`;

/** The notice that says whether the class is open, with a button for each case: one of them shows. */
export const activacion = html`
<div id="banner-activacion-clase" class="tesmor-notice">
<span id="badge-activacion-icono" class="contents"></span>
<div class="grow"><strong id="badge-activacion-titulo" class="mr-2 narrow:sr-only"></strong><span id="badge-activacion-tag" class="whitespace-nowrap"></span>
<p id="badge-activacion-mensaje" class="narrow:sr-only @max-[860px]/activacion:sr-only"></p></div>
<button type="button" id="btn-activar-clase" class="tesmor-btn is-primary hidden"></button>
${accion('btn-cerrar-clase', 'Cerrar clase')}
${accion('btn-editar-clase', 'Editar clase')}
${accion('btn-concluir-edicion', 'Concluir edición', 'is-primary')}
</div>`;

/** Says that the last list did not come, and from which day the one on the screen is: others may have marked students since. */
export const listaVieja = html`
<div id="banner-lista-vieja" class="tesmor-notice is-warn hidden" role="status">${icono('warning')}
<p><strong id="lista-vieja-de">Lista sin actualizar</strong> <span class="@max-[1150px]/avisos:sr-only">Puede haber marcas que aún no ves.</span></p>
<button type="button" id="btn-actualizar-lista" class="tesmor-btn">Actualizar</button>
</div>`;

export const claseAnterior = html`
<div id="banner-clase-consecutiva" class="tesmor-notice hidden">${icono('history')}
<div class="@max-[1150px]/avisos:sr-only"><p id="texto-clase-consecutiva"></p><div id="desglose-clase-consecutiva" class="flex flex-wrap items-center gap-1.5"></div></div>
<button type="button" id="btn-sincronizar-clase-anterior" class="tesmor-btn" title="Copia las marcas que el grupo recibió en la clase anterior">Copiar asistencias</button>
<button type="button" id="btn-descartar-banner-consecutiva" class="tesmor-hero-util-btn" aria-label="Descartar">${icono('close')}</button>
</div>`;
