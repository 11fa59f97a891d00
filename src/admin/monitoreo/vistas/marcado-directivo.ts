import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { pestanas } from '../../../pages/pestanas';
import { cifrasDeAsistencia } from '../../comun/cifras-del-dia';
import { tarjetaGiratoria } from '../../comun/tarjeta-giratoria';

const salud = html`
<section class="tesmor-card salud" aria-labelledby="salud-titulo">
<header><p class="text-xs text-ink-2">Gobernanza escolar</p><h2 id="salud-titulo" class="text-lg">Índice de salud</h2></header>
<div><div id="salud-barra" class="tesmor-progress mb-2"><span></span></div>
<p class="text-ink-2">Ponderación integral: Docentes (30%), Alumnos (30%), Académico (25%), Retención (15%).</p>
<p id="label-matricula-resumen" class="font-semibold">-- alumnos activos</p></div>
<p class="puntos flex flex-wrap items-center justify-end gap-x-3"><span><strong id="salud-puntos" class="text-3xl">--</strong> / 100 pts</span><span id="salud-estado" class="not-has-[.tesmor-badge]:hidden"></span></p>
</section>`;

const semaforo = html`
<section class="tesmor-card is-list mb-4 p-4" aria-labelledby="semaforo-titulo">
<header class="mb-3"><h2 id="semaforo-titulo" class="text-lg">Radar focos</h2><p class="text-sm text-ink-2">Selecciona un aula para filtrar el panel directivo por grado, grupo y turno.</p></header>
<div id="semaforo-aulas"></div>
<footer class="mt-3 flex flex-wrap items-center justify-between gap-2 text-xs text-ink-2">
<ul class="leyenda"><li class="is-ok">Óptimo (7.5 o más)</li><li class="is-warn">Precaución (6.0 a 7.4)</li><li class="is-bad">Crítico (menos de 6.0)</li></ul>
<button type="button" id="btn-ver-todos-grupos" class="tesmor-btn print:hidden">Todas las aulas</button>
</footer>
</section>`;

const etiqueta = (id: string, texto: string) =>
  html`<p class="pb-1.5"><span id="${id}"><span class="tesmor-badge">${texto}</span></span></p>`;

const tarjetas = cifrasDeAsistencia({
  id: 'cifras-directivo',
  titulo: 'Cifras de la dirección',
  giratorias: [
    tarjetaGiratoria(
      {
        titulo: 'Docentes aula',
        idCifra: 'directivo-cumplimiento',
        cifra: '--%',
        texto: html`<span id="directivo-clases">-- en curso, -- retrasos, -- ausencias</span>`,
        contenido: etiqueta('directivo-cumplimiento-estado', 'Calculando'),
        pie: 'Supervisión docente',
        pista: 'Toca para opciones',
      },
      {
        titulo: 'Gestión clases',
        enlaces: [
          ['Asistencia a clases', '/admin/asistencia-clases.html'],
          ['Horarios de clases', '/admin/horarios-clases.html'],
          ['Plantilla y asignaciones', '/admin/asignaciones.html'],
        ],
        pie: 'Monitoreo docente',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Asistencia alumnos',
        idCifra: 'directivo-asistencia',
        cifra: '--%',
        texto: html`<span id="directivo-presentes">-- asistencias y -- retardos, clase por clase</span>`,
        contenido: etiqueta('directivo-afluencia', 'Afluencia'),
        pie: 'Afluencia en tiempo real',
        pista: 'Toca para desglose',
      },
      {
        titulo: 'Afluencia',
        enlaces: [
          ['Asistencia al plantel', '/admin/asistencia-plantel.html'],
          ['Justificaciones de faltas', '/admin/justificaciones.html'],
          ['Estadísticas de afluencia', '/admin/reportes-estadisticas.html'],
        ],
        pie: 'Quórum verificado',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Aprobación parcial',
        idCifra: 'directivo-aprobacion',
        cifra: '--%',
        texto: html`<span id="directivo-aprobados">-- aprobados / -- reprobados</span>`,
        contenido: etiqueta('directivo-promedio', 'Prom: --'),
        pie: 'Rendimiento institucional',
        pista: 'Toca para métricas',
      },
      {
        titulo: 'Métricas académicas',
        enlaces: [
          ['Calificaciones escolares', '/admin/calificaciones.html'],
          ['Catálogo curricular', '/admin/asignaciones.html'],
          ['Reportes y promedios', '/admin/reportes-estadisticas.html'],
        ],
        pie: 'Control de evaluación',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Riesgo deserción',
        idCifra: 'directivo-riesgo',
        cifra: '--',
        texto: 'Alumnos en riesgo con 2 o más inasistencias en 15 días',
        contenido: etiqueta('directivo-focos', 'Focos prioritarios'),
        pie: 'Alerta temprana EWS',
        pista: 'Toca para protocolo',
      },
      {
        titulo: 'Protocolo retención',
        enlaces: [
          ['Dashboard ABC', '/admin/Seguimiento_ABC/index.html'],
          ['Alumnos en riesgo', '/admin/Seguimiento_ABC/alumnos-riesgo.html'],
          ['Caja de alertas', '/admin/caja-notificaciones.html'],
        ],
        pie: 'Atención prioritaria',
      },
    ),
  ],
});

const clases = html`
<section class="tesmor-card is-list overflow-clip" aria-labelledby="dir-clases-titulo">
<header class="flex flex-wrap items-center justify-between gap-3 p-4"><h2 id="dir-clases-titulo" class="text-lg">Estado clases</h2>
<div class="tesmor-input-icon min-w-0 flex-1 basis-64 md:max-w-md print:hidden">${icono('search')}<input type="search" id="input-busqueda-dir-clases" class="tesmor-input" placeholder="Buscar docente, materia, aula o grupo..." aria-label="Buscar docente, materia, aula o grupo..."></div></header>
<div id="lista-directivo-clases"></div>
</section>`;

const riesgo = html`
<section class="tesmor-card is-list overflow-clip" aria-labelledby="dir-riesgo-titulo">
<header class="flex flex-wrap items-center justify-between gap-3 p-4"><div><h2 id="dir-riesgo-titulo" class="text-lg">Alumnos riesgo</h2><p class="text-sm text-ink-2">Seguimiento preventivo de deserción escolar (EWS).</p></div>
<button type="button" id="btn-notificar-riesgo" class="tesmor-btn print:hidden" disabled>${icono('campaign')}Notificar a tutores de esta lista</button></header>
<div id="lista-directivo-riesgo"></div>
</section>`;

const afluencia = html`
<section aria-labelledby="dir-afluencia-titulo"><h2 id="dir-afluencia-titulo" class="sr-only">Afluencia torniquetes</h2><div id="directivo-torniquetes"></div></section>`;

export const vistaDirectivo = html`
<div id="vista-directivo">
${salud}
${tarjetas}
${semaforo}
${pestanas('Panel directivo', [
  { id: 'dir-tab-docentes', idBoton: 'btn-dir-tab-docentes', texto: 'Supervisión clases', contenido: clases },
  { id: 'dir-tab-riesgo', idBoton: 'btn-dir-tab-riesgo', texto: 'Alumnos riesgo', contenido: riesgo },
  { id: 'dir-tab-afluencia', idBoton: 'btn-dir-tab-afluencia', texto: 'Afluencia torniquetes', contenido: afluencia },
])}
</div>`;
