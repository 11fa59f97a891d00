import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { guionEnPagina } from '../../pages/guion';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { pestanas } from '../../pages/pestanas';
import { paginaProfesor } from '../comun/pagina';

const hilos = html`
<section id="panel-hilos" aria-label="Conversaciones">
<div class="flex gap-2 border-b border-line p-3">
<div class="tesmor-input-icon min-w-0 flex-1">${icono('search')}<input id="buscador-hilos" type="search" class="tesmor-input" placeholder="Buscar conversación" aria-label="Buscar conversación"></div>
<button type="button" id="nuevo-mensaje" class="tesmor-btn is-primary">+ Nuevo</button>
</div>
<div id="lista-hilos" class="hilos"></div>
</section>`;

const PLANTILLAS = {
  CITATORIO: 'Citatorio',
  FELICITACION: 'Felicitación',
  INASISTENCIA: 'Inasistencias',
  CONDUCTA: 'Conducta',
  DESEMPENO: 'Desempeño',
};

const conversacion = html`
<section id="panel-chat" aria-label="Conversación abierta">
<div id="chat-empty-state" class="tesmor-empty m-auto">${icono('forum')}<h2>Elige una conversación</h2><p class="text-sm">Aquí lees lo que escriben los tutores y les respondes.</p></div>
<header id="chat-header" class="con-quien hidden">
<button type="button" id="volver-a-hilos" class="volver tesmor-btn is-quiet is-icon" aria-label="Volver a las conversaciones">${icono('arrow_back')}</button>
<span id="chat-avatar" class="inicial" aria-hidden="true">T</span>
<div class="min-w-0 flex-1"><h2 class="text-base wrap-anywhere"><span id="chat-tutor-nombre"></span> <span id="chat-parentesco" class="text-xs font-normal text-ink-2"></span></h2>
<p class="text-xs wrap-anywhere text-ink-2"><span id="chat-alumno-nombre"></span> · <span id="chat-alumno-grupo"></span></p></div>
<button type="button" id="ver-historial" class="tesmor-btn is-quiet is-icon" title="Ver al alumno" aria-label="Ver al alumno">${icono('assignment_ind')}</button>
</header>
<div id="chat-mensajes-area" class="mensajes hidden" role="log" aria-label="Mensajes" tabindex="0"><div id="chat-mensajes" data-cargando="Cargando historial de mensajes..."></div><div id="chat-por-enviar" class="not-empty:mt-2"></div></div>
<p id="chat-sin-cuenta" class="tesmor-notice is-warn m-3 hidden">Este tutor aún no tiene cuenta. Leerá tus mensajes cuando la active.</p>
<div id="chat-templates-bar" class="textos-listos hidden" role="group" aria-label="Textos listos">${Object.entries(
  PLANTILLAS,
).map(
  ([clave, texto]) => html`
<button type="button" class="tesmor-chip" data-plantilla="${clave}">${texto}</button>`,
)}
</div>
<form id="form-chat-envio" class="escribir hidden">
<textarea id="chat-input-texto" class="tesmor-input" rows="4" placeholder="Escribe un mensaje" aria-label="Mensaje"></textarea>
<button id="btn-enviar-chat" class="tesmor-btn is-primary is-icon" aria-label="Enviar">${icono('send')}</button>
</form>
<p id="chat-terminado" class="tesmor-notice m-3 hidden">Este alumno ya no está en tus grupos. Puedes leer lo que se escribieron, pero ya no enviar mensajes a su tutor.</p>
</section>`;

const avisos = html`
<section class="tesmor-card is-list overflow-clip">
<div class="flex justify-end border-b border-line px-2 py-1"><button type="button" id="marcar-avisos" class="tesmor-btn is-quiet">${icono('done_all')}Marcar todas como leídas</button></div>
<div id="notificaciones-lista" class="divide-y divide-line"></div>
</section>`;

const nuevoMensaje = panelLateral({
  id: 'modal-nuevo',
  titulo: 'Nuevo mensaje',
  atiendeLaPantalla: true,
  contenido: html`<form id="form-nuevo-mensaje" class="grid gap-4">${[
    campo({
      id: 'select-destinatario',
      nombre: 'destinatario',
      etiqueta: 'Para',
      opciones: [['', 'Selecciona un tutor / alumno...']],
    }),
    campo({
      id: 'select-tipo-mensaje',
      nombre: 'tipo',
      etiqueta: 'Tipo de mensaje',
      opciones: [
        ['DIRECTO', 'Mensaje directo'],
        ['CITATORIO', 'Citatorio'],
        ['FELICITACION', 'Reconocimiento'],
        ['REPORTE_CONDUCTA', 'Reporte de conducta'],
        ['AVISO_GENERAL', 'Aviso general'],
      ],
    }),
    campo({ id: 'input-asunto', nombre: 'asunto', etiqueta: 'Asunto (opcional)' }),
    campo({ id: 'textarea-mensaje', nombre: 'texto', etiqueta: 'Mensaje', largo: true }),
  ]}</form>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="form-nuevo-mensaje" class="tesmor-btn is-primary">Enviar mensaje</button>`,
});

/** The page of teachers' conversations with guardians. Without a guardian in its address it leads to the inbox. */
export default {
  ...paginaProfesor({
    path: '/profesor/mensajes.html',
    title: 'Tesmor - Mensajes',
    scripts: ['/js/profesor/mensajes.js'],
    styles: ['/css/mensajeria.css'],
    contenido: html`${encabezado({ titulo: 'Mensajes', texto: 'Con los tutores de tus alumnos' })}
${pestanas('Mensajes y avisos', [
  {
    id: 'view-chat',
    idBoton: 'tab-mensajes',
    texto: 'Mensajes',
    contenido: html`<div id="mensajeria" class="mensajeria tesmor-card is-list">${hilos}${conversacion}</div>`,
  },
  {
    id: 'view-notificaciones',
    idBoton: 'tab-notificaciones',
    texto: html`Notificaciones <span id="tab-notif-count" class="tesmor-badge">0</span>`,
    contenido: avisos,
  },
])}
${nuevoMensaje}`,
  }),
  head: guionEnPagina('/js/profesor/al-buzon.js'),
};
