import type { Area } from '../../area';
import type { Reporte } from '../../modelo/seguimiento';
import { exito, Rechazo } from '../../respuestas';
import { bajo } from '../../vistas/nombres';
import { idDe } from '../leer';

/** In the words of the student's page. */
const SEVERIDADES: Record<Reporte['Severidad'], string> = {
  Baja: 'LEVE',
  Media: 'MEDIA',
  Alta: 'ALTA',
  Crítica: 'CRITICA',
};

/** What teachers have reported about the student, who signs that he has read it. */
export const incidencias: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/alumno/incidencias', 'alumno', ({ quien }) => ({
    success: true,
    incidencias: tienda.reportes
      .filter(({ Id_Alumnado }) => Id_Alumnado === quien.persona.Id_Alumnado)
      .map(({ Id_Incidencia, Tipo_Incidencia, Severidad, Estado, Descripcion, Fecha_Registro, Id_Profesor }) => ({
        Id_Incidencia,
        Tipo_Incidencia,
        Severidad: SEVERIDADES[Severidad],
        Estado,
        Descripcion,
        Profesor: tienda.profesores.get(Id_Profesor)?.Nombre_Completo,
        ...bajo(Fecha_Registro, 'Fecha_Registro', 'Fecha'),
      })),
  }));

  ruta('POST', '/api/alumno/incidencias/firmar', 'alumno', ({ quien, cuerpo }) => {
    const suyo = tienda.reportes.find(
      (uno) => uno.Id_Incidencia === idDe(cuerpo.id_incidencia) && uno.Id_Alumnado === quien.persona.Id_Alumnado,
    );
    if (!suyo) throw new Rechazo('NO_ENCONTRADO', 'Este reporte ya no existe.');
    suyo.Estado = 'firmado';
    return exito('Tu acuse de enterado quedó en tu expediente.');
  });
};
