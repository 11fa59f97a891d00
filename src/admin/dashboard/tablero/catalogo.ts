import type { Icono } from '../../../estilos/iconos';

/** How wide a card can be: S, M, L and W. */
export const TAMANOS = ['small', 'medium', 'large', 'wide'] as const;
export type Tamano = (typeof TAMANOS)[number];

interface Tarjeta {
  /** Also the permission that the card needs. */
  key: string;
  category: 'ia' | 'academico' | 'asistencia' | 'finanzas' | 'seguridad';
  title: string;
  description: string;
  badge: string;
  icon: Icono;
  /** Until somebody chooses another. */
  size: Tamano;
}

/** Every card that a board can have. */
export const WIDGET_CATALOG = [
  {
    key: 'dash_ai_diagnostico',
    category: 'ia',
    title: 'Diagnóstico ejecutivo del día',
    description:
      'Evaluación heurística integral con el asistente de IA: score de salud institucional y hallazgos prioritarios.',
    badge: 'IA',
    icon: 'wand_stars',
    size: 'wide',
  },
  {
    key: 'dash_ai_anomalias',
    category: 'ia',
    title: 'Radar de anomalías de asistencia',
    description: 'Detección inteligente de variaciones atípicas de asistencia y dispersión por turno y grupo.',
    badge: 'IA radar',
    icon: 'radar',
    size: 'medium',
  },
  {
    key: 'dash_ai_predictivo_ews',
    category: 'ia',
    title: 'Alerta temprana y riesgo EWS',
    description: 'Predicción de deserción y reprobación combinando faltas acumuladas y promedios escolares.',
    badge: 'IA predictivo',
    icon: 'psychology',
    size: 'medium',
  },
  {
    key: 'dash_resoluciones',
    category: 'academico',
    title: 'Centro de resoluciones',
    description: 'Tareas prioritarias y seguimiento to-do: alumnos en riesgo por faltas y adeudos pendientes.',
    badge: 'To-do',
    icon: 'checklist',
    size: 'medium',
  },
  {
    key: 'dash_calendario',
    category: 'asistencia',
    title: 'Calendario escolar',
    description: 'Visualizador de días laborables, suspensiones, eventos escolares y registro activo del mes.',
    badge: 'Plantel',
    icon: 'calendar_month',
    size: 'medium',
  },
  {
    key: 'dash_asistencia_plantel',
    category: 'asistencia',
    title: 'Histórico de asistencia al plantel',
    description: 'Gráficos de entrada y salida general: porcentaje diario, semanal y mensual.',
    badge: 'General',
    icon: 'domain',
    size: 'medium',
  },
  {
    key: 'dash_asistencia_clases',
    category: 'asistencia',
    title: 'Histórico de asistencia a clases',
    description: 'Control de asistencia por materia impartida y pase de lista en aula.',
    badge: 'Aulas',
    icon: 'co_present',
    size: 'medium',
  },
  {
    key: 'dash_tendencia',
    category: 'asistencia',
    title: 'Tendencia de asistencia',
    description: 'Evolución diaria interactiva de los últimos 7 días con selector Plantel / Clases.',
    badge: '7 días',
    icon: 'show_chart',
    size: 'large',
  },
  {
    key: 'dash_grupos_criticos',
    category: 'asistencia',
    title: 'Grupos con menor asistencia',
    description: 'Ranking de grupos y carreras con mayor incidencia de ausentismo para toma de decisiones.',
    badge: 'Ranking',
    icon: 'bar_chart',
    size: 'medium',
  },
  {
    key: 'dash_cobranza',
    category: 'finanzas',
    title: 'KPIs de cobranza general',
    description: 'Total recaudado del mes, adeudos vencidos, índice de cobranza y top de conceptos.',
    badge: 'Finanzas',
    icon: 'payments',
    size: 'wide',
  },
  {
    key: 'dash_cobranza_dia',
    category: 'finanzas',
    title: 'Cobranza del día',
    description: 'Ingresos en tiempo real generados en ventanilla hoy vs mes actual.',
    badge: 'En vivo',
    icon: 'point_of_sale',
    size: 'small',
  },
  {
    key: 'dash_adeudos',
    category: 'finanzas',
    title: 'Tabla de adeudos vencidos',
    description: 'Listado de alumnos con cargos pendientes, desglose de meses y contacto de tutor.',
    badge: 'Detalle',
    icon: 'request_quote',
    size: 'wide',
  },
  {
    key: 'dash_becas',
    category: 'finanzas',
    title: 'Becas y descuentos activos',
    description: 'Padrón de estudiantes beneficiados con exención o beca en el ciclo activo.',
    badge: 'Becas',
    icon: 'workspace_premium',
    size: 'wide',
  },
  {
    key: 'dash_resumen_financiero',
    category: 'finanzas',
    title: 'Resumen financiero del ciclo',
    description: 'Comparativa entre facturación estimada esperada, recaudado real y cartera pendiente.',
    badge: 'Ciclo',
    icon: 'balance',
    size: 'wide',
  },
  {
    key: 'dash_calificaciones',
    category: 'academico',
    title: 'KPIs de calificaciones',
    description: 'Promedio general del período, tasa de reprobación y materias con mayor incidencia.',
    badge: 'Académico',
    icon: 'school',
    size: 'wide',
  },
  {
    key: 'dash_alumnos_riesgo',
    category: 'academico',
    title: 'Alumnos en riesgo por faltas',
    description: 'Monitoreo de estudiantes con acumulado crítico de inasistencias en 7, 15 o 30 días.',
    badge: 'Preventivo',
    icon: 'warning',
    size: 'wide',
  },
  {
    key: 'dash_alertas_criticas',
    category: 'seguridad',
    title: 'Contador de alertas críticas',
    description: 'Alumnos en peligro inminente de reprobación por límite reglamentario de faltas.',
    badge: 'Alerta',
    icon: 'notifications',
    size: 'small',
  },
  {
    key: 'dash_alertas_seguridad',
    category: 'seguridad',
    title: 'Alertas de seguridad del sistema',
    description: 'Registro de accesos no autorizados, bloqueos o eventos clasificados como críticos.',
    badge: 'Seguridad',
    icon: 'shield',
    size: 'wide',
  },
  {
    key: 'dash_seguridad_resumen',
    category: 'seguridad',
    title: 'Resumen de seguridad (24 h)',
    description: 'Estadísticas de logins exitosos, intentos fallidos y usuarios concurrentes.',
    badge: '24 horas',
    icon: 'shield_person',
    size: 'small',
  },
  {
    key: 'dash_auditoria',
    category: 'seguridad',
    title: 'Auditoría reciente',
    description: 'Bitácora de movimientos clave realizados por administradores y docentes.',
    badge: 'Log',
    icon: 'history',
    size: 'medium',
  },
  {
    key: 'dash_salud_datos',
    category: 'seguridad',
    title: 'Salud de datos',
    description: 'Diagnóstico de integridad de la base de datos: registros nulos o huérfanos.',
    badge: 'Integridad',
    icon: 'monitor_heart',
    size: 'small',
  },
] as const satisfies Tarjeta[];

export type EntradaDelCatalogo = (typeof WIDGET_CATALOG)[number];
export type ClaveDeTarjeta = EntradaDelCatalogo['key'];

export const getWidgetDefaultSize = (clave: string): Tamano =>
  WIDGET_CATALOG.find(({ key }) => key === clave)?.size ?? 'medium';
