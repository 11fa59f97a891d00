import { encabezado } from '../../pages/encabezado';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { segmentos } from '../../pages/segmentos';
import { accionesRapidas } from '../comun/acciones-rapidas';
import { cifrasDelDia } from '../comun/cifras-del-dia';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaGiratoria } from '../comun/tarjeta-giratoria';

const cabeza = encabezado({
  sobre: 'Supervisión académica · Control de aula',
  titulo: 'Asistencia a clases',
  texto: 'Pase de lista e incidencias en aula',
  volver: AL_PANEL,
  acciones: [{ id: 'btn-resumen-ia', icono: 'wand_stars', texto: 'Diagnóstico con IA' }],
});

const actualizacion = html`
<div class="-mt-2 mb-2 flex flex-wrap items-center justify-end gap-2">
<div id="aviso-conexion" class="min-w-0 flex-1 basis-60"></div>
<button type="button" id="refrescar" class="tesmor-btn is-quiet" title="Refrescar datos ahora">${icono('refresh')}<span id="last-update">Actualizando...</span></button>
</div>`;

const cifras = cifrasDelDia(
  {
    titulo: 'Cumplimiento',
    jornada: 'Jornada lectiva',
    idMedidor: 'cumplimiento',
    idPorcentaje: 'porcentaje-asistencia-global',
    texto: html`<p>Promedio global de asistencia en las materias y salones activos</p>
<p><b>Estado pase</b> Docentes en sesión · Sincronizado aula por aula</p>`,
    pie: html`Horario: <b>Bloque actual</b>`,
  },
  [
    tarjetaGiratoria(
      {
        titulo: 'Clases activas',
        idCifra: 'total-clases-activas',
        texto: 'Salones con sesión abierta',
        pie: 'Frecuencia lectiva',
        pista: 'Monitoreo',
      },
      {
        titulo: 'Monitoreo',
        enlaces: [['Proyectar QR en aula', '/admin/pantalla-qr.html']],
        renglones: [['Docentes en sesión', 'Sincronizado']],
        pie: 'En tiempo',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Presentes',
        idCifra: 'total-estudiantes-presentes',
        texto: 'Con pase de lista positivo',
        pie: 'Quórum actual',
        pista: 'Detalle',
      },
      {
        titulo: 'Asistencia',
        renglones: [
          ['Pase de lista', 'Digital QR'],
          ['Verificación', 'Directa'],
        ],
        pie: 'Verificado',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Incidencias',
        idCifra: 'total-incidencias',
        texto: 'Requieren seguimiento',
        pie: 'Alerta docente',
        pista: 'Alertas',
      },
      {
        titulo: 'Alertas',
        enlaces: [['Revisar justificaciones', '/admin/justificaciones.html']],
        renglones: [['Seguimiento en aula', 'Revisar']],
        pie: 'Atención inmediata',
      },
    ),
  ],
);

const salidas = html`
<section id="panel-salidas-temporales" class="tesmor-card mb-4 hidden p-4" aria-labelledby="salidas-titulo">
<header class="mb-3 flex flex-wrap items-center gap-2"><h2 id="salidas-titulo" class="text-lg">Salidas temporales</h2><span id="badge-total-en-banio" class="tesmor-badge is-warn">0</span><span class="ml-auto text-xs text-ink-2">Sincronizado vía SSE</span></header>
<div id="lista-salidas-temporales"></div>
</section>`;

const clases = html`
<section class="tesmor-card is-list mb-4 p-4" aria-labelledby="clases-titulo">
<header class="mb-3 flex flex-wrap items-center justify-between gap-2"><h2 id="clases-titulo" class="text-lg">Clases en curso</h2><span id="badge-total-clases-header" class="text-sm text-ink-2"></span></header>
<div id="clases-grid" class="tesmor-long"></div>
</section>`;

const incidencias = html`
<div class="mb-4 grid items-start gap-4 xl:grid-cols-[minmax(0,2fr)_minmax(0,1fr)]">
<section class="tesmor-card is-list overflow-clip" aria-labelledby="incidencias-titulo">
<header class="flex flex-wrap items-center justify-between gap-2 border-b border-line p-4"><h2 id="incidencias-titulo" class="text-lg">Control de incidencias diarias</h2><span class="tesmor-badge">Bitácora</span></header>
<div id="incidencias-list"></div>
</section>
${tarjetaDeGrafica({ id: 'tipos-incidencias', titulo: 'Tipos de incidencias hoy', etiqueta: 'Clasificación', mientras: 'Actualizando incidencias...', alto: 210 })}
</div>`;

const estadisticas = tarjetaDeGrafica({
  id: 'estadisticas',
  titulo: 'Estadísticas de asistencia a clases',
  etiqueta: 'Tendencia',
  mientras: 'Cargando estadísticas - Última semana...',
  alto: 380,
  controles: segmentos({
    id: 'periodo',
    leyenda: 'Periodo',
    opciones: [
      ['semana', 'Última semana', 'btn-periodo-semana'],
      ['mes', 'Último mes', 'btn-periodo-mes'],
    ],
  }),
});

const acciones = html`
<section class="tesmor-card mt-4 p-4" aria-labelledby="acciones-titulo">
<header class="mb-3 flex flex-wrap items-center justify-between gap-2"><h2 id="acciones-titulo" class="text-lg">Acciones rápidas de control</h2><span class="tesmor-badge">Herramientas</span></header>
${accionesRapidas([
  {
    atributos: html`id="btn-cerrar-clases-finalizadas"`,
    icono: 'lock',
    texto: 'Cerrar finalizadas',
    detalle: 'Concluir sesiones del bloque',
  },
  {
    atributos: html`id="btn-procesar-pendientes"`,
    icono: 'done_all',
    texto: 'Procesar pendientes',
    detalle: 'Actualizar registros en cola',
  },
  {
    atributos: html`id="btn-generar-reporte"`,
    icono: 'description',
    texto: 'Generar reporte',
    detalle: 'Exportar vista del día',
  },
  {
    atributos: html`id="btn-configuracion"`,
    icono: 'settings',
    texto: 'Configuración',
    detalle: 'Tolerancias y tiempos',
  },
])}
</section>`;

export const mesa = html`
${cabeza}
${actualizacion}
${cifras}
${salidas}
${clases}
${incidencias}
${estadisticas}
${acciones}`;
