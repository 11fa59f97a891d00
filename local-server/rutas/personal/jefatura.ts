import type { Area } from '../../area';
import { datos } from '../../respuestas';
import type { Ambito } from '../../tienda/ambito';
import { vistaJefeDocentes } from '../../vistas/personal/monitoreo-clases';

const PERMISO = 'personal:jefe_docentes';
const HOY: Ambito = { turno: '', clase: '', periodo: undefined, rango: 'hoy' };

/** The figures on which the head of teachers starts the day: those of monitoring. */
export const jefatura: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/profesores/dashboard/stats', PERMISO, () => {
    const profesores = [...tienda.profesores.values()];
    const { clases, resumen } = vistaJefeDocentes(tienda, HOY);
    return datos({
      activos: profesores.filter(({ Estado_Prof }) => Estado_Prof === 'Activo').length,
      total: profesores.length,
      // The panel expects a roll call of each of them: those to come don't count yet.
      clasesHoy: clases.length,
      incidencias: resumen.retrasos + resumen.noImpartidas,
    });
  });
  ruta('GET', '/api/profesores/clases-activas-ahora', PERMISO, () =>
    datos(vistaJefeDocentes(tienda, HOY).clases.filter(({ Estado_Clase }) => Estado_Clase === 'EN_CURSO')),
  );
};
