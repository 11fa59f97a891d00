import type { Area } from '../../area';
import type { Anotacion } from '../../modelo/seguimiento';
import { exito, Rechazo } from '../../respuestas';
import { reportesDe } from '../../tienda/riesgo/reportes';
import { bajo } from '../../vistas/nombres';
import { idDe } from '../leer';

/** The severities in the words of the student's page. */
const SEVERIDADES: Record<Anotacion['Severidad'], string> = {
  LEVE: 'LEVE',
  MODERADA: 'MEDIA',
  GRAVE: 'ALTA',
  CRITICA: 'CRITICA',
};

/** Reports of teachers about the student, who signs that he has read them. */
export const incidencias: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/alumno/incidencias', 'alumno', ({ quien }) => ({
    success: true,
    incidencias: reportesDe(tienda, quien.persona).map((reporte) => ({
      Id_Incidencia: reporte.Id_Bitacora,
      Tipo_Incidencia: reporte.Categoria,
      Severidad: SEVERIDADES[reporte.Severidad],
      Estado: reporte.firma,
      Descripcion: reporte.Descripcion,
      Profesor: tienda.profesores.get(reporte.Id_Profesor)?.Nombre_Completo,
      ...bajo(reporte.Fecha, 'Fecha_Registro', 'Fecha'),
    })),
  }));

  ruta('POST', '/api/alumno/incidencias/firmar', 'alumno', ({ quien, cuerpo }) => {
    const suyo = reportesDe(tienda, quien.persona).find(
      ({ Id_Bitacora }) => Id_Bitacora === idDe(cuerpo.id_incidencia),
    );
    if (!suyo) throw new Rechazo('NO_ENCONTRADO', 'Este reporte ya no existe.');
    suyo.firma = 'firmado';
    return exito('Tu acuse de enterado quedó en tu expediente.');
  });
};
