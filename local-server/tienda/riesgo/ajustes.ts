import type { AjustesDeRiesgo } from '../../modelo/riesgo';
import { registrosDeTema } from '../temas';

const DE_LA_ESCUELA: AjustesDeRiesgo = {
  pesos: { plantel: 35, clases: 15, calificaciones: 25, reprobadas: 10, deuda: 10, conducta: 5 },
  diasAnalisis: 30,
  faltasSeguidas: 3,
  deuda: 2500,
  diasSinAsistir: 4,
};

interface Ajustes {
  guardados: AjustesDeRiesgo;
  /** The settings of the last run. */
  vigentes: AjustesDeRiesgo;
}

/** Settings of the school's early warning. What is saved counts from the next run on. */
export const ajustesDe = registrosDeTema(
  'ajustes de riesgo',
  (): Ajustes => ({ guardados: DE_LA_ESCUELA, vigentes: DE_LA_ESCUELA }),
);
