import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { recalcularRiesgo } from '../../comun/datos/riesgo';

/** Has the student's risk worked out anew, once somebody has agreed. */
export const preguntarPorRecalculo = (id: string, alRecalcular: () => unknown) =>
  preguntarYHacer({
    icono: 'question',
    titulo: '¿Recalcular el score de riesgo de este alumno?',
    confirmar: 'Recalcular',
    mientras: ['Calculando...'],
    hacer: () => recalcularRiesgo(id),
    hecho: { titulo: 'Score recalculado exitosamente.' },
    alTerminar: alRecalcular,
  });
