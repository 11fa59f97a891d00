import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { vistaClases, vistaProfesores } from '../../vistas/clases-del-hijo';
import { vistaFaltas, vistaHijo, vistaPanel } from '../../vistas/tutor';
import { leerHijo } from '../leer';

export const hijos: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/tutor/alumnos', 'tutor', ({ quien: { persona } }) => ({
    success: true,
    alumnos: tienda.hijosDe(persona.Id).map((hijo) => vistaHijo(tienda, hijo)),
  }));
  ruta('GET', '/api/tutor/dashboard', 'tutor', ({ quien, consulta }) =>
    vistaPanel(tienda, leerHijo(tienda, quien, consulta.idAlumnado), quien.persona),
  );
  ruta('GET', '/api/tutor/resumen-asistencia/:id', 'tutor', ({ quien, params }) => ({
    success: true,
    resumen: vistaFaltas(tienda, leerHijo(tienda, quien, params.id)),
  }));
  ruta('GET', '/api/tutor/clases', 'tutor', ({ quien, consulta }) => ({
    success: true,
    ...vistaClases(tienda, leerHijo(tienda, quien, consulta.idAlumnado)),
  }));
  ruta('GET', '/api/tutor/profesores', 'tutor', ({ quien, consulta }) =>
    datos(vistaProfesores(tienda, leerHijo(tienda, quien, consulta.idAlumnado))),
  );
};
