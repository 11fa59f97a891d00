import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { paginaTutor } from '../comun/pagina';

const profesores = html`
<section aria-label="Profesores">
<div class="flex gap-2 border-b border-line p-3">
<div class="tesmor-input-icon min-w-0 flex-1">${icono('search')}<input id="input-buscar-profesor" type="search" class="tesmor-input" placeholder="Buscar profesor o materia" aria-label="Buscar profesor o materia"></div>
<button type="button" id="btn-nuevo-mensaje" class="tesmor-btn is-primary">+ Nuevo</button>
</div>
<div id="lista-hilos" class="hilos" data-cargando="Cargando profesores..."></div>
</section>`;

const TEXTOS_LISTOS = {
  'Pedir una cita':
    'Buen día. Me gustaría hablar con usted sobre el avance de mi hijo(a). ¿Qué día y a qué hora puede recibirme?',
  'Avisar una falta': 'Buen día. Le aviso que hoy mi hijo(a) no podrá asistir a clase.',
  'Preguntar por tareas': 'Buen día. ¿Qué tareas o trabajos tiene pendientes mi hijo(a) en su materia?',
  'Preguntar cómo va': 'Buen día. Quisiera saber cómo va mi hijo(a) en su materia y en qué puedo apoyar desde casa.',
  Agradecer: 'Muchas gracias por su atención y su apoyo.',
};

const conversacion = html`
<section aria-label="Conversación abierta">
<div id="sin-conversacion" class="tesmor-empty m-auto">${icono('forum')}<h2>Elige a un profesor</h2><p class="text-sm">Aquí lees lo que te escribe y le respondes.</p></div>
<header id="chat-cabeza" class="con-quien hidden">
<button type="button" id="volver-a-profesores" class="volver tesmor-btn is-quiet is-icon" aria-label="Volver a los profesores">${icono('arrow_back')}</button>
<span id="chat-profesor-avatar"></span>
<div class="min-w-0 flex-1"><h2 id="chat-profesor-nombre" class="text-base wrap-anywhere"></h2>
<p id="chat-profesor-subtitulo" class="text-xs wrap-anywhere text-ink-2"></p>
<p id="chat-hijo" class="text-xs wrap-anywhere text-ink-2"></p></div>
</header>
<div id="chat-messages" class="mensajes hidden" role="log" aria-label="Mensajes" tabindex="0"><div id="mensajes-recibidos" data-cargando="Cargando mensajes..."></div><div id="mensajes-por-enviar" class="not-empty:mt-2"></div></div>
<div id="textos-listos" class="textos-listos hidden" role="group" aria-label="Textos listos">${Object.entries(
  TEXTOS_LISTOS,
).map(
  ([leyenda, texto]) => html`
<button type="button" class="btn-plantilla tesmor-chip" data-text="${texto}">${leyenda}</button>`,
)}
</div>
<form id="form-chat" class="escribir hidden">
<textarea id="input-mensaje" class="tesmor-input" rows="4" placeholder="Escribe un mensaje" aria-label="Mensaje"></textarea>
<button id="btn-enviar" class="tesmor-btn is-primary is-icon" aria-label="Enviar">${icono('send')}</button>
</form>
<p id="chat-terminado" class="tesmor-notice m-3 hidden">Este profesor ya no le da clases a tu hijo(a). Puedes leer lo que se escribieron, pero ya no enviarle mensajes.</p>
</section>`;

const nuevoMensaje = panelLateral({
  id: 'modal-nuevo-mensaje',
  titulo: 'Nuevo mensaje',
  idCierre: 'btn-cerrar-modal',
  atiendeLaPantalla: true,
  contenido: html`<form id="form-nuevo-mensaje" class="grid gap-4"><p id="nuevo-mensaje-hijo" class="font-semibold wrap-anywhere empty:hidden"></p>${[
    campo({
      id: 'select-profesor-modal',
      nombre: 'profesor',
      etiqueta: 'Para',
      opciones: [['', '-- Selecciona un profesor --']],
    }),
    campo({ id: 'modal-textarea-mensaje', nombre: 'mensaje', etiqueta: 'Mensaje', largo: true }),
  ]}</form>`,
  pie: html`
<button type="button" id="btn-cancelar-modal" class="tesmor-btn" data-close-modal>Cancelar</button>
<button id="btn-confirmar-envio-modal" form="form-nuevo-mensaje" class="tesmor-btn is-primary">Enviar mensaje</button>`,
});

export default paginaTutor({
  path: '/tutor/mensajes.html',
  title: 'Tesmor - Mensajes con profesores',
  scripts: ['/js/tutor/mensajes.js'],
  styles: ['/css/mensajeria.css'],
  contenido: html`
${encabezado({ titulo: 'Mensajes', texto: 'Con los profesores de tu hijo(a)' })}
<div id="mensajeria" class="mensajeria tesmor-card is-list">${profesores}${conversacion}</div>
${nuevoMensaje}`,
});
