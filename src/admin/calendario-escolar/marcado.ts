import type { Icono } from '../../estilos/iconos';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { segmentos } from '../../pages/segmentos';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaDeLista } from '../comun/tarjeta';
import { editor } from './evento/marcado';

const cabeza = encabezado({
  sobre: 'Cronograma institucional',
  titulo: 'Calendario escolar',
  texto: 'Planificación de días hábiles, descansos obligatorios y programación de actividades',
  volver: AL_PANEL,
  acciones: [{ id: 'nuevo-evento', icono: 'add', texto: 'Nuevo evento', principal: true, espera: true }],
});

const agenda = html`
<section class="mt-4" aria-labelledby="agenda-titulo">
<div class="mb-3 flex flex-wrap items-center justify-between gap-x-4 gap-y-2 narrow:hidden">
<div><p class="text-xs text-ink-2">Sincronización oficial</p><h2 id="agenda-titulo" class="text-lg">Agenda lectiva y días inhábiles</h2>
<p class="text-sm text-ink-2">Sincronización automática de asistencias conforme a días hábiles y suspensiones</p></div>
<p class="flex gap-2"><span class="tesmor-badge is-ok">Vigente</span><span class="tesmor-badge is-info">Calendario sincronizado</span></p>
</div>
<div id="avance" class="min-h-67 lg:min-h-44"></div>
</section>`;

const VISTAS = [
  ['dayGridMonth', 'Mes'],
  ['dayGridWeek', 'Semana'],
  ['listMonth', 'Lista'],
] as const;

const flecha = (id: string, texto: string, dibujo: Icono) =>
  html`<button type="button" id="${id}" class="tesmor-btn is-icon" aria-label="${texto}" title="${texto}">${icono(dibujo)}</button>`;

const eventos = html`
<section class="tesmor-card is-list p-4" aria-labelledby="eventos-titulo">
<h2 id="eventos-titulo" class="text-lg">Calendario de eventos</h2>
<div class="my-3 flex flex-wrap items-center gap-2">
${flecha('mes-anterior', 'Anterior', 'chevron_left')}${flecha('mes-siguiente', 'Siguiente', 'chevron_right')}
<button type="button" id="ir-a-hoy" class="tesmor-btn">Hoy</button>
<h3 id="mes" class="grow px-2 text-lg first-letter:uppercase narrow:order-first narrow:px-0" aria-live="polite"></h3>
${segmentos({ id: 'vista', leyenda: 'Vista', opciones: VISTAS })}
</div>
<div id="aviso-eventos" class="mb-3 empty:hidden"></div>
<div id="calendario" class="min-h-78 lg:min-h-124"></div>
</section>`;

const lugar = (id: string) => html`<div id="${id}" class="px-4 pt-2"></div>`;

export const pantalla = html`
${cabeza}
<div class="grid items-start gap-4 xl:grid-cols-[minmax(0,1fr)_360px]">
${eventos}
<div class="grid gap-4">
${tarjetaDeLista({ titulo: 'Próximos eventos', contenido: lugar('proximos-eventos') })}
${tarjetaDeLista({
  titulo: 'Ciclos escolares',
  botones: html`<a href="/admin/ciclos-escolares.html" class="tesmor-btn">${icono('add')}Nuevo</a>`,
  contenido: lugar('ciclos'),
})}
${tarjetaDeLista({ titulo: 'Tipos de evento', contenido: lugar('tipos-evento') })}
</div>
</div>
${agenda}
${editor}`;
