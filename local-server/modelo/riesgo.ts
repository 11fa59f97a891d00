import type { Dia, Momento } from './tipos';

export type NivelRiesgo = 'SIN_RIESGO' | 'BAJO' | 'MEDIO' | 'ALTO' | 'CRITICO';

/** What makes it likely that a student drops out. */
export type Factor = 'plantel' | 'clases' | 'calificaciones' | 'reprobadas' | 'deuda' | 'conducta';

/** How the school weighs the factors, and from where on it wants to be alerted. */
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

/** What the staff do so that a student stays. */
export interface Intervencion {
  Id: number;
  Id_Alumnado: number;
  Tipo_Intervencion: string;
  Estado: 'ABIERTA' | 'EN_SEGUIMIENTO' | 'RESUELTA' | 'ABANDONADA' | 'CERRADA_SIN_EXITO';
  Fecha_Registro: Momento;
  Motivo_Intervencion: string;
  Descripcion_Accion: string | null;
  /** When somebody means to look at it again. */
  proximaFecha: Dia | null;
  seguimientos: { fecha: Momento; descripcion: string; avance: string }[];
  Resultado_Final: string | null;
  observacionesCierre: string | null;
}

/** The risk of every active student was worked out. */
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
