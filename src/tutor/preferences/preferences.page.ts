import { campo, casilla } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaTutor } from '../comun/pagina';

const esteDispositivo = html`
<section class="tesmor-card p-5 lg:col-start-2">
<h2 class="text-lg">Este dispositivo</h2>
<p id="push-permission-status" class="tesmor-notice mt-3">${icono('notifications')}<span id="permission-text" class="grow" role="status">Revisando las notificaciones...</span></p>
<button type="button" id="enable-push-btn" class="tesmor-btn mt-3 hidden">Activar notificaciones</button>
</section>`;

const queAvisar = html`
<fieldset><legend class="text-lg font-bold">Qué te avisamos</legend>
${casilla({ id: 'webPushActivo', etiqueta: 'Recibir notificaciones', ayuda: 'Sin ellas, los avisos te esperan en tu buzón.', marcada: true })}
<div class="mt-2 border-t border-line pt-2">
${casilla({ id: 'notifEntrada', etiqueta: 'Entradas al plantel', marcada: true })}
${casilla({ id: 'notifSalida', etiqueta: 'Salidas del plantel', marcada: true })}
${casilla({ id: 'notifRetardo', etiqueta: 'Retardos', marcada: true })}
${casilla({ id: 'notifFalta', etiqueta: 'Faltas', marcada: true })}
${casilla({ id: 'notifClases', etiqueta: 'Asistencia a cada clase' })}
</div></fieldset>`;

const silencio = html`
<fieldset class="group mt-5"><legend class="text-lg font-bold">Horario de silencio</legend>
${casilla({ id: 'silencioActivo', etiqueta: 'No avisar a ciertas horas' })}
<div class="mt-2 hidden grid-cols-2 gap-4 group-has-[#silencioActivo:checked]:grid">
${campo({ id: 'horaSilencioInicio', etiqueta: 'Desde', atributos: html`type="time" value="22:00" data-falta="Escribe desde qué hora."` })}
${campo({ id: 'horaSilencioFin', etiqueta: 'Hasta', atributos: html`type="time" value="07:00" data-falta="Escribe hasta qué hora."` })}
</div></fieldset>`;

const cuenta = html`
<section class="tesmor-card p-5 lg:col-start-2">
<h2 class="text-lg">Tu cuenta</h2>
<p class="mt-1 text-sm text-ink-2">¿Falta alguno de tus hijos? <a href="/tutor/agregar-hijo.html" class="tesmor-link">Agrégalo con su CURP</a></p>
<p class="mt-4 text-sm text-ink-2">Pide al plantel que dé de baja tu cuenta de tutor.</p>
<button type="button" id="btn-baja-tutor" class="tesmor-btn mt-3 text-bad-ink!">Solicitar baja</button>
</section>`;

export default paginaTutor({
  path: '/tutor/preferences.html',
  title: 'Tesmor - Preferencias',
  scripts: ['/js/tutor/preferences.js'],
  contenido: html`
${encabezado({ titulo: 'Preferencias', texto: 'Qué te avisa el plantel, y cuándo.' })}
<div class="grid grid-cols-1 items-start gap-4 lg:grid-cols-[minmax(0,1fr)_360px] lg:grid-rows-[auto_1fr]">
${esteDispositivo}
<form id="preferencias" class="tesmor-card p-5 lg:row-span-2 lg:row-start-1"><div id="sin-ajustes" class="*:mb-4"></div>${queAvisar}${silencio}
<div class="mt-5 flex justify-end"><button id="save-btn" class="tesmor-btn is-primary">Guardar preferencias</button></div>
</form>
${cuenta}
</div>`,
});
