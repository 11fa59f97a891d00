/*
 * Holds fixed notice texts as plain data, grouped under the keys PROFESOR, TUTOR and ALUMNO.
 * Nothing here runs beyond building one object when the module loads, and every importer shares
 * it, so a change made to an entry in place shows up for all of them. The index is typed as any
 * string, so the compiler accepts a misspelt group, which yields undefined.
 */
import type { Prioridad } from '../../modelo/avisos';

interface Plantilla {
  /**
   * Unique across all three groups, not just within its own; the type can't enforce this, so check
   * the other lists before adding one.
   */
  id: string;
  /**
   * Free text: unlike the priority, a misspelling here compiles.
   */
  categoria: string;
  titulo: string;
  /** Without one it is an ordinary notice. */
  prioridad?: Prioridad;
  /**
   * Complete wording with no placeholders. Days are relative, such as "este viernes" or "mañana",
   * so they hold only as counted from the day of reading.
   */
  mensaje: string;
}

/** Ready-made notices, by whom they are for. */
export const PLANTILLAS: Record<string, Plantilla[]> = {
  PROFESOR: [
    {
      id: 'junta-academia',
      categoria: 'Academia',
      titulo: 'Convocatoria a reunión de academias',
      prioridad: 'medium',
      mensaje: 'Se les convoca a la reunión de academias este viernes a las 13:00 en la sala de usos múltiples.',
    },
    {
      id: 'captura-calificaciones',
      categoria: 'Calificaciones',
      titulo: 'Cierre de captura de calificaciones',
      prioridad: 'high',
      mensaje: 'La captura de calificaciones del parcial cierra este viernes. Después no podrá modificarse.',
    },
    {
      id: 'guardia-receso',
      categoria: 'Operación',
      titulo: 'Rol de guardias en el receso',
      mensaje: 'El rol de guardias de la próxima semana está publicado en la sala de maestros.',
    },
  ],
  TUTOR: [
    {
      id: 'junta-tutores',
      categoria: 'Reunión',
      titulo: 'Reunión de madres, padres y tutores',
      prioridad: 'medium',
      mensaje: 'Les esperamos en la reunión del parcial. Se entregarán avances y se resolverán dudas.',
    },
    {
      id: 'suspension',
      categoria: 'Calendario',
      titulo: 'Suspensión de labores',
      prioridad: 'high',
      mensaje: 'Les informamos que mañana no habrá clases. Las actividades se reanudan al siguiente día hábil.',
    },
    {
      id: 'emergencia',
      categoria: 'Seguridad',
      titulo: 'Salida anticipada por contingencia',
      prioridad: 'critical',
      mensaje: 'Por seguridad, hoy los alumnos saldrán antes. Por favor acudan por ellos al plantel.',
    },
  ],
  ALUMNO: [
    {
      id: 'evaluaciones',
      categoria: 'Evaluación',
      titulo: 'Semana de evaluaciones',
      prioridad: 'medium',
      mensaje: 'La próxima semana es de evaluaciones. Revisa tu horario y preséntate con tu credencial.',
    },
    {
      id: 'credencial',
      categoria: 'Acceso',
      titulo: 'Trae tu credencial',
      mensaje: 'Recuerda mostrar tu credencial o tu código al entrar y al salir del plantel.',
    },
  ],
};
