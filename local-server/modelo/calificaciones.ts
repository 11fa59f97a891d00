/** What a student got for one activity. */
export interface Nota {
  Id_Actividad: number;
  Id_Alumnado: number;
  Valor: number | null;
  entregado: boolean;
  retroalimentacion: string;
}

/** A student's grade in a subject for a period. */
export interface Calificacion {
  Id_Alumnado: number;
  Id_Materia: string;
  Id_Periodo: number;
  Calificacion_Final: number;
  Observaciones: string;
  criterios: unknown;
  /** Students and guardians see it from then on. */
  consolidada: boolean;
}
