import { leerRegistros, registrosDeMuestra } from '../../archivos-recibidos/calificaciones';
import type { Area } from '../../area';
import type { Calificacion } from '../../modelo/calificaciones';
import type { Periodo } from '../../modelo/horarios';
import type { Profesor } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { calificacionAnual, claveCalificacion, contarCalificaciones, publicarNotas } from '../../tienda/calificaciones';
import { escribirDatos } from '../../tienda/escritos';
import type { Tienda } from '../../tienda/tienda';
import { vistaAlumnoCalificado, vistaAsignacion } from '../../vistas/profesor/libretas';
import { exigirMateria, exigirRegla, idDe, imposible, leerCalificado, leerEscrito, leerNotas, textoDe } from '../leer';

const DATOS = { Calificacion_Final: 'calificacionFinal', Observaciones: 'observaciones', criterios: 'criterios' };

function leerPeriodo({ periodos }: Tienda, valor: unknown): Periodo {
  const periodo = periodos.find(({ Id_Periodo }) => Id_Periodo === idDe(valor));
  if (!periodo) throw imposible('El periodo no existe.');
  return periodo;
}

/** Lists a class. No request names its shift: it is the one in which the teacher gives it the subject. */
const alumnosDeLaClase = (
  tienda: Tienda,
  { Id_Profesor }: Profesor,
  { idMateria, idGrado, idGrupo }: Record<string, unknown>,
) =>
  tienda
    .asignacionesDe(Id_Profesor)
    .filter(
      (una) =>
        una.Id_Materia === textoDe(idMateria) &&
        una.Id_Grupo.trim() === textoDe(idGrupo) &&
        (!idGrado || una.Id_Grado === textoDe(idGrado)),
    )
    .flatMap((una) => tienda.alumnosDe(una));

export const calificaciones: Area = ({ ruta, tienda, sesiones }) => {
  ruta('GET', '/api/calificaciones/periodos', ['personal', 'profesor'], () =>
    datos(
      tienda.periodos.map((periodo) => ({ ...periodo, Total_Calificaciones: contarCalificaciones(tienda, periodo) })),
    ),
  );

  ruta('GET', '/api/profesor-dashboard/mis-asignaciones', 'profesor', ({ quien }) => {
    const asignaciones = tienda.asignacionesDe(quien.persona.Id_Profesor).map((una) => vistaAsignacion(tienda, una));
    const materias = new Map(asignaciones.map(({ Id_Materia, NomMat }) => [Id_Materia, { Id_Materia, NomMat }]));
    return datos({ materias: [...materias.values()], asignaciones });
  });

  ruta('GET', '/api/calificaciones/grupo', 'profesor', ({ quien, consulta }) => {
    const periodo = leerPeriodo(tienda, consulta.idPeriodo);
    return datos(
      alumnosDeLaClase(tienda, quien.persona, consulta).map((alumno) =>
        vistaAlumnoCalificado(tienda, alumno, textoDe(consulta.idMateria), periodo),
      ),
    );
  });

  ruta('POST', '/api/calificaciones/captura', 'profesor', ({ quien, cuerpo, peticion }) => {
    const Id_Materia = textoDe(cuerpo.idMateria);
    const { Id_Periodo, Estado, Nombre } = leerPeriodo(tienda, cuerpo.idPeriodo);
    // A capture that was queued before the period closed waits until it is opened again.
    if (Estado === 'CERRADO') throw new Rechazo('CONFLICTO', `El periodo ${Nombre} ya está cerrado.`);
    const nuevas = leerNotas(cuerpo).map((fila) => {
      const { Id_Alumnado } = leerCalificado(tienda, quien, Id_Materia, fila);
      const escrita = Number(fila.calificacionFinal);
      if (!Number.isFinite(escrita) || escrita < 0 || escrita > 100) throw imposible('Una calificación no es válida.');
      const recibida: Calificacion = {
        Id_Alumnado,
        Id_Materia,
        Id_Periodo,
        Calificacion_Final: escrita > 10 ? escrita / 10 : escrita,
        Observaciones: textoDe(fila.observaciones),
        criterios: fila.criterios ?? null,
        consolidada: false,
      };
      const anterior = tienda.calificaciones.get(claveCalificacion(recibida));
      const nota = escribirDatos(
        anterior,
        recibida,
        leerEscrito({ tienda, sesiones }, { cuerpo, peticion }, fila, DATOS),
      );
      const esIgual =
        anterior?.Calificacion_Final === nota.Calificacion_Final && anterior.Observaciones === nota.Observaciones;
      // A teacher sends the whole class again: families hear only of what is new.
      return { ...nota, consolidada: esIgual && anterior.consolidada };
    });
    for (const una of nuevas) tienda.calificaciones.set(claveCalificacion(una), una);
    return exito('Calificaciones guardadas.');
  });

  ruta('POST', '/api/calificaciones/consolidar-periodo', 'profesor', ({ quien, cuerpo }) => {
    const idMateria = textoDe(cuerpo.idMateria);
    exigirMateria(tienda, quien, idMateria);
    const { Id_Periodo } = leerPeriodo(tienda, cuerpo.idPeriodo);
    publicarNotas(tienda, alumnosDeLaClase(tienda, quien.persona, cuerpo), idMateria, Id_Periodo);
    return exito('El periodo fue consolidado.');
  });

  ruta('POST', '/api/calificaciones/cerrar-ciclo', 'profesor', ({ quien, cuerpo }) => {
    const materia = tienda.materias.get(textoDe(cuerpo.idMateria));
    if (!materia) throw imposible('La materia no existe.');
    const calificaciones = alumnosDeLaClase(tienda, quien.persona, cuerpo).flatMap((alumno) => {
      const Calificacion_Anual = calificacionAnual(tienda, alumno, materia, textoDe(cuerpo.idCiclo));
      return Calificacion_Anual === null ? [] : { Id_Alumnado: alumno.Id_Alumnado, Calificacion_Anual };
    });
    exigirRegla(calificaciones.length, 'El grupo no tiene periodos publicados en este ciclo.');
    return datos({ resumen: { procesados: calificaciones.length }, calificaciones });
  });

  ruta('POST', '/api/calificaciones/import/extraer-documento', 'profesor', ({ quien, cuerpo }) => {
    const documento = Buffer.from(textoDe(cuerpo.base64), 'base64');
    const [clase] = tienda.asignacionesDe(quien.persona.Id_Profesor);
    const registros = /\.pdf$/i.test(textoDe(cuerpo.nombreArchivo))
      ? registrosDeMuestra(clase ? tienda.alumnosDe(clase) : [])
      : leerRegistros(documento);
    return { success: true, registros };
  });
};
