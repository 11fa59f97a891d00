import type { Anotacion } from '../../modelo/seguimiento';
import type { Alumno, Profesor } from '../../modelo/tipos';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { anotarConducta, PRIORIDADES } from './seguimiento';

export const reportesDe = (tienda: Tienda, { Id_Alumnado }: Alumno): Anotacion[] =>
  tienda.bitacora.filter((una) => una.Id_Alumnado === Id_Alumnado && una.firma);

/** Reports something about a student to the school: the office reads it, and the student has to sign it. */
export function reportar(
  tienda: Tienda,
  alumno: Alumno,
  profesor: Profesor,
  { Severidad, ...reporte }: Pick<Anotacion, 'Categoria' | 'Severidad' | 'Descripcion'> & { capturada: number },
): void {
  const { Id_Bitacora } = anotarConducta(tienda, alumno, profesor, {
    Tipo: 'Demerito',
    severidad: Severidad,
    NotificarTutor: false,
    CanalizarOrientacion: false,
    firma: 'pendiente',
    ...reporte,
  });
  archivarAviso(
    tienda,
    { portal: 'alumno', destinatario: alumno.Id_Alumnado },
    {
      Tipo: 'INCIDENCIA_DISCIPLINARIA',
      Titulo: `Nueva incidencia: ${reporte.Categoria}`,
      Mensaje: `${profesor.Nombre_Completo}: ${reporte.Descripcion}`,
      Prioridad: PRIORIDADES[Severidad],
      Origen_Rol: 'PROFESOR',
      Id_Profesor: profesor.Id_Profesor,
      Id_Alumnado: alumno.Id_Alumnado,
      interno: { Id_Bitacora },
    },
  );
}
