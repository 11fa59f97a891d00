// The student's attendance in the classes of this period.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto, unoDe } from '../../../runtime/registro';

/** Figures that the school doesn't give are missing: unknown isn't zero. */
export interface ResumenAsistencia {
  asistencias?: number;
  retardos?: number;
  faltas?: number;
  justificadas?: number;
  /** Percent. */
  porcentaje?: number;
  /** Absences that are left before a subject is lost. */
  margen?: number;
}

/** Start of the key under which the device keeps a copy. */
export const COPIA_DEL_RESUMEN = 'tesmor_alumno_asistencia_';

const leerResumen = (crudo: Registro): ResumenAsistencia => ({
  asistencias: numero(crudo, 'Asistencias', 'Asistencias_Ciclo'),
  retardos: numero(crudo, 'Retardos', 'Retardos_Ciclo'),
  faltas: numero(crudo, 'Faltas', 'Faltas_Ciclo'),
  justificadas: numero(crudo, 'Justificadas'),
  porcentaje: numero(crudo, 'PorcentajeAsistencia'),
  margen: numero(crudo, 'MargenFaltas'),
});

export const pedirResumen = (): Promise<ResumenAsistencia> =>
  pedir('/api/alumno/dashboard/resumen-asistencia', {
    leer: ({ resumen, data }) => unoDe(resumen ?? data, leerResumen),
  });

export interface MateriaAsistida {
  materia: string;
  porcentaje?: number;
  clases?: number;
  asistencias?: number;
  faltas?: number;
  retardos?: number;
}

const leerMateria = (cruda: Registro): MateriaAsistida => ({
  materia: texto(cruda, 'Materia'),
  porcentaje: numero(cruda, 'PorcentajeMateria'),
  clases: numero(cruda, 'TotalClasesRegistradas'),
  asistencias: numero(cruda, 'TotalAsistencias'),
  faltas: numero(cruda, 'TotalFaltas'),
  retardos: numero(cruda, 'TotalRetardos'),
});

const SIN_DETALLE = 'No se pudo cargar el detalle de materias.';

export const pedirMaterias = (): Promise<MateriaAsistida[]> =>
  pedir('/api/alumno/dashboard/asistencia-detallada', {
    leer: ({ detalle, data }) => listaDe(detalle ?? data, leerMateria),
    siSeNiega: SIN_DETALLE,
    siNadieContesta: SIN_DETALLE,
  });
