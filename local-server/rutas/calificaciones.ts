import { exito } from '../respuestas';
import type { Area } from '../servidor';
import { claveCalificacion } from '../tienda/calificaciones';
import { idDe, imposible, leerAlumno, textoDe } from './leer';

const leerFilas = ({ calificaciones }: Record<string, unknown>) => {
  if (!Array.isArray(calificaciones)) throw imposible('No hay calificaciones por guardar.');
  return calificaciones as Record<string, unknown>[];
};

/** Grades as teachers capture them. */
export const calificaciones: Area = ({ ruta, tienda }) => {
  ruta('POST', '/api/calificaciones/actividades/:id/calificar', 'profesor', ({ params, cuerpo }) => {
    const Id_Actividad = idDe(params.id);
    for (const fila of leerFilas(cuerpo)) {
      const { Id_Alumnado } = leerAlumno(tienda, fila.idAlumnado);
      const valor = textoDe(fila.valor);
      tienda.notas.set(`${Id_Actividad}/${Id_Alumnado}`, {
        Id_Actividad,
        Id_Alumnado,
        Valor: valor ? Number(valor) : null,
        entregado: Boolean(fila.entregado ?? valor),
        retroalimentacion: textoDe(fila.retroalimentacion),
      });
    }
    return exito('Calificaciones de la actividad guardadas.');
  });

  ruta('POST', '/api/calificaciones/captura', 'profesor', ({ cuerpo }) => {
    const [Id_Materia, Id_Periodo] = [textoDe(cuerpo.idMateria), idDe(cuerpo.idPeriodo)];
    for (const fila of leerFilas(cuerpo)) {
      const { Id_Alumnado } = leerAlumno(tienda, fila.idAlumnado);
      const escrita = Number(fila.calificacionFinal);
      if (!Number.isFinite(escrita) || escrita < 0 || escrita > 100) throw imposible('Una calificación no es válida.');
      const calificacion = {
        Id_Alumnado,
        Id_Materia,
        Id_Periodo,
        Calificacion_Final: escrita > 10 ? escrita / 10 : escrita,
        Observaciones: textoDe(fila.observaciones),
        criterios: fila.criterios ?? null,
        consolidada: false,
      };
      tienda.calificaciones.set(claveCalificacion(calificacion), calificacion);
    }
    return exito('Calificaciones guardadas.');
  });

  ruta('POST', '/api/calificaciones/consolidar-periodo', 'profesor', ({ cuerpo }) => {
    const [idMateria, idPeriodo, idGrupo] = [
      textoDe(cuerpo.idMateria),
      idDe(cuerpo.idPeriodo),
      textoDe(cuerpo.idGrupo),
    ];
    for (const calificacion of tienda.calificaciones.values()) {
      const grupo = tienda.alumnos.get(calificacion.Id_Alumnado)?.Id_Grupo?.trim();
      if (calificacion.Id_Materia === idMateria && calificacion.Id_Periodo === idPeriodo && grupo === idGrupo)
        calificacion.consolidada = true;
    }
    return exito('El periodo fue consolidado.');
  });
};
