import type { Dia, Momento } from './tipos';

export type NivelRiesgo = 'SIN_RIESGO' | 'BAJO' | 'MEDIO' | 'ALTO' | 'CRITICO';

/** Reasons for which a student may drop out. */
export type Factor = 'plantel' | 'clases' | 'calificaciones' | 'reprobadas' | 'deuda' | 'conducta';

/** Weights of the factors, and limits beyond which the school wants to be alerted. */
export interface AjustesDeRiesgo {
  /** In per cent; together 100. */
  pesos: Record<Factor, number>;
  /** How many days back attendance counts. */
  diasAnalisis: number;
  faltasSeguidas: number;
  /** In pesos. */
  deuda: number;
  diasSinAsistir: number;
}

/** Help of the staff for a student who might drop out. */
export interface Intervencion {
  Id: number;
  Id_Alumnado: number;
  /** The student, or one of his teachers, has asked for it: it is help once somebody has followed it up. */
  esPeticion?: true;
  /** The entry of the behaviour log by which a teacher has asked for it. */
  Id_Bitacora?: number;
  Tipo_Intervencion: string;
  Estado: 'ABIERTA' | 'EN_SEGUIMIENTO' | 'RESUELTA' | 'ABANDONADA' | 'CERRADA_SIN_EXITO';
  Fecha_Registro: Momento;
  Motivo_Intervencion: string;
  Descripcion_Accion: string | null;
  /** The day of the next look at it. */
  proximaFecha: Dia | null;
  seguimientos: { fecha: Momento; descripcion: string; avance: string }[];
  Resultado_Final: string | null;
  observacionesCierre: string | null;
}

/** One run that worked out the risk of every active student. */
export interface Ejecucion {
  inicio: Momento;
  tipo: 'MANUAL' | 'PROGRAMADA';
  segundos: number;
  quien: string;
  procesados: number;
  altos: number;
  criticos: number;
  /** Students whose level is worse than after the run before. */
  escaladas: number;
}
