import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { TODO_HOY } from '../../tienda/ambito';
import { vistaJefeDocentes } from '../../vistas/personal/monitoreo-clases';

const PERMISO = 'personal:jefe_docentes';

/** The figures on which the head of teachers starts the day: those of monitoring. */
export const jefatura: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/profesores/dashboard/stats', PERMISO, () => {
    const profesores = [...tienda.profesores.values()];
    const { clases, resumen } = vistaJefeDocentes(tienda, TODO_HOY);
    return datos({
      activos: profesores.filter(({ Estado_Prof }) => Estado_Prof === 'Activo').length,
      total: profesores.length,
      // The panel expects a roll call of each of these: lessons to come don't count yet.
      clasesHoy: clases.length,
      incidencias: resumen.retrasos + resumen.noImpartidas,
    });
  });
  ruta('GET', '/api/profesores/clases-activas-ahora', PERMISO, () =>
    datos(vistaJefeDocentes(tienda, TODO_HOY).clases.filter(({ Estado_Clase }) => Estado_Clase === 'EN_CURSO')),
  );
};
