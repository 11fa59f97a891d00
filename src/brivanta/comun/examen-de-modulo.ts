/** The exam of a module's page. */
export interface ExamenDeModulo {
  /** Draws it; on request with what was answered before anybody was known. */
  inicializar: (preservarRespuestasEnCurso?: boolean) => void;
  /** Grades it, once and for all, if its participant wants that. */
  calificar: () => unknown;
}
