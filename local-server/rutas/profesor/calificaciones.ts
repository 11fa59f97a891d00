/*
 * Registers the routes through which teachers grade their classes, and through which staff too can
 * list the periods. A request is first turned into a known period and a class of subject, grade
 * and group; the tienda functions then decide which students belong to it. Captured grades go into
 * tienda.calificaciones with a consolidada flag, and a separate route publishes them for one
 * period. The annual grades and the reading of an uploaded document are only answered, with
 * nothing stored by their handlers.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { redondear } from '../../../src/runtime/formato/redondear';
import { leerRegistros, registrosDeMuestra } from '../../archivos-recibidos/calificaciones';
import type { Area } from '../../area';
import type { Calificacion } from '../../modelo/calificaciones';
import type { Asignacion, Periodo } from '../../modelo/horarios';
import { claveDeClase, type Profesor } from '../../modelo/tipos';
import { dia } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import {
  alumnosPorCalificar,
  calificacionAnual,
  calificadosDe,
  cargasCalificadas,
  claveCalificacion,
  contarCalificaciones,
  enBoletaDe,
  entregadas,
  publicarNotas,
} from '../../tienda/calificaciones';
import { escribirDatos } from '../../tienda/escritos';
import { mitadDe } from '../../tienda/periodos';
import type { Tienda } from '../../tienda/tienda';
import { vistaAlumnoCalificado, vistaAsignacion } from '../../vistas/profesor/libretas';
import {
  exigirMateria,
  exigirRegla,
  idDe,
  imposible,
  leerCalificado,
  leerCaptura,
  leerEscrito,
  leerNotas,
  textoDe,
} from '../leer';

/**
 * Keys are the fields of a stored grade, values the names under which a row of the request carries
 * them; leerEscrito gets this map for each row of a capture.
 */
const DATOS = { Calificacion_Final: 'calificacionFinal', Observaciones: 'observaciones', criterios: 'criterios' };

/**
 * Throws when no period has the id, so callers can use the result without a check of their own.
 */
function leerPeriodo({ periodos }: Tienda, valor: unknown): Periodo {
  const periodo = periodos.find(({ Id_Periodo }) => Id_Periodo === idDe(valor));
  if (!periodo) throw imposible('El periodo no existe.');
  return periodo;
}

/**
 * Serves query strings and request bodies alike, since both carry the class under the same three
 * names.
 */
const leerClase = ({ idMateria, idGrado, idGrupo }: Record<string, unknown>) => ({
  idMateria: textoDe(idMateria),
  idGrado: textoDe(idGrado),
  idGrupo: textoDe(idGrupo),
});

/**
 * Lists the classes that a teacher grades: those of the period that is on first, then others that he has or had, also
 * those that have gone up, and those of periods that are over and not closed yet.
 */
function clasesPorCalificar(tienda: Tienda, { Id_Profesor }: Profesor): Asignacion[] {
  const actual = tienda.periodoActivo();
  const actuales = actual ? cargasCalificadas(tienda, Id_Profesor, actual) : [];
  // The comparison is strict: a period whose last day is today does not count as over yet.
  const pendientes = tienda.periodos.filter(
    ({ Estado, Fecha_Fin }) => Estado !== 'CERRADO' && Fecha_Fin < tienda.reloj.hoy(),
  );
  // The order is a ranking, because only the first entry of each group is kept below. Assignments
  // of the current cycle that have not ended in this half of it come before the other current
  // ones. The repeats this causes are harmless for the same reason. Without an active period the
  // first two lists are empty.
  const todas = [
    ...actuales.filter((una) => una.Periodo_Escolar === actual?.Id_Ciclo && !tienda.haTerminado(una, mitadDe(actual))),
    ...actuales,
    ...tienda.asignacionesDe(Id_Profesor),
    ...entregadas(tienda, Id_Profesor),
    ...pendientes.flatMap((periodo) => cargasCalificadas(tienda, Id_Profesor, periodo)),
  ];
  // One assignment stands for each pair of subject and class. The fallback to an empty list lets
  // flatMap drop a group without a first entry instead of leaving undefined in the result.
  return agrupar(todas, (una) => [una.Id_Materia, claveDeClase(una)].join()).flatMap(([, [una]]) => una ?? []);
}

/**
 * Gives the cycle in whose periods a teacher grades a class: its own or, where that is over, he still gives it and new
 * students have come, today's.
 */
function cicloCalificado(tienda: Tienda, { Id_Profesor }: Profesor, asignacion: Asignacion): string {
  const { Periodo_Escolar } = asignacion;
  const esSuya = asignacion.Id_Profesor === Id_Profesor || tienda.laDaba(asignacion, Id_Profesor);
  // All three conditions must hold before today's cycle is considered: the class is or was his, it
  // has ended, and it is still given. If one fails, the class stays in its own cycle.
  if (!esSuya || !tienda.haTerminado(asignacion) || !tienda.seImparte(asignacion)) return Periodo_Escolar;
  const ultimo = tienda.periodos.findLast(({ Id_Ciclo }) => Id_Ciclo === Periodo_Escolar);
  // If the cycle has no period, ultimo is undefined and the set is empty, so each present student
  // counts as new. Otherwise a single student who was not graded in the last period is enough.
  const deAntes = new Set(ultimo && calificadosDe(tienda, asignacion, ultimo));
  const hayNuevos = tienda.alumnosDe(asignacion).some((alumno) => !deAntes.has(alumno));
  // With no active period there is no cycle of today to give, so the assignment's own one is the
  // fallback even when new students have come.
  return (hayNuevos && tienda.periodoActivo()?.Id_Ciclo) || Periodo_Escolar;
}

export const calificaciones: Area = ({ ruta, tienda, sesiones }) => {
  ruta('GET', '/api/calificaciones/periodos', ['personal', 'profesor'], () =>
    datos(
      tienda.periodos.map((periodo) => ({ ...periodo, Total_Calificaciones: contarCalificaciones(tienda, periodo) })),
    ),
  );

  ruta('GET', '/api/profesor-dashboard/mis-asignaciones', 'profesor', ({ quien }) => {
    // Id_Ciclo is written after the spread, so the cycle worked out here wins over one that the
    // view may bring along.
    const asignaciones = clasesPorCalificar(tienda, quien.persona).map((una) => ({
      ...vistaAsignacion(tienda, una),
      Id_Ciclo: cicloCalificado(tienda, quien.persona, una),
    }));
    // The map keeps one entry for each subject: a teacher with the same subject in three classes
    // gets three asignaciones but one materia.
    const materias = new Map(asignaciones.map(({ Id_Materia, NomMat }) => [Id_Materia, { Id_Materia, NomMat }]));
    return datos({ materias: [...materias.values()], asignaciones });
  });

  ruta('GET', '/api/calificaciones/grupo', 'profesor', ({ quien, consulta }) => {
    const periodo = leerPeriodo(tienda, consulta.idPeriodo);
    return datos(
      alumnosPorCalificar(tienda, quien.persona.Id_Profesor, periodo, leerClase(consulta)).map((alumno) =>
        vistaAlumnoCalificado(tienda, alumno, textoDe(consulta.idMateria), periodo),
      ),
    );
  });

  ruta('POST', '/api/calificaciones/captura', 'profesor', ({ quien, cuerpo, peticion }) => {
    const Id_Materia = textoDe(cuerpo.idMateria);
    const { Id_Periodo, Estado, Nombre } = leerPeriodo(tienda, cuerpo.idPeriodo);
    // A capture that was queued before the period closed waits until it is opened again.
    if (Estado === 'CERRADO') throw new Rechazo('CONFLICTO', `El periodo ${Nombre} ya está cerrado.`);
    // Every row is read and checked before the first is stored. A row that throws therefore leaves
    // tienda.calificaciones as it was, and the teacher never ends up with half a class saved.
    const nuevas = leerNotas(cuerpo).map((fila) => {
      const escrito = leerEscrito({ tienda, sesiones }, { cuerpo, peticion }, fila, DATOS);
      const { Id_Alumnado } = leerCalificado(tienda, quien, { Id_Materia, Id_Periodo }, fila, escrito);
      // A missing grade becomes NaN and is refused by the finite check, as is text that is not a
      // number.
      const escrita = Number(fila.calificacionFinal);
      if (!Number.isFinite(escrita) || escrita < 0 || escrita > 100) throw imposible('Una calificación no es válida.');
      // Grades are kept on a scale up to 10, but may arrive on one up to 100. Anything above 10 is
      // divided: 85 becomes 8.5 and 100 becomes 10, while 9.5 and 10 stay as they are.
      const recibida: Calificacion = {
        Id_Alumnado,
        Id_Materia,
        Id_Periodo,
        Calificacion_Final: redondear(escrita > 10 ? escrita / 10 : escrita),
        Observaciones: textoDe(fila.observaciones),
        criterios: fila.criterios ?? null,
        consolidada: false,
      };
      const anterior = tienda.calificaciones.get(claveCalificacion(recibida));
      // From here on nota counts, not recibida: escribirDatos is given the earlier grade, the
      // received one and what was read about the writing, and its result is what gets compared and
      // stored.
      const nota = escribirDatos(anterior, recibida, escrito);
      const enBoleta = anterior && enBoletaDe(anterior);
      // A teacher sends the whole class again, or takes a correction back: families hear only of what is new.
      const consolidada =
        enBoleta?.Calificacion_Final === nota.Calificacion_Final && enBoleta.Observaciones === nota.Observaciones;
      // Replaces the false set in recibida. With 8.5 in enBoleta, sending 8.5 and the same remarks
      // again gives true, while 9 gives false. A first grade has no enBoleta, so it is false too.
      return { ...nota, consolidada, enBoleta };
    });
    // The key is the same one used to look up the earlier grade, so a correction replaces its
    // entry. If a request holds two rows for one key, the later row stays.
    for (const una of nuevas) tienda.calificaciones.set(claveCalificacion(una), una);
    return exito('Calificaciones guardadas.');
  });

  ruta('POST', '/api/calificaciones/consolidar-periodo', 'profesor', ({ quien, cuerpo, peticion }) => {
    const periodo = leerPeriodo(tienda, cuerpo.idPeriodo);
    const clase = leerClase(cuerpo);
    const pedida = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    // The day of the capture, not of its arrival, decides both whether the teacher may grade the
    // subject and which students are included. A request that was sent late is thus judged by the
    // day it was made.
    const fecha = dia(new Date(pedida.capturada));
    exigirMateria(tienda, quien, clase.idMateria, periodo, fecha);
    const alumnos = alumnosPorCalificar(tienda, quien.persona.Id_Profesor, periodo, clase, fecha);
    publicarNotas(tienda, alumnos, clase.idMateria, periodo.Id_Periodo, pedida);
    return exito('El periodo fue consolidado.');
  });

  ruta('POST', '/api/calificaciones/cerrar-ciclo', 'profesor', ({ quien, cuerpo }) => {
    const clase = leerClase(cuerpo);
    const materia = tienda.materias.get(clase.idMateria);
    if (!materia) throw imposible('La materia no existe.');
    const idCiclo = textoDe(cuerpo.idCiclo);
    // The last period of the cycle settles which students are looked at. A cycle without periods
    // gives an empty list and so ends at the rule below.
    const ultimo = tienda.periodos.findLast(({ Id_Ciclo }) => Id_Ciclo === idCiclo);
    const alumnos = ultimo ? alumnosPorCalificar(tienda, quien.persona.Id_Profesor, ultimo, clase) : [];
    const calificaciones = alumnos.flatMap((alumno) => {
      const Calificacion_Anual = calificacionAnual(tienda, alumno, materia, idCiclo);
      // Only null drops a student from the result. The strict comparison matters, since an annual
      // grade of 0 must stay in the list.
      return Calificacion_Anual === null ? [] : { Id_Alumnado: alumno.Id_Alumnado, Calificacion_Anual };
    });
    // A count of zero is falsy and breaks the rule, so an empty summary is never answered as a
    // success.
    exigirRegla(calificaciones.length, 'El grupo no tiene periodos publicados en este ciclo.');
    return datos({ resumen: { procesados: calificaciones.length }, calificaciones });
  });

  ruta('POST', '/api/calificaciones/import/extraer-documento', 'profesor', ({ quien, cuerpo }) => {
    const documento = Buffer.from(textoDe(cuerpo.base64), 'base64');
    const [clase] = tienda.asignacionesDe(quien.persona.Id_Profesor);
    // An unknown period is not refused here, unlike in leerPeriodo: the name is then undefined and
    // leerRegistros is called without one.
    const periodo = tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === idDe(cuerpo.idPeriodo))?.Nombre;
    // The file name alone decides, in upper or lower case. A PDF is not parsed: the answer holds
    // sample records for the students of the teacher's first assignment, or for nobody if he has
    // none.
    const leido = /\.pdf$/i.test(textoDe(cuerpo.nombreArchivo))
      ? { registros: registrosDeMuestra(clase ? tienda.alumnosDe(clase) : []) }
      : leerRegistros(documento, periodo);
    return { success: true, ...leido };
  });
};
