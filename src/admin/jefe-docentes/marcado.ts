import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, buscador } from '../../pages/filtros';
import { html } from '../../pages/html';
import { segmentos } from '../../pages/segmentos';
import { JEFATURA } from '../comun/buzon-departamento/departamentos';
import { buzonDeDepartamento, insigniaDelBuzon } from '../comun/buzon-departamento/marcado';
import { cifrasDelPanel } from '../comun/cifras-del-panel';

const cabeza = encabezado({
  titulo: 'Jefatura docente',
  sobre: 'Portal institucional / Área académica',
  texto: 'Supervisión en tiempo real de clases, pases de lista, carga horaria e incidencias en aula',
  volver: { href: '/admin/dashboard.html', ayuda: 'Volver al panel administrativo' },
  acciones: [
    { href: '/admin/asignaciones.html', icono: 'assignment_ind', texto: 'Gestionar plantilla' },
    { id: 'btn-emitir-aviso', icono: 'campaign', texto: 'Emitir aviso docente', principal: true },
  ],
});

const vistas = segmentos({
  id: 'vistas-jefatura',
  leyenda: 'Qué se ve',
  opciones: [
    ['radar', 'Radar de clases', 'tab-nav-radar'],
    ['buzon', html`Buzón de alertas académicas ${insigniaDelBuzon(JEFATURA)}`, 'tab-nav-buzon'],
    ['discrepancias', 'Discrepancias en aula', 'tab-nav-discrepancias'],
    ['plantilla', 'Plantilla docente', 'tab-nav-plantilla'],
  ],
});

const cifras = cifrasDelPanel([
  {
    leyenda: 'Plantilla activa',
    id: 'stat-docentes-activos',
    mientras: '--',
    detalle: html`<span id="stat-docentes-detalle">Cargando docentes...</span>`,
  },
  { leyenda: 'Clases en curso ahora', id: 'stat-clases-curso', mientras: '--', detalle: 'Monitoreo en vivo' },
  {
    leyenda: 'Pases de lista hoy',
    id: 'stat-pases-pct',
    mientras: '--%',
    detalle: html`<span id="stat-pases-cuenta">0 / 0</span><span class="tesmor-progress mt-1 block text-ok"><span id="stat-pases-barra" style="width:0"></span></span>`,
  },
  { leyenda: 'Incidencias docentes', id: 'stat-incidencias', mientras: '--', detalle: 'Retardos y omisiones hoy' },
]);

const buzon = html`
<section id="view-buzon-section" class="tesmor-card is-list mb-4 hidden" aria-labelledby="buzon-titulo">
<header class="px-4 pt-4">
<h2 id="buzon-titulo">Buzón institucional de coordinación docente</h2>
<p class="text-sm text-ink-2">Alertas circulares de pases omitidos, discrepancias aula vs plantel e incidencias académicas</p>
</header>
${buzonDeDepartamento(JEFATURA)}
</section>`;

const radar = html`
<section id="view-radar-section" class="tesmor-card mb-4 hidden p-4" aria-labelledby="radar-titulo">
<h2 id="radar-titulo">Radar de pases de lista de la jornada</h2>
<p class="text-sm text-ink-2">Monitoreo continuo de cumplimiento por grupo, materia y horario de sesión</p>
<div class="my-3">${segmentos({
  id: 'filtro-radar',
  leyenda: 'Qué clases se ven',
  opciones: [
    ['todos', 'Todas las sesiones'],
    ['pendientes', 'Sin pase de lista'],
    ['completados', 'Completados'],
  ],
})}</div>
<div id="radar-clases" data-cargando="Sincronizando radar de clases del día..."></div>
</section>`;

const plantilla = html`
<section id="view-plantilla-section" class="tesmor-card is-list hidden" aria-labelledby="plantilla-titulo">
<header class="px-4 pt-4">
<h2 id="plantilla-titulo">Supervisión de profesores y carga académica</h2>
<p class="text-sm text-ink-2">Listado general de docentes con índice de puntualidad y asignaturas</p>
</header>
${barraDeFiltros('filtros-plantilla', [
  buscador({ nombre: 'busqueda', id: 'buscar-docente', ejemplo: 'Buscar profesor o asignatura...' }),
])}
<div id="plantilla-docente" data-cargando="Cargando plantilla docente..."></div>
</section>`;

export const pantalla = html`
${cabeza}
<div class="mb-4">${vistas}</div>
${cifras}
${buzon}
<section id="view-discrepancias-section" class="mb-4" aria-label="Discrepancias en aula"></section>
${radar}
${plantilla}`;
