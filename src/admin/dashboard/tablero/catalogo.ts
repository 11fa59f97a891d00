import type { Icono } from '../../../estilos/iconos';

/** Widths of a card: S, M, L and W. */
export const TAMANOS = ['small', 'medium', 'large', 'wide'] as const;
export type Tamano = (typeof TAMANOS)[number];

interface Tarjeta {
  /** Key of the card, which is also the permission that it needs. */
  clave: string;
  categoria: 'ia' | 'academico' | 'asistencia' | 'finanzas' | 'seguridad';
  titulo: string;
  descripcion: string;
  etiqueta: string;
  dibujo: Icono;
  /** Size until somebody chooses another. */
  tamano: Tamano;
}

export const CATALOGO = [
  {
    clave: 'dash_ai_diagnostico',
    categoria: 'ia',
    titulo: 'Diagnóstico ejecutivo del día',
    descripcion:
      'Evaluación heurística integral con el asistente de IA: score de salud institucional y hallazgos prioritarios.',
    etiqueta: 'IA',
    dibujo: 'wand_stars',
    tamano: 'wide',
  },
  {
    clave: 'dash_ai_anomalias',
    categoria: 'ia',
    titulo: 'Radar de anomalías de asistencia',
    descripcion: 'Detección inteligente de variaciones atípicas de asistencia y dispersión por turno y grupo.',
    etiqueta: 'IA radar',
    dibujo: 'radar',
    tamano: 'medium',
  },
  {
    clave: 'dash_ai_predictivo_ews',
    categoria: 'ia',
    titulo: 'Alerta temprana y riesgo EWS',
    descripcion: 'Predicción de deserción y reprobación combinando faltas acumuladas y promedios escolares.',
    etiqueta: 'IA predictivo',
    dibujo: 'psychology',
    tamano: 'medium',
  },
  {
    clave: 'dash_resoluciones',
    categoria: 'academico',
    titulo: 'Centro de resoluciones',
    descripcion: 'Tareas prioritarias y seguimiento to-do: alumnos en riesgo por faltas y adeudos pendientes.',
    etiqueta: 'To-do',
    dibujo: 'checklist',
    tamano: 'medium',
  },
  {
    clave: 'dash_calendario',
    categoria: 'asistencia',
    titulo: 'Calendario escolar',
    descripcion: 'Visualizador de días laborables, suspensiones, eventos escolares y registro activo del mes.',
    etiqueta: 'Plantel',
    dibujo: 'calendar_month',
    tamano: 'medium',
  },
  {
    clave: 'dash_asistencia_plantel',
    categoria: 'asistencia',
    titulo: 'Histórico de asistencia al plantel',
    descripcion: 'Gráficos de entrada y salida general: porcentaje diario, semanal y mensual.',
    etiqueta: 'General',
    dibujo: 'domain',
    tamano: 'medium',
  },
  {
    clave: 'dash_asistencia_clases',
    categoria: 'asistencia',
    titulo: 'Histórico de asistencia a clases',
    descripcion: 'Control de asistencia por materia impartida y pase de lista en aula.',
    etiqueta: 'Aulas',
    dibujo: 'co_present',
    tamano: 'medium',
  },
  {
    clave: 'dash_tendencia',
    categoria: 'asistencia',
    titulo: 'Tendencia de asistencia',
    descripcion: 'Evolución diaria interactiva de los últimos 7 días con selector Plantel / Clases.',
    etiqueta: '7 días',
    dibujo: 'show_chart',
    tamano: 'large',
  },
  {
    clave: 'dash_grupos_criticos',
    categoria: 'asistencia',
    titulo: 'Grupos con menor asistencia',
    descripcion: 'Ranking de grupos y carreras con mayor incidencia de ausentismo para toma de decisiones.',
    etiqueta: 'Ranking',
    dibujo: 'bar_chart',
    tamano: 'medium',
  },
  {
    clave: 'dash_cobranza',
    categoria: 'finanzas',
    titulo: 'KPIs de cobranza general',
    descripcion: 'Total recaudado del mes, adeudos vencidos, índice de cobranza y top de conceptos.',
    etiqueta: 'Finanzas',
    dibujo: 'payments',
    tamano: 'wide',
  },
  {
    clave: 'dash_cobranza_dia',
    categoria: 'finanzas',
    titulo: 'Cobranza del día',
    descripcion: 'Ingresos en tiempo real generados en ventanilla hoy vs mes actual.',
    etiqueta: 'En vivo',
    dibujo: 'point_of_sale',
    tamano: 'small',
  },
  {
    clave: 'dash_adeudos',
    categoria: 'finanzas',
    titulo: 'Tabla de adeudos vencidos',
    descripcion: 'Listado de alumnos con cargos pendientes, desglose de meses y contacto de tutor.',
    etiqueta: 'Detalle',
    dibujo: 'request_quote',
    tamano: 'wide',
  },
  {
    clave: 'dash_becas',
    categoria: 'finanzas',
    titulo: 'Becas y descuentos activos',
    descripcion: 'Padrón de estudiantes beneficiados con exención o beca en el ciclo activo.',
    etiqueta: 'Becas',
    dibujo: 'workspace_premium',
    tamano: 'wide',
  },
  {
    clave: 'dash_resumen_financiero',
    categoria: 'finanzas',
    titulo: 'Resumen financiero del ciclo',
    descripcion: 'Comparativa entre facturación estimada esperada, recaudado real y cartera pendiente.',
    etiqueta: 'Ciclo',
    dibujo: 'balance',
    tamano: 'wide',
  },
  {
    clave: 'dash_calificaciones',
    categoria: 'academico',
    titulo: 'KPIs de calificaciones',
    descripcion: 'Promedio general del período, tasa de reprobación y materias con mayor incidencia.',
    etiqueta: 'Académico',
    dibujo: 'school',
    tamano: 'wide',
  },
  {
    clave: 'dash_alumnos_riesgo',
    categoria: 'academico',
    titulo: 'Alumnos en riesgo por faltas',
    descripcion: 'Monitoreo de estudiantes con acumulado crítico de inasistencias en 7, 15 o 30 días.',
    etiqueta: 'Preventivo',
    dibujo: 'warning',
    tamano: 'wide',
  },
  {
    clave: 'dash_alertas_criticas',
    categoria: 'seguridad',
    titulo: 'Contador de alertas críticas',
    descripcion: 'Alumnos en peligro inminente de reprobación por límite reglamentario de faltas.',
    etiqueta: 'Alerta',
    dibujo: 'notifications',
    tamano: 'small',
  },
  {
    clave: 'dash_alertas_seguridad',
    categoria: 'seguridad',
    titulo: 'Alertas de seguridad del sistema',
    descripcion: 'Registro de accesos no autorizados, bloqueos o eventos clasificados como críticos.',
    etiqueta: 'Seguridad',
    dibujo: 'shield',
    tamano: 'wide',
  },
  {
    clave: 'dash_seguridad_resumen',
    categoria: 'seguridad',
    titulo: 'Resumen de seguridad (24 h)',
    descripcion: 'Estadísticas de logins exitosos, intentos fallidos y usuarios concurrentes.',
    etiqueta: '24 horas',
    dibujo: 'shield_person',
    tamano: 'small',
  },
  {
    clave: 'dash_auditoria',
    categoria: 'seguridad',
    titulo: 'Auditoría reciente',
    descripcion: 'Bitácora de movimientos clave realizados por administradores y docentes.',
    etiqueta: 'Log',
    dibujo: 'history',
    tamano: 'medium',
  },
  {
    clave: 'dash_salud_datos',
    categoria: 'seguridad',
    titulo: 'Salud de datos',
    descripcion: 'Diagnóstico de integridad de la base de datos: registros nulos o huérfanos.',
    etiqueta: 'Integridad',
    dibujo: 'monitor_heart',
    tamano: 'small',
  },
] as const satisfies Tarjeta[];

export type EntradaDelCatalogo = (typeof CATALOGO)[number];
export type ClaveDeTarjeta = EntradaDelCatalogo['clave'];

export const tamanoPropio = (clave: string): Tamano => CATALOGO.find((una) => una.clave === clave)?.tamano ?? 'medium';
