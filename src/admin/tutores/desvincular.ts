import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { desvincularAlumno, type Hijo, type Tutor } from '../comun/datos/tutores';

/** Asks, then ends that a guardian answers for a student. Tells whether it was done. */
export const desvincular = (tutor: Tutor, hijo: Pick<Hijo, 'id' | 'nombre'>) =>
  preguntarYHacer({
    titulo: 'Desvincular alumno?',
    texto: `Se eliminará la vinculación de ${hijo.nombre || 'este alumno'} con ${tutor.completo || 'el tutor'}`,
    confirmar: 'Si, desvincular',
    tono: 'peligro',
    hacer: () => desvincularAlumno(tutor.id, hijo.id),
    siFalla: 'No se pudo desvincular',
    hecho: 'Alumno desvinculado',
  });
