import { encabezado } from '../../pages/encabezado';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { panelEvento } from './agenda/marcado';
import { LEYENDA } from './tipos';

const DIAS = [
  ['Lun', 'Lunes'],
  ['Mar', 'Martes'],
  ['Mié', 'Miércoles'],
  ['Jue', 'Jueves'],
  ['Vie', 'Viernes'],
  ['Sáb', 'Sábado'],
  ['Dom', 'Domingo'],
];

const panel = (titulo: string, contenido: Markup) => html`
<section class="tesmor-card p-4"><h2 class="text-lg font-bold">${titulo}</h2>${contenido}</section>`;

const lugar = (id: string) => html`<div id="${id}" class="min-h-10"></div>`;

const leyenda = html`
<div class="leyenda"><h3>Leyenda</h3>
<ul>${LEYENDA.map(([clase, texto]) => html`<li><span class="tesmor-dot ${clase}"></span>${texto}</li>`)}</ul></div>`;

const mes = html`
<section class="tesmor-card is-list" aria-labelledby="titulo-mes">
<div class="controles">
<button type="button" id="btn-mes-anterior" class="tesmor-btn is-icon" aria-label="Mes anterior" title="Mes anterior">${icono('chevron_left')}</button>
<button type="button" id="btn-mes-siguiente" class="tesmor-btn is-icon" aria-label="Mes siguiente" title="Mes siguiente">${icono('chevron_right')}</button>
<h2 id="titulo-mes" aria-live="polite"></h2>
<button type="button" id="btn-hoy" class="tesmor-btn">Hoy</button>
<button type="button" id="btn-agregar-evento" class="tesmor-btn is-primary">${icono('add')}Agregar evento</button>
</div>
<table class="mes">
<thead><tr>${DIAS.map(([corto, largo]) => html`<th scope="col" abbr="${largo}">${corto}</th>`)}</tr></thead>
<tbody id="dias-del-mes"></tbody>
</table>
${leyenda}
</section>`;

const panelDia = panelLateral({
  id: 'modal-dia',
  titulo: 'Día',
  atiendeLaPantalla: true,
  contenido: html`<div id="contenido-dia"></div>`,
});

export default paginaProfesor({
  path: '/profesor/calendario.html',
  title: 'Tesmor - Calendario escolar',
  scripts: ['/js/profesor/calendario.js'],
  styles: ['/css/profesor/calendario.css'],
  contenido: html`
${encabezado({
  titulo: 'Calendario escolar docente',
  insignia: { texto: 'Agenda activa' },
  texto: 'Consulta días hábiles, periodos vacacionales, sesiones de evaluación y eventos oficiales del ciclo.',
  volver: AL_INICIO,
})}
<div class="calendario">
<div class="columna"><div id="aviso-datos" class="empty:hidden"></div>${mes}</div>
<div class="columna">
${panel('Mis clases hoy', html`<p id="hoy-inhabil" class="text-sm text-ink-2 empty:hidden"></p>${lugar('clases-hoy')}`)}
${panel('Próximos eventos', lugar('proximos-eventos'))}
</div>
</div>
${panelEvento}
${panelDia}`,
});
