// The student's report card.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../runtime/registro';

export interface Nota {
  materia: string;
  profesor: string;
  periodo: string;
  /** On the scale in which the school gives it. Missing while there is none. */
  calificacion?: number;
  /** "E", "MB", "B", "S" or "NA" */
  nivel: string;
  observaciones: string;
}

function leerNota(cruda: Registro): Nota {
  const calificacion = Number.parseFloat(texto(cruda, 'Calificacion_Final'));
  return {
    materia: texto(cruda, 'Materia'),
    profesor: texto(cruda, 'Profesor'),
    periodo: texto(cruda, 'Periodo'),
    calificacion: Number.isNaN(calificacion) ? undefined : calificacion,
    nivel: texto(cruda, 'Calificacion_Simbolo'),
    observaciones: texto(cruda, 'Observaciones'),
  };
}

export const pedirBoleta = (): Promise<Nota[]> =>
  pedir('/api/alumno/dashboard/calificaciones', {
    leer: ({ calificaciones }) => listaDe(calificaciones, leerNota),
    siNadieContesta: 'Sin conexión. Conéctate a internet para consultar tus calificaciones actualizadas.',
  });
