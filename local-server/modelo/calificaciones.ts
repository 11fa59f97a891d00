import type { Marca } from './asistencia';
import type { Clase, Dia } from './tipos';

/** Work that students are graded for: homework, an exam, a project. */
export interface Actividad extends Clase {
  Id_Actividad: number;
  Nombre: string;
  Descripcion: string | null;
  Instrucciones: string | null;
  Id_Tipo: number | null;
  Id_Criterio: number | null;
  Valor_Maximo: number;
  Fecha_Asignacion: Dia | null;
  Fecha_Entrega: Dia | null;
  Permite_Entrega_Tardia: boolean;
  /** Per cent. */
  Penalizacion_Tardia: number;
  Es_Visible_Alumno: boolean;
  Estado: 'ACTIVA' | 'INACTIVA';
  Id_Periodo: number;
  Id_Materia: string;
  Id_Profesor: string;
}

/** A part of a subject's final grade, with its weight. */
export interface Criterio {
  Id_Criterio: number;
  Id_Materia: string;
  Nombre: string;
  /** Per cent. */
  Porcentaje: number;
  Descripcion: string | null;
  /** Worked out from the roll calls. */
  Es_Asistencia: boolean;
}

export interface TipoActividad {
  Id_Tipo: number;
  Nombre: string;
  Descripcion: string | null;
  Color: string;
}

/** A record that knows when each of its data was written. */
export interface ConCapturas {
  capturas?: Partial<Record<string, Pick<Marca, 'capturada' | 'desfase' | 'equipo'>>>;
}

/** A student's result in one activity. */
export interface Nota extends ConCapturas {
  Id_Actividad: number;
  Id_Alumnado: number;
  Valor: number | null;
  entregado: boolean;
  retroalimentacion: string;
}

/** A student's grade in a subject for a period. */
export interface Calificacion extends ConCapturas {
  Id_Alumnado: number;
  Id_Materia: string;
  Id_Periodo: number;
  Calificacion_Final: number;
  Observaciones: string;
  criterios: unknown;
  /** Students and guardians see the grade. */
  consolidada: boolean;
  /** What they see until then, where the grade is a correction. */
  enBoleta?: Pick<Calificacion, 'Calificacion_Final' | 'Observaciones'> | undefined;
}
