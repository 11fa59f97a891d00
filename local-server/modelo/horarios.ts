import type { Clase, Dia, DiaSemana, Hora, Momento } from './tipos';

export interface Grado {
  Id_Grado: string;
  NomGrado: string;
  Nivel_Educativo: string | null;
  Tipo_Periodo: string | null;
  Numero_Orden: number | null;
  Duracion_Meses: number | null;
  Es_Ultimo_Nivel: boolean;
  Activo: boolean;
  Permite_Reinscripcion: boolean;
}

export interface Grupo {
  Id_Grupo: string;
  Grupo: string;
}

export interface Turno {
  Id_Turno: string;
  Turno: string;
}

export interface Ciclo {
  Id_Ciclo: string;
  Nombre_Ciclo: string;
  Fecha_Inicio: Dia;
  Fecha_Fin: Dia;
  Fecha_Inicio_Inscripciones: Dia | null;
  Fecha_Fin_Inscripciones: Dia | null;
  Descripcion: string;
  /** As planned. */
  Cantidad_Periodos: number;
  Nivel_Educativo: string;
  Es_Activo: boolean;
  Cerrado: boolean;
}

export interface TipoPeriodo {
  Id_Tipo_Periodo: number;
  Nombre: string;
  Codigo: string;
  Cantidad_Por_Ciclo: number;
  Duracion_Meses: number | null;
  Descripcion: string;
  Permite_Promedio_Final: boolean;
  Es_Predeterminado: boolean;
  Estado: 'ACTIVO' | 'INACTIVO';
}

export const ESTADOS_DE_PERIODO = ['PLANIFICADO', 'ACTIVO', 'EN_CAPTURA', 'CERRADO'] as const;

export interface Periodo {
  Id_Periodo: number;
  Id_Ciclo: string;
  Id_Tipo_Periodo: number;
  Numero_Periodo: number;
  Nombre: string;
  Fecha_Inicio: Dia;
  Fecha_Fin: Dia;
  /** The last day on which teachers should hand in grades. */
  Fecha_Limite_Captura: Dia | null;
  /** Its part of the cycle's average, in per cent. */
  Peso_Promedio: number;
  Estado: (typeof ESTADOS_DE_PERIODO)[number];
}

export interface Materia {
  Id_Materia: string;
  Nombre_Materia: string;
  Clave_Materia: string;
  Id_Grado: string;
  Descripcion: string;
}

/** A subject that a teacher gives to a class in a cycle. */
export interface Asignacion extends Clase {
  Id_Asignacion: string;
  Id_Profesor: string;
  Id_Materia: string;
  Periodo_Escolar: string;
  Horas_Semana: number;
  Activo: boolean;
  Observaciones?: string;
  /** When it ended. */
  Termino?: Momento;
  /** The times after it had ended, up to when it was taken up again. */
  Pausas?: { desde: Momento; hasta: Momento }[];
  /** Who gave it before, each up to the day and the hour at which somebody else got it. */
  Anteriores?: { Id_Profesor: string; hasta: Dia; aLas: Hora }[];
  /** The assignment of an earlier cycle from which it was made. */
  Continua?: string;
}

/**
 * What the school has decided of a weekly lesson: where it stands, and whose it is. It holds until something else is decided of the
 * same lesson, and is never changed.
 */
export interface HorarioClase {
  /** The lesson's, wherever it is moved. */
  readonly Id_Horario_Clase: number;
  readonly Id_Asignacion: string;
  readonly Id_Horario: number;
  readonly Dia_Semana: DiaSemana;
  /** The hours in force. */
  Hora_Inicio: Hora;
  Hora_Fin: Hora;
  /** Its own hours, while it is moved for a day. */
  original?: { Hora_Inicio: Hora; Hora_Fin: Hora };
  readonly Aula: string;
  /** Since when it holds: the moment at which it was decided, or the day after. The school's first timetable has none. */
  readonly Desde?: Momento | Dia;
  /** Whether the lesson is off the timetable. */
  readonly Quitada?: boolean;
}

/** The hours of a class at school on a day of the week. They are looked up by class: those of another one are another record. */
export interface HorarioPlantel extends Readonly<Clase> {
  readonly Id_Horario: number;
  readonly Dia_Semana: DiaSemana;
  Hra_Entrada: Hora;
  /** Minutes after the entry time that still count as on time. */
  Tolerancia: number;
  Hra_Limite: Hora;
  Hra_Salida: Hora;
  /** Since when they hold: a day, or the moment at which the class got its first hours on that day of the week. */
  readonly Desde?: Dia | Momento;
  /** The first day on which they no longer did. */
  readonly Hasta?: Dia;
  /** The regular times, while the day is moved. The tolerance moves along. */
  original?: { Hra_Entrada: Hora; Hra_Limite: Hora; Hra_Salida: Hora };
}

/** Kinds of calendar entry: name, colour, and whether attendance rests meanwhile. */
export const TIPOS_DE_EVENTO = {
  FESTIVO: ['Día festivo', '#DC2626', true],
  SUSPENSION: ['Suspensión de labores', '#D97706', true],
  VACACIONES: ['Vacaciones', '#059669', true],
  EXAMEN: ['Evaluación', '#7C3AED', false],
  EVENTO: ['Evento escolar', '#2563EB', false],
} as const satisfies Record<string, readonly [string, string, boolean]>;

export type TipoDeEvento = keyof typeof TIPOS_DE_EVENTO;

/** An entry of the school calendar, for everybody, for one shift or for one grade. */
export interface Evento {
  Id_Evento: number;
  Id_Ciclo: string;
  Titulo: string;
  Tipo_Evento: TipoDeEvento;
  Color: string;
  Fecha_Inicio: Dia;
  /** Its last day, which may be the first. */
  Fecha_Fin: Dia;
  Descripcion: string;
  Afecta_Asistencia: boolean;
  Afecta_Clases: boolean;
  Alcance: 'TODOS' | 'TURNO' | 'GRADO';
  Id_Turno: string | null;
  Id_Grado: string | null;
  /** When it called a day off that had begun: whoever had come by then has been at school. */
  Registrado?: Momento[];
}
