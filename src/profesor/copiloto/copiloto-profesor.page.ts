import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { Fragment } from '../../pages/page';
import { filaDePestanas } from '../../pages/pestanas';
import { academia, buzon } from './marcado';

const PESTANAS = [
  { id: 'panel-copiloto-chat', idBoton: 'tab-copiloto-chat', texto: 'Chat asistente' },
  { id: 'panel-copiloto-academia', idBoton: 'tab-copiloto-academia', texto: 'Academia Tesmor' },
  { id: 'panel-copiloto-sugerencias', idBoton: 'tab-copiloto-sugerencias', texto: 'Buzón Dirección' },
];

const cabecera = html`
<header>
${icono('lightbulb')}
<div class="min-w-0 flex-1"><h2 id="copiloto-titulo" class="text-lg">Copiloto docente <span id="copiloto-status-tag" class="tesmor-badge is-ok max-sm:hidden">IA en vivo</span></h2>
<p id="copiloto-sub-header" class="text-xs wrap-anywhere text-ink-2 [@media(height<=540px)]:hidden">Conectado con tus clases y los datos de tu plantel</p></div>
<button type="button" id="btn-copiloto-limpiar" class="tesmor-hero-util-btn" title="Reiniciar conversación" aria-label="Reiniciar conversación">${icono('refresh')}</button>
<button type="button" id="btn-copiloto-expandir" class="tesmor-hero-util-btn max-sm:hidden" title="Expandir panel" aria-label="Expandir panel"><span id="icon-copiloto-expandir">${icono('keyboard_double_arrow_left')}</span><span id="icon-copiloto-contraer" class="hidden rotate-180">${icono('keyboard_double_arrow_left')}</span></button>
<button type="button" id="btn-copiloto-cerrar" class="tesmor-hero-util-btn" data-close-modal title="Cerrar panel" aria-label="Cerrar panel">${icono('close')}</button>
</header>`;

const chat = html`
<div role="tabpanel" id="panel-copiloto-chat" aria-labelledby="tab-copiloto-chat" class="flex min-h-0 flex-1 flex-col">
<div id="copiloto-messages" class="mensajes" role="log" aria-label="Conversación" tabindex="0"><div></div></div>
<div id="copiloto-pills-container" class="textos-listos" role="group" aria-label="Preguntas sugeridas"></div>
<form id="form-copiloto" class="escribir">
<button type="button" id="btn-copiloto-voz" class="tesmor-btn is-quiet is-icon" aria-pressed="false" title="Dictar por voz (Español)" aria-label="Dictar por voz (Español)"><span id="icon-mic-idle">${icono('mic')}</span><span id="icon-mic-recording" class="hidden animate-pulse rounded-full bg-bad"></span></button>
<textarea id="copiloto-input" class="tesmor-input" rows="2" autofocus placeholder="Pregunta sobre asistencia, alumnos o citatorios..." aria-label="Pregunta"></textarea>
<button id="btn-copiloto-enviar" class="tesmor-btn is-primary is-icon" title="Enviar mensaje" aria-label="Enviar mensaje">${icono('send')}</button>
</form>
</div>`;

/** The markup of the copilot's drawer, which its script puts into the open page. */
export default {
  path: '/components/copiloto-profesor.html',
  fragment: html`
<div id="copiloto-fab-container" class="hidden"><button type="button" id="btn-toggle-copiloto" title="Abrir Copiloto Docente con IA"></button></div>
<div id="copiloto-modal" class="tesmor-sidepanel-overlay hidden">
<section class="tesmor-sidepanel-drawer" role="dialog" aria-modal="true" aria-labelledby="copiloto-titulo">
${cabecera}
<div class="body flex flex-col overflow-hidden p-0">
${filaDePestanas('Copiloto', PESTANAS, 'm-3 flex-none')}
${chat}
<div role="tabpanel" id="panel-copiloto-academia" aria-labelledby="tab-copiloto-academia" class="hidden min-h-0 flex-1 overflow-y-auto p-4 pt-1">${academia}</div>
<div role="tabpanel" id="panel-copiloto-sugerencias" aria-labelledby="tab-copiloto-sugerencias" class="hidden min-h-0 flex-1 overflow-y-auto p-4 pt-1">${buzon}</div>
</div>
</section>
</div>`,
} satisfies Fragment;
