import type { Reporte } from '../../modelo/seguimiento';
import type { Alumno, Profesor } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';

/** A teacher reports something about a student, who hears of it and has to sign it. */
export function reportar(
  tienda: Tienda,
  { Id_Alumnado }: Alumno,
  { Id_Profesor, Nombre_Completo }: Profesor,
  reporte: Pick<Reporte, 'Tipo_Incidencia' | 'Severidad' | 'Descripcion'>,
): void {
  tienda.reportes.unshift({
    Id_Incidencia: tienda.nuevoId(),
    Id_Alumnado,
    Id_Profesor,
    ...reporte,
    Estado: 'pendiente',
    Fecha_Registro: momento(tienda.reloj.ahora()),
  });
  archivarAviso(
    tienda,
    { portal: 'alumno', destinatario: Id_Alumnado },
    {
      Tipo: 'INCIDENCIA_DISCIPLINARIA',
      Titulo: `Nueva incidencia: ${reporte.Tipo_Incidencia}`,
      Mensaje: `${Nombre_Completo}: ${reporte.Descripcion}`,
      Origen_Rol: 'PROFESOR',
      Id_Alumnado,
      Id_Profesor,
    },
  );
}
