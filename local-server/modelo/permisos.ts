/*
 * Decides what each staff role may do. Keys are grouped by area of work, `PERMISOS` puts the
 * groups and some single keys together for each role, and the functions below answer from that
 * table. Role '1' has no entry in it: `tienePermiso` and `permisosDe` handle that role before they
 * look anything up.
 */
import type { Rol } from './tipos';

export const ROLES: Record<Rol, string> = {
  '1': 'Administrador general',
  '2': 'Control escolar',
  '3': 'Mando directivo',
  '4': 'Docente',
  '5': 'Apoyo / Prefectura',
  '6': 'Control administrativo',
  '7': 'Jefatura de docentes',
  '8': 'Finanzas y tesorería',
  '9': 'Servicio social',
};

/**
 * Narrows a plain string to `Rol`, so that lookups by role find an entry. `hasOwn` keeps out
 * inherited names: 'toString' is no role, though `in` would find it.
 */
export const esRol = (valor: string): valor is Rol => Object.hasOwn(ROLES, valor);

/**
 * `as const` keeps each key as a literal type, from which `Permiso` is built. Without it `Permiso`
 * would widen to `string`, and a misspelt key would compile.
 */
const INICIO = ['dashboard', 'caja_notificaciones', 'monitoreo', 'dash_calendario'] as const;
const EXPEDIENTES = ['alumnos', 'tutores', 'centro_documentos'] as const;
/**
 * Apart from the general administrator, only role '2' gets the whole group; role '6' gets just
 * `alumnos_editar`.
 */
const ALTAS = ['alumnos_agregar', 'alumnos_editar', 'alumnos_eliminar', 'tutores_agregar'] as const;
const ACADEMICO = [
  'asignaciones',
  'calendario',
  'calificaciones',
  'ciclos_escolares',
  'gestion_academica',
  'horarios_clases',
  'horarios_plantel',
  'dash_calificaciones',
] as const;
const ASISTENCIA = [
  'asistencia_clases',
  'asistencia_plantel',
  'estadisticas_clases',
  'estadisticas_plantel',
  'justificaciones',
  'dash_alertas_criticas',
  'dash_asistencia_clases',
  'dash_asistencia_plantel',
  'dash_grupos_criticos',
  'dash_tendencia',
] as const;
const ACCESOS = ['dispositivos', 'pantalla_qr', 'sistema_qr', 'dash_alertas_seguridad'] as const;
const SEGUIMIENTO = [
  'seguimiento_abc_alumnos',
  'seguimiento_abc_config',
  'seguimiento_abc_dashboard',
  'dash_ai_diagnostico',
  'dash_ai_predictivo_ews',
  'dash_alumnos_riesgo',
  'dash_resoluciones',
] as const;
const CAJA = [
  'cobranza_cargos',
  'cobranza_corte_caja',
  'cobranza_estado_cuenta',
  'cobranza_registro_pago',
  'dash_cobranza_dia',
] as const;
const FINANZAS = [
  'cobranza_cargos_lote',
  'cobranza_conceptos',
  'cobranza_configuracion',
  'cobranza_reportes',
  'finanzas_hub',
  'dash_adeudos',
  'dash_becas',
  'dash_cobranza',
  'dash_resumen_financiero',
] as const;
/**
 * No role below takes this group as a whole. Role '2' gets `dash_salud_datos` from it, and the
 * other keys are left to role '1'.
 */
const SISTEMA = [
  'configuracion',
  'whatsapp_infobip',
  'dash_ai_anomalias',
  'dash_auditoria',
  'dash_salud_datos',
  'dash_seguridad_resumen',
] as const;
const DOCENCIA = [
  'prof_alumnos',
  'prof_bitacora',
  'prof_calendario',
  'prof_calificaciones',
  'prof_dashboard',
  'prof_horario',
  'prof_mensajes',
  'prof_pantalla_qr',
  'prof_pase_lista',
  'prof_perfil',
  'prof_reporte_asistencia',
  'prof_tutorados',
] as const;

/**
 * A key added to a group joins this type by itself. The two at the end stand in no group, so they
 * are named here and role by role.
 */
export type Permiso =
  | (
      | typeof INICIO
      | typeof EXPEDIENTES
      | typeof ALTAS
      | typeof ACADEMICO
      | typeof ASISTENCIA
      | typeof ACCESOS
      | typeof SEGUIMIENTO
      | typeof CAJA
      | typeof FINANZAS
      | typeof SISTEMA
      | typeof DOCENCIA
    )[number]
  | 'jefe_docentes'
  | 'servicio_social';

/** Permissions of each role. The general administrator has them all. */
const PERMISOS: Record<Exclude<Rol, '1'>, readonly Permiso[]> = {
  '2': [...INICIO, ...EXPEDIENTES, ...ALTAS, ...ACADEMICO, ...ASISTENCIA, 'dash_salud_datos'],
  '3': [
    ...INICIO,
    ...EXPEDIENTES,
    ...ACADEMICO,
    ...ASISTENCIA,
    ...SEGUIMIENTO,
    'cobranza_reportes',
    'dash_resumen_financiero',
    'finanzas_hub',
    'jefe_docentes',
    'servicio_social',
  ],
  '4': DOCENCIA,
  '5': [...INICIO, ...ASISTENCIA, ...ACCESOS, 'alumnos', 'seguimiento_abc_alumnos'],
  '6': [...INICIO, ...EXPEDIENTES, ...CAJA, 'alumnos_editar', 'calendario'],
  '7': [
    ...INICIO,
    'asignaciones',
    'asistencia_clases',
    'calendario',
    'dash_asistencia_clases',
    'estadisticas_clases',
    'horarios_clases',
    'jefe_docentes',
  ],
  '8': [...INICIO, ...CAJA, ...FINANZAS, 'alumnos'],
  '9': [...INICIO, 'alumnos', 'centro_documentos', 'servicio_social'],
};

/**
 * The test for '1' has to come first: it also narrows `rol` to the roles that `PERMISOS` has.
 */
export const tienePermiso = (rol: Rol, permiso: Permiso) => rol === '1' || PERMISOS[rol].includes(permiso);

/** What families owe and pay is for who has one of these. */
export const DE_DINERO = ['finanzas_hub', 'cobranza_estado_cuenta'] as const satisfies readonly Permiso[];

/**
 * One of the two keys is enough: role '3' passes by `finanzas_hub`, role '6' by
 * `cobranza_estado_cuenta` from `CAJA`, role '8' by both. Role '2' has neither and gets false.
 */
export const veDinero = (rol: Rol): boolean => DE_DINERO.some((permiso) => tienePermiso(rol, permiso));

/** Gives permissions as pages read them: every granted key, or the one that grants all. */
export const permisosDe = (rol: Rol): Record<string, true> =>
  rol === '1' ? { _allAccess: true } : Object.fromEntries(PERMISOS[rol].map((permiso) => [permiso, true] as const));
