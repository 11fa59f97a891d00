import type { Area } from '../../area';
import { vistaHijo } from '../../vistas/tutor';

/** Guardians follow the children who are linked to them. */
export const hijos: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/tutor/alumnos', 'tutor', ({ quien: { persona } }) => ({
    success: true,
    alumnos: tienda.hijosDe(persona.Id).map((hijo) => vistaHijo(tienda, hijo)),
  }));
};
