/*
 * Holds the feedback for the push or pull question, tied to the box clasificacionFb, whose name
 * must match the one in the question's markup and in the listener.
 */
import { clasificarEn } from '../comun/clasificar';

export const evaluarClasificacion = clasificarEn('clasificacionFb', {
  bien: {
    encabezado: '¡Exacto!',
    texto:
      'Es un factor pull (presión económica y laboral externa) que impacta directamente la asistencia escolar de los lunes.',
  },
  mal: [
    {
      encabezado: 'Revisa con atención:',
      texto:
        'Los factores push se originan dentro del aula o plantel (clima escolar o métodos de enseñanza); en este caso, la causa raíz es el trabajo dominical en la comunidad.',
    },
  ],
});
