import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, desplegable, masFiltros } from '../../pages/filtros';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { segmentos } from '../../pages/segmentos';
import { cifrasDelDia } from '../comun/cifras-del-dia';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaGiratoria } from '../comun/tarjeta-giratoria';

const cabeza = encabezado({
  sobre: 'Control perimetral',
  titulo: 'Asistencia al plantel',
  texto: 'Ingreso y permanencia institucional',
  insignia: { texto: 'Entrada y salida' },
  volver: AL_PANEL,
  acciones: [
    { id: 'refrescar', icono: 'refresh', texto: 'Actualizar', ayuda: 'Actualizar datos' },
    {
      href: '/admin/gestionar-asistencia.html',
      icono: 'fact_check',
      texto: 'Gestionar asistencia',
      principal: true,
    },
  ],
});

const filtros = html`
<section class="tesmor-card mb-4" aria-labelledby="filtros-titulo">
<header class="-mb-2 flex narrow:sr-only flex-wrap items-center justify-between gap-2 px-4 pt-3"><h2 id="filtros-titulo" class="text-base">Filtros</h2><span class="text-xs text-ink-2">Torniquetes y QR</span></header>
${barraDeFiltros('filtros', [
  desplegable({ nombre: 'grado', todos: 'Todos los grados', catalogo: 'grados' }),
  masFiltros([
    desplegable({ nombre: 'grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
    desplegable({ nombre: 'turno', todos: 'Todos los turnos', catalogo: 'turnos' }),
  ]),
])}
</section>`;

const cifras = cifrasDelDia(
  {
    titulo: 'Ingreso al plantel',
    jornada: 'Jornada escolar',
    idMedidor: 'medidor-ingreso',
    idPorcentaje: 'porcentaje-ingreso',
    estado: 'ha entrado',
    texto: html`<p>Alumnos que ya entraron, de todos los que tienen clases hoy</p>
<p><b>Presentes <span id="presentes" class="num">—</span></b> · Sincronizado</p>`,
    pie: html`Acceso: <b>Torniquete y QR</b>`,
  },
  [
    tarjetaGiratoria(
      {
        titulo: 'Puntuales',
        idCifra: 'puntuales',
        texto: 'Dentro de horario',
        pie: 'Puntualidad',
        pista: 'Detalle',
      },
      {
        titulo: 'Puntualidad',
        renglones: [
          ['Torniquetes y QR', 'Verificado'],
          ['Margen', 'En tiempo'],
        ],
        pie: 'Óptimo',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Retardos',
        idCifra: 'retardos',
        texto: 'Con retardo registrado',
        pie: 'Tolerancia: la de su horario',
        pista: 'Detalle',
      },
      {
        titulo: 'Tolerancia',
        renglones: [
          ['Tolerancia máxima', 'La de cada horario'],
          ['Prefectura', 'Activo'],
        ],
        pie: 'Activo',
      },
    ),
    tarjetaGiratoria(
      {
        titulo: 'Inasistencias',
        idCifra: 'inasistencias',
        texto: 'Ausentes hoy',
        pie: 'Alerta temprana',
        pista: 'Toca para acciones',
      },
      {
        titulo: 'Gestión de inasistencias',
        enlaces: [
          ['Ver quiénes faltaron', '/admin/gestionar-asistencia.html?estado=faltas', 'ver-inasistencias'],
          ['Revisar justificaciones', '/admin/justificaciones.html'],
          ['Reportes y estadísticas', '/admin/reportes-estadisticas.html'],
        ],
        pie: 'Acción directa',
      },
    ),
  ],
);

const graficas = html`
<div class="mb-4 grid gap-4 md:grid-cols-2 xl:grid-cols-3">
${tarjetaDeGrafica({ id: 'ingreso-general', titulo: 'Ingreso general', etiqueta: 'General', mientras: 'Calculando ingreso...' })}
${tarjetaDeGrafica({ id: 'por-turno', titulo: 'Por turno', etiqueta: 'Segmentado', mientras: 'Consultando turnos...' })}
${tarjetaDeGrafica({
  id: 'tendencia',
  titulo: 'Tendencia semanal',
  texto: 'Comportamiento diario de asistencias vs. faltas registradas',
  etiqueta: 'Histórico',
  mientras: 'Generando tendencia...',
})}
</div>`;

const grupos = tarjetaDeGrafica({
  id: 'por-grupo',
  titulo: 'Por grupo',
  texto: 'Comparativa de alumnos presentes y ausentes agrupados por aula',
  etiqueta: 'Por salón',
  mientras: 'Cargando asistencia (Semana)...',
  alto: 320,
  controles: html`<div class="flex flex-wrap gap-2">${segmentos({
    id: 'periodo',
    leyenda: 'Periodo',
    opciones: [
      ['Semana', 'Semana'],
      ['Mes', 'Mes'],
    ],
  })}${segmentos({
    id: 'tipo',
    leyenda: 'Tipo de gráfica',
    opciones: [
      ['bar', 'Barras'],
      ['line', 'Líneas'],
    ],
  })}</div>`,
});

export const tablero = html`
${cabeza}
${filtros}
<p id="de-quienes" class="mb-4 hidden print:block"></p>
${cifras}
${graficas}
${grupos}`;
