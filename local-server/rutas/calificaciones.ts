/*
 * Lets teachers see their subjects and groups, capture final grades by period and publish them.
 * The period and subject that a request names decide which grades are shown or written. Captured
 * grades are kept in one map under a key made from the grade itself, and publishing is a separate
 * step, left to `publicarNotas`.
 */
import type { Periodo } from '../modelo/horarios';
import { datos, exito, Rechazo } from '../respuestas';
import type { Area } from '../servidor';
import { claveCalificacion, publicarNotas } from '../tienda/calificaciones';
import type { Tienda } from '../tienda/tienda';
import { vistaAlumnoCalificado, vistaAsignacion } from '../vistas/libretas';
import { idDe, imposible, leerAlumno, leerNotas, textoDe } from './leer';

/**
 * The id is parsed before it is compared, so it matches the stored one whether it comes from a
 * query or a body; an unknown period is refused.
 */
function leerPeriodo({ periodos }: Tienda, valor: unknown): Periodo {
  const periodo = periodos.find(({ Id_Periodo }) => Id_Periodo === idDe(valor));
  if (!periodo) throw imposible('El periodo no existe.');
  return periodo;
}

/** Final grades as teachers capture them. */
export const calificaciones: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/calificaciones/periodos', 'sesion', () =>
    datos(
      tienda.periodos.map((periodo) => ({
        ...periodo,
        Total_Calificaciones: [...tienda.calificaciones.values()].filter(
          ({ Id_Periodo }) => Id_Periodo === periodo.Id_Periodo,
        ).length,
      })),
    ),
  );

  ruta('GET', '/api/profesor-dashboard/mis-asignaciones', 'profesor', ({ quien }) => {
    const asignaciones = tienda.asignacionesDe(quien.persona.Id_Profesor).map((una) => vistaAsignacion(tienda, una));
    // Keyed by subject, so one that the teacher gives to three groups is listed once, while
    // `asignaciones` keeps all three.
    const materias = new Map(asignaciones.map(({ Id_Materia, NomMat }) => [Id_Materia, { Id_Materia, NomMat }]));
    return datos({ materias: [...materias.values()], asignaciones });
  });

  // No request names the shift: it is the one in which the teacher gives the subject to that group.
  ruta('GET', '/api/calificaciones/grupo', 'profesor', ({ quien, consulta: { idGrado, idGrupo, ...consulta } }) => {
    const periodo = leerPeriodo(tienda, consulta.idPeriodo);
    const idMateria = textoDe(consulta.idMateria);
    // The grade is optional: without it, the group's letter matches in any grade that the teacher
    // has, and the students of all those assignments follow one another. Stored group names are
    // trimmed before the comparison.
    return datos(
      tienda
        .asignacionesDe(quien.persona.Id_Profesor)
        .filter(
          (una) =>
            una.Id_Materia === idMateria &&
            una.Id_Grupo.trim() === textoDe(idGrupo) &&
            (!idGrado || una.Id_Grado === textoDe(idGrado)),
        )
        .flatMap((una) => tienda.alumnosDe(una))
        .map((alumno) => vistaAlumnoCalificado(tienda, alumno, idMateria, periodo)),
    );
  });

  ruta('POST', '/api/calificaciones/captura', 'profesor', ({ cuerpo }) => {
    const Id_Materia = textoDe(cuerpo.idMateria);
    const { Id_Periodo, Estado, Nombre } = leerPeriodo(tienda, cuerpo.idPeriodo);
    // A capture that was queued before the end waits for the period to be opened again.
    if (Estado === 'CERRADO') throw new Rechazo('CONFLICTO', `El periodo ${Nombre} ya está cerrado.`);
    for (const fila of leerNotas(cuerpo)) {
      const { Id_Alumnado } = leerAlumno(tienda, fila.idAlumnado);
      const escrita = Number(fila.calificacionFinal);
      // `Number.isFinite` also turns away text that isn't a number, since that becomes NaN.
      if (!Number.isFinite(escrita) || escrita < 0 || escrita > 100) throw imposible('Una calificación no es válida.');
      // Grades are stored on a scale of 10. What is above 10 is taken as out of 100, so 85 becomes
      // 8.5, while 9 and 10 stay as they are.
      const calificacion = {
        Id_Alumnado,
        Id_Materia,
        Id_Periodo,
        Calificacion_Final: escrita > 10 ? escrita / 10 : escrita,
        Observaciones: textoDe(fila.observaciones),
        criterios: fila.criterios ?? null,
        consolidada: false,
      };
      // Writing under the same key replaces the earlier capture, together with its notes and
      // criteria.
      tienda.calificaciones.set(claveCalificacion(calificacion), calificacion);
    }
    return exito('Calificaciones guardadas.');
  });

  ruta('POST', '/api/calificaciones/consolidar-periodo', 'profesor', ({ cuerpo }) => {
    publicarNotas(tienda, {
      idMateria: textoDe(cuerpo.idMateria),
      idPeriodo: idDe(cuerpo.idPeriodo),
      idGrupo: textoDe(cuerpo.idGrupo),
    });
    return exito('El periodo fue consolidado.');
  });
};
