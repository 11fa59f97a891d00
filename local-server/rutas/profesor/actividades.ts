/*
 * Lets teachers manage types of activity, weighted criteria, activities and the marks given for
 * them. The readers at the top turn a request body into a record without its id, or refuse it, and
 * the handlers add an id or copy the result over the stored record. Access differs by kind: types
 * are shared by all teachers, criteria need the subject, and activities go through actividadDe.
 * Changes to an activity are followed by avisarDeLaActividad, and saved marks by
 * retirarLoEntregado, both after the store holds the new state.
 */
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { DeProfesor } from '../../acceso/cuentas';
import type { Area } from '../../area';
import type { Actividad, Criterio, Nota, TipoActividad } from '../../modelo/calificaciones';
import { claveDeClase, type Dia } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { avisarDeLaActividad, retirarLoEntregado } from '../../tienda/avisos/tareas';
import { calificadosDe, claveDeNota, laCalifica, tuvoSuClase } from '../../tienda/calificaciones';
import { escribirDatos } from '../../tienda/escritos';
import { esLaNombrada } from '../../tienda/personas/tutorias';
import type { Tienda } from '../../tienda/tienda';
import { vistaActividad, vistaNota } from '../../vistas/profesor/libretas';
import {
  diaDe,
  exigir,
  exigirMateria,
  idDe,
  imposible,
  leerCalificado,
  leerEscrito,
  leerNotas,
  textoDe,
} from '../leer';

type Cuerpo = Record<string, unknown>;

/**
 * Pairs the fields of a stored mark with their names in the request, for leerEscrito. The two
 * differ in Valor, so a new field needs its pair here.
 */
const DATOS = { Valor: 'valor', entregado: 'entregado', retroalimentacion: 'retroalimentacion' };

/**
 * Reads the id and finds the record, or refuses with NO_ENCONTRADO, so callers needn't test for
 * undefined.
 */
function buscar<Cosa>(cosas: Map<number, Cosa>, id: unknown): Cosa {
  const cosa = cosas.get(idDe(id));
  if (!cosa) throw new Rechazo('NO_ENCONTRADO', 'El registro ya no existe.');
  return cosa;
}

function leerNombre({ nombre }: Cuerpo): string {
  exigir(textoDe(nombre), 'Escribe el nombre.');
  return textoDe(nombre);
}

/**
 * Optional texts are stored as null when empty, so there is one form of "nothing written".
 */
const leerTexto = (valor: unknown) => textoDe(valor) || null;

const leerTipo = (cuerpo: Cuerpo): Omit<TipoActividad, 'Id_Tipo'> => ({
  Nombre: leerNombre(cuerpo),
  Descripcion: leerTexto(cuerpo.descripcion),
  Color: textoDe(cuerpo.color, '#3B82F6'),
});

function leerCriterio(tienda: Tienda, quien: DeProfesor, cuerpo: Cuerpo): Omit<Criterio, 'Id_Criterio'> {
  const Porcentaje = Number(cuerpo.porcentaje);
  // Text that isn't a number becomes NaN and fails here too. A fraction such as 0.5 passes.
  exigir(Porcentaje > 0 && Porcentaje <= 100, 'El porcentaje va de 1 a 100.');
  exigir(tienda.materias.has(textoDe(cuerpo.idMateria)), 'La materia no existe.');
  // That the subject exists isn't enough: the teacher must also have a right to it.
  exigirMateria(tienda, quien, textoDe(cuerpo.idMateria));
  return {
    Id_Materia: textoDe(cuerpo.idMateria),
    Nombre: leerNombre(cuerpo),
    Porcentaje,
    Descripcion: leerTexto(cuerpo.descripcion),
    Es_Asistencia: cuerpo.esAsistencia === true,
  };
}

/**
 * Refuses work for a period of another school year than its day's: last year's pupils would get it while the new year
 * has no period yet.
 */
function exigirSuCiclo(tienda: Tienda, idPeriodo: number, dia: Dia) {
  const periodo = tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === idPeriodo);
  // A day can belong to more than one school year, so one match is enough.
  const suyos = tienda.ciclosEn(dia);
  // Refuses only when it can tell: an unknown period passes, and so does a day that lies in no
  // school year. If the day is in year 2 and the period is of year 1, it is refused.
  exigir(
    !periodo || !suyos.length || suyos.some(({ Id_Ciclo }) => Id_Ciclo === periodo.Id_Ciclo),
    `El ${escribirDiaYMes(dia)} no es del ciclo escolar de ${periodo?.Nombre}. Elige un periodo del ciclo actual; si aún no hay, pide a control escolar que lo cree.`,
  );
}

function leerActividad(tienda: Tienda, cuerpo: Cuerpo, Id_Profesor: string): Omit<Actividad, 'Id_Actividad'> {
  const Id_Materia = textoDe(cuerpo.idMateria);
  // The activity must fit a class that the teacher is assigned to. The group is compared through
  // esLaNombrada, as pages name it in their own way.
  const clase = tienda
    .asignacionesDe(Id_Profesor)
    .find(
      (una) =>
        una.Id_Materia === Id_Materia &&
        una.Id_Grado === textoDe(cuerpo.idGrado) &&
        esLaNombrada(una, textoDe(cuerpo.idGrupo)),
    );
  exigir(clase, 'No das esta materia a ese grupo.');
  const [Id_Periodo, Fecha_Asignacion] = [idDe(cuerpo.idPeriodo), diaDe(cuerpo.fechaAsignacion)];
  // Without a date of its own the activity is judged by today's, though the date is stored as
  // empty.
  exigirSuCiclo(tienda, Id_Periodo, Fecha_Asignacion ?? tienda.reloj.hoy());
  // Grade, group and shift come from the assignment found above and not from the body, so the
  // activity can't point to a class that the teacher doesn't have. A maximum of 0 or one that
  // can't be read becomes 100, and visibility is on unless it is refused outright.
  return {
    Nombre: leerNombre(cuerpo),
    Descripcion: leerTexto(cuerpo.descripcion),
    Instrucciones: leerTexto(cuerpo.instrucciones),
    Id_Tipo: idDe(cuerpo.idTipo) || null,
    Id_Criterio: idDe(cuerpo.idCriterio) || null,
    Valor_Maximo: Number(cuerpo.valorMaximo) || 100,
    Fecha_Asignacion,
    Fecha_Entrega: diaDe(cuerpo.fechaEntrega),
    Permite_Entrega_Tardia: cuerpo.permiteEntregaTardia === true,
    Penalizacion_Tardia: Number(cuerpo.penalizacionTardia) || 0,
    Es_Visible_Alumno: cuerpo.esVisibleAlumno !== false,
    Estado: 'ACTIVA',
    Id_Periodo,
    Id_Materia,
    Id_Profesor,
    Id_Grado: clase.Id_Grado,
    Id_Grupo: clase.Id_Grupo,
    Id_Turno: clase.Id_Turno,
  };
}

/** Graded work: what it is, how much it counts, and the students' marks. */
export const actividades: Area = ({ ruta, tienda, sesiones }) => {
  ruta('GET', '/api/calificaciones/tipos-actividad', 'profesor', () => datos([...tienda.tiposActividad.values()]));

  ruta('POST', '/api/calificaciones/tipos-actividad', 'profesor', ({ cuerpo }) => {
    const tipo = { Id_Tipo: tienda.nuevoId(), ...leerTipo(cuerpo) };
    tienda.tiposActividad.set(tipo.Id_Tipo, tipo);
    return exito('Tipo de actividad creado.');
  });

  ruta('PUT', '/api/calificaciones/tipos-actividad/:id', 'profesor', ({ params, cuerpo }) => {
    // leerTipo runs before Object.assign copies anything, so a refused body changes nothing. Its
    // result has no Id_Tipo, so the record keeps its id and its key in the map.
    Object.assign(buscar(tienda.tiposActividad, params.id), leerTipo(cuerpo));
    return exito('Tipo de actividad actualizado.');
  });

  ruta('DELETE', '/api/calificaciones/tipos-actividad/:id', 'profesor', ({ params }) => {
    const { Id_Tipo } = buscar(tienda.tiposActividad, params.id);
    tienda.tiposActividad.delete(Id_Tipo);
    // Activities outlive their type; they are set to null so that none keeps an id that leads
    // nowhere.
    for (const una of tienda.actividades.values()) if (una.Id_Tipo === Id_Tipo) una.Id_Tipo = null;
    return exito('Tipo de actividad eliminado.');
  });

  ruta('GET', '/api/calificaciones/criterios', 'profesor', ({ consulta }) =>
    datos([...tienda.criterios.values()].filter(({ Id_Materia }) => Id_Materia === textoDe(consulta.idMateria))),
  );

  ruta('POST', '/api/calificaciones/criterios', 'profesor', ({ quien, cuerpo }) => {
    const criterio = { Id_Criterio: tienda.nuevoId(), ...leerCriterio(tienda, quien, cuerpo) };
    tienda.criterios.set(criterio.Id_Criterio, criterio);
    return exito('Criterio creado.');
  });

  ruta('PUT', '/api/calificaciones/criterios/:id', 'profesor', ({ quien, params, cuerpo }) => {
    const criterio = buscar(tienda.criterios, params.id);
    // Checks the subject that the criterion has now; leerCriterio then checks the one in the body.
    // Both are needed, or a teacher could take a criterion from a subject of somebody else by
    // naming an own one.
    exigirMateria(tienda, quien, criterio.Id_Materia);
    Object.assign(criterio, leerCriterio(tienda, quien, cuerpo));
    return exito('Criterio actualizado.');
  });

  ruta('DELETE', '/api/calificaciones/criterios/:id', 'profesor', ({ quien, params }) => {
    const { Id_Criterio, Id_Materia } = buscar(tienda.criterios, params.id);
    exigirMateria(tienda, quien, Id_Materia);
    tienda.criterios.delete(Id_Criterio);
    // Like types, a deleted criterion leaves its activities in place without one.
    for (const una of tienda.actividades.values()) if (una.Id_Criterio === Id_Criterio) una.Id_Criterio = null;
    return exito('Criterio eliminado.');
  });

  // Wider than laCalifica: it also accepts a teacher for whom tuvoSuClase holds. It is used for
  // reading and saving marks, while editing and deleting keep to the narrower rule.
  const laHaCalificado: typeof laCalifica = (...cual) => laCalifica(...cual) || tuvoSuClase(...cual);

  // Finds the activity and checks the right to it in one step. The check is a parameter, with the
  // strict one as default, so a caller must ask for the wider one.
  const actividadDe = (idProfesor: string, id: unknown, puede = laCalifica): Actividad => {
    const actividad = buscar(tienda.actividades, id);
    if (!puede(tienda, idProfesor, actividad)) throw new Rechazo('SIN_PERMISO', 'La actividad es de otro docente.');
    return actividad;
  };

  ruta('GET', '/api/calificaciones/actividades', 'profesor', ({ quien, consulta }) => {
    // Grade and group narrow the list when given; period and subject must match in any case.
    const { idGrado, idGrupo } = consulta;
    return datos(
      [...tienda.actividades.values()]
        .filter(
          (una) =>
            laCalifica(tienda, quien.persona.Id_Profesor, una) &&
            una.Id_Periodo === idDe(consulta.idPeriodo) &&
            una.Id_Materia === textoDe(consulta.idMateria) &&
            (!idGrado || una.Id_Grado === textoDe(idGrado)) &&
            (!idGrupo || esLaNombrada(una, idGrupo)),
        )
        // Pages drop what isn't of the group that they have asked for, by its name.
        .map((una) => ({ ...vistaActividad(tienda, una), ...(idGrupo && { Id_Grupo: idGrupo }) })),
    );
  });

  ruta('POST', '/api/calificaciones/actividades', 'profesor', ({ quien, cuerpo }) => {
    const nueva = { Id_Actividad: tienda.nuevoId(), ...leerActividad(tienda, cuerpo, quien.persona.Id_Profesor) };
    tienda.actividades.set(nueva.Id_Actividad, nueva);
    avisarDeLaActividad(tienda, nueva);
    return exito('Actividad creada.');
  });

  ruta('PUT', '/api/calificaciones/actividades/:id', 'profesor', ({ quien, params, cuerpo }) => {
    const { Id_Profesor } = quien.persona;
    const actividad = actividadDe(Id_Profesor, params.id);
    // The group is taken from the stored activity whatever the body says, so an edit can't move
    // the activity to another group. The result still goes through leerActividad, which asks for a
    // present assignment to that class.
    const enSuClase = { ...cuerpo, idGrupo: claveDeClase(actividad) };
    Object.assign(actividad, leerActividad(tienda, enSuClase, Id_Profesor));
    avisarDeLaActividad(tienda, actividad);
    return exito('Actividad actualizada.');
  });

  // An activity that is deleted keeps its marks.
  ruta('DELETE', '/api/calificaciones/actividades/:id', 'profesor', ({ quien, params }) => {
    const actividad = Object.assign(actividadDe(quien.persona.Id_Profesor, params.id), { Estado: 'INACTIVA' as const });
    avisarDeLaActividad(tienda, actividad);
    return exito('Actividad eliminada.');
  });

  ruta('GET', '/api/calificaciones/actividades/:id/alumnos', 'profesor', ({ quien, params }) => {
    const actividad = actividadDe(quien.persona.Id_Profesor, params.id, laHaCalificado);
    const periodo = tienda.periodos.find((uno) => uno.Id_Periodo === actividad.Id_Periodo);
    // The list of students depends on the activity's period, so without it there is nothing to
    // build the list from.
    exigir(periodo, 'El periodo de la actividad ya no existe.');
    return datos(calificadosDe(tienda, actividad, periodo).map((alumno) => vistaNota(tienda, actividad, alumno)));
  });

  ruta('POST', '/api/calificaciones/actividades/:id/calificar', 'profesor', ({ quien, params, cuerpo, peticion }) => {
    const actividad = actividadDe(quien.persona.Id_Profesor, params.id, laHaCalificado);
    // Builds all marks before the loop below stores any. If the tenth row is refused, the nine
    // before it aren't saved either.
    const nuevas = leerNotas(cuerpo).map((fila) => {
      const valor = textoDe(fila.valor);
      // An empty value is allowed and means no mark. "abc" and "-1" are refused, "0" is a mark.
      if (valor && !(Number(valor) >= 0)) throw imposible('Una calificación no es válida.');
      const escrito = leerEscrito({ tienda, sesiones }, { cuerpo, peticion }, fila, DATOS);
      // Where the row doesn't say whether the work was handed in, having a mark decides: "0"
      // counts as handed in, because it is text that isn't empty, and '' doesn't.
      const recibida: Nota = {
        Id_Actividad: actividad.Id_Actividad,
        Id_Alumnado: leerCalificado(tienda, quien, actividad, fila, escrito).Id_Alumnado,
        Valor: valor ? Number(valor) : null,
        entregado: Boolean(fila.entregado ?? valor),
        retroalimentacion: textoDe(fila.retroalimentacion),
      };
      const clave = claveDeNota(recibida.Id_Actividad, recibida.Id_Alumnado);
      // Reads the mark as it was before this request. escribirDatos gets it with the new one, and
      // what comes out is what is stored.
      const anterior = tienda.notas.get(clave);
      return { clave, nota: escribirDatos(anterior, recibida, escrito) };
    });
    // A student who comes twice in the request ends with the mark of the later row.
    for (const { clave, nota } of nuevas) tienda.notas.set(clave, nota);
    retirarLoEntregado(tienda, actividad);
    return exito('Calificaciones de la actividad guardadas.');
  });
};
