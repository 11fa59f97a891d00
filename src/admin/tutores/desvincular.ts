import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { desvincularAlumno, type Hijo, type Tutor } from '../comun/datos/tutores';

/**
 * Says what still lets somebody see a student who must not: the student's CURP, which is the first password of the
 * family, and an e-mail of his in the account of who stays, where a forgotten password's code goes.
 */
export const siYaNoDebeVer = (nombres: string): string =>
  `¿Ya no debe ver a ${nombres}? Con la CURP aún podría: en Editar, pon una contraseña a cada tutor que quede, y revisa que el correo sea suyo: quien lo lea puede cambiarla. Pide también al alumno que cambie la suya.`;

/** Asks, then ends that a guardian answers for a student. Tells whether it was done. */
export function desvincular(tutor: Tutor, hijo: Pick<Hijo, 'id' | 'nombre'>): Promise<boolean> {
  const alumno = hijo.nombre || 'este alumno';
  return preguntarYHacer({
    titulo: 'Desvincular alumno?',
    texto: `Se eliminará la vinculación de ${alumno} con ${tutor.completo || 'el tutor'}. ${siYaNoDebeVer(alumno)}`,
    confirmar: 'Si, desvincular',
    tono: 'peligro',
    hacer: () => desvincularAlumno(tutor.id, hijo.id),
    siFalla: 'No se pudo desvincular',
    hecho: 'Alumno desvinculado',
  });
}
