import type { Area } from '../../area';
import { datos, Rechazo } from '../../respuestas';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import { partesDeId } from '../../tienda/asistencia/id-de-clase';
import { vistaReporte, vistaSesion } from '../../vistas/profesor/reporte';
import { exigir, idDe, leerDias, leerHorario } from '../leer';

export const reportesDocente: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/profesor-asistencia/reporte/:idClase', 'profesor', ({ quien, params, consulta }) => {
    const { fecha_inicio: fechaInicio = '', fecha_fin: fechaFin = '' } = consulta;
    exigir(fechaInicio && fechaFin, 'Indica el rango de fechas.');
    exigir(fechaInicio <= fechaFin, 'La fecha de inicio no puede ser posterior a la fecha de fin.');
    const horario = leerHorario(tienda, quien, params.idClase, { quitada: true });
    return datos(vistaReporte(tienda, quien.persona, horario, leerDias(tienda, { fechaInicio, fechaFin })));
  });

  ruta('GET', '/api/profesor-reportes/clase/:idClase', 'profesor', ({ quien, params }) => {
    const { de, fecha } = partesDeId(idDe(params.idClase));
    const horario = tienda.horarioEn(de, fecha);
    if (!horario || !tienda.esSuya(horario, quien.persona.Id_Profesor, fecha) || !leccionDada(tienda, horario, fecha))
      throw new Rechazo('NO_ENCONTRADO', 'No hay ninguna clase tuya con este identificador.');
    return datos(vistaSesion(tienda, horario, fecha));
  });
};
