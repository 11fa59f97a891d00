/*
 * Answers the staff's requests about the class timetable. A lesson here is a pair: carga says who
 * teaches what to whom, and lugar says on which day, at what hours and in which room. The carga
 * comes either from an existing assignment or from a teacher, a subject and a class named one by
 * one, as the assisted form and the rows of a file do. Routes that write first read and check
 * their whole input, then hand it to the store's functions, so unreadable input is refused before
 * a class is written. Views shape most of the answers.
 */
import { leerBorrador, leerHorarioEnArchivo } from '../../archivos-recibidos/horario-de-clases';
import type { Area } from '../../area';
import type { Asignacion } from '../../modelo/horarios';
import { dia, diaSemana, hora } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { ciclosPorPlanear, implementar } from '../../tienda/horarios/archivo';
import {
  type Carga,
  type Causa,
  choquesDe,
  contarChoque,
  contarCiclos,
  demasLecciones,
  type Leccion,
  leccionesDe,
} from '../../tienda/horarios/choques';
import {
  ajustarClase,
  asignacionDe,
  cicloPorPlanear,
  type LeccionNueva,
  laQueEsta,
  programar,
  quitarClase,
  restaurarClase,
} from '../../tienda/horarios/horario';
import { cambiarLeccion } from '../../tienda/horarios/otro-anio';
import { mismaClase, type Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../../vistas/clase';
import { conSegundos } from '../../vistas/horarios';
import { vistaHorario } from '../../vistas/lecciones';
import {
  vistaClase,
  vistaColisiones,
  vistaEstado,
  vistaProximas,
  vistaRelevo,
  vistaSemana,
} from '../../vistas/personal/horarios-clases';
import { vistaMateria } from '../../vistas/personal/plantilla';
import { exigir, exigirRegla, filasDe, idDe, leerAlumno, porCodigo, textoDe } from '../leer';
import { DIAS, leerCeden, leerClase, leerHora, leerLugar } from '../leer-horario';

type Cuerpo = Record<string, unknown>;

const PERMISO = 'personal:horarios_clases';

/**
 * A missing assignment and an inactive one get the same refusal. The id may arrive filled up with
 * blanks, as vistaAsignacion sends it out. Once exigir has passed, the assignment is known to
 * exist.
 */
function leerAsignacion(tienda: Tienda, valor: unknown) {
  const asignacion = porCodigo(tienda.asignaciones, valor);
  exigir(asignacion?.Activo, 'Elige un docente con asignación activa.');
  return asignacion;
}

/** Reads who teaches what to whom, where no assignment says so yet. */
function leerCarga(tienda: Tienda, { idProfesor, idMateria, ...clase }: Cuerpo): Carga {
  const profesor = porCodigo(tienda.profesores, idProfesor);
  exigir(profesor?.Estado_Prof === 'Activo', 'Elige un docente que siga en la plantilla.');
  const materia = porCodigo(tienda.materias, idMateria);
  exigir(materia, 'Elige la materia.');
  // The ids are taken from the records found and not from the request, so the carga holds them as
  // the store writes them.
  const carga = { ...leerClase(tienda, clase), Id_Profesor: profesor.Id_Profesor, Id_Materia: materia.Id_Materia };
  // A subject belongs to one grade. Pairing it with a class of another grade is refused, and the
  // message names the grade it is for.
  exigir(
    materia.Id_Grado === carga.Id_Grado,
    `${materia.Nombre_Materia} es de ${tienda.grados.get(materia.Id_Grado)?.NomGrado}.`,
  );
  return carga;
}

/**
 * Describes an assignment for a list to choose from. An id of 12 characters leaves with 18 blanks
 * behind it, and one of 30 or more is left as it is. Nombre_Ciclo is undefined when no cycle has
 * the assignment's Periodo_Escolar.
 */
function vistaAsignacion(tienda: Tienda, carga: Asignacion) {
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, carga);
  const profesor = tienda.profesores.get(carga.Id_Profesor)?.Nombre_Completo;
  const materia = tienda.materiaDe(carga.Id_Materia);
  return {
    Id_Asignacion: carga.Id_Asignacion.padEnd(30), // as old databases fill their text ids up
    Id_Materia: carga.Id_Materia,
    Id_Grado: carga.Id_Grado,
    Id_Grupo: carga.Id_Grupo,
    Id_Turno: carga.Id_Turno,
    Nombre_Ciclo: tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === carga.Periodo_Escolar)?.Nombre_Ciclo,
    Descripcion_Completa: `${profesor} - ${materia} (${NomGrado} ${Grupo} ${Turno})`,
  };
}

export const horariosClases: Area = ({ ruta, tienda }) => {
  // Finds the class that a route is to show or change. One that is still stored but no longer
  // given counts as gone, so the routes that go through here can't touch it.
  const horarioDe = (valor: unknown) => {
    const horario = tienda.horariosClase.get(idDe(valor));
    if (!horario || !tienda.seDa(horario)) throw new Rechazo('NO_ENCONTRADO', 'Esta clase ya no está en el horario.');
    return horario;
  };

  ruta('GET', '/api/horarios-clases', [PERMISO, 'personal:asignaciones', 'personal:jefe_docentes'], () =>
    datos(vistaSemana(tienda, leccionesDe(tienda), DIAS)),
  );
  ruta('GET', '/api/horarios-clases/proximas-terminar', PERMISO, () => datos(vistaProximas(tienda)));
  ruta('GET', '/api/horarios-clases/materias', PERMISO, () => datos([...tienda.materias.values()].map(vistaMateria)));
  ruta('GET', '/api/horarios-clases/profesores', PERMISO, () =>
    datos(
      [...tienda.profesores.values()]
        .filter(({ Estado_Prof }) => Estado_Prof === 'Activo')
        .map(({ Id_Profesor, Nombre_Completo }) => ({ Id_Profesor, Nombre_Completo })),
    ),
  );
  // Offers only what a class can still be set for: active assignments whose cycle has not ended.
  ruta('GET', '/api/horarios-clases/asignaciones', PERMISO, () =>
    datos(
      [...tienda.asignaciones.values()]
        .filter((una) => una.Activo && !tienda.haTerminado(una))
        .map((una) => vistaAsignacion(tienda, una)),
    ),
  );

  // Renames the query's short keys to those that leerClase reads.
  const leerGrupo = ({ grado, grupo, turno }: Cuerpo) =>
    leerClase(tienda, { Id_Grado: grado, Id_Grupo: grupo, Id_Turno: turno });
  // Gate hours are kept for each class and day, so this gives one entry for each day on which the
  // class has them.
  const plantelesDe = (consulta: Cuerpo) => {
    const clase = leerGrupo(consulta);
    return [...tienda.horariosPlantel.values()].filter((plantel) => mismaClase(plantel, clase));
  };
  ruta('GET', '/api/horarios-clases/horarios-plantel', PERMISO, ({ consulta }) =>
    datos(plantelesDe(consulta).map(({ Dia_Semana }) => ({ Dia_Semana }))),
  );
  // Lessons and gate hours are picked by the same class, so both halves of the grid speak of the
  // same students. totalClases counts the lessons before the view arranges them.
  ruta('GET', '/api/horarios-clases/parrilla', PERMISO, ({ consulta }) => {
    const clase = leerGrupo(consulta);
    const clases = leccionesDe(tienda).filter(({ carga }) => mismaClase(carga, clase));
    return datos({
      clases: vistaSemana(tienda, clases, DIAS),
      horariosPlantel: plantelesDe(consulta).map(({ Hra_Entrada, Hra_Salida }) => ({
        Hra_Entrada: conSegundos(Hra_Entrada),
        Hra_Salida: conSegundos(Hra_Salida),
      })),
      totalClases: clases.length,
    });
  });

  // The day is handed in apart from the body because a new class may name several in Dias, while a
  // check or a change names one in Dia_Semana.
  const leerLeccion = (cuerpo: Cuerpo, dia: unknown) => ({
    carga: leerAsignacion(tienda, cuerpo.Id_Asignacion),
    lugar: leerLugar(dia, cuerpo.Hora_Inicio, cuerpo.Hora_Fin, cuerpo.Aula),
  });
  // Only checks and writes nothing. The class being moved is left out of the others, or it would
  // collide with its own place. For a new class no id comes, get finds nothing and nothing is left
  // out; horarioDe would refuse here.
  ruta('POST', '/api/horarios-clases/validar-solapamiento', PERMISO, ({ cuerpo }) => {
    const leccion = leerLeccion(cuerpo, cuerpo.Dia_Semana);
    const movida = tienda.horariosClase.get(idDe(cuerpo.Id_Horario_Clase_Excluir));
    const choques = Object.entries(choquesDe(leccion, demasLecciones(tienda, leccion.carga, movida)));
    // Gives one text for each cause: what the clash is, followed by what contarCiclos has to say
    // about the cycles of the two lessons. Object.entries widens the causes to plain strings,
    // hence the cast.
    const contar = (causa: string, otra: Leccion) =>
      contarChoque(tienda, causa as Causa, otra) + contarCiclos(tienda, leccion.carga, otra.carga);
    return datos({
      tieneSolapamientos: choques.length > 0,
      detalle: Object.fromEntries(choques.map(([causa, otra]) => [causa, contar(causa, otra)])),
    });
  });
  ruta('POST', '/api/horarios-clases', PERMISO, ({ cuerpo }) => {
    // Anything that is not a list counts as no days and is refused by the next check.
    const dias: unknown[] = Array.isArray(cuerpo.Dias) ? cuerpo.Dias : [];
    exigir(dias.length, 'Elige al menos un día.');
    const asignacion = leerAsignacion(tienda, cuerpo.Id_Asignacion);
    // The days go to programar in one call because they are taken all or none: with Tuesday
    // occupied, Wednesday is not set either. nombre is the day as it was sent, and a refusal
    // begins with it. The cycle is the assignment's own unless that one is over.
    const nuevas = programar(
      tienda,
      dias.map((dia) => ({ ...leerLeccion(cuerpo, dia), nombre: textoDe(dia) })),
      tienda.haTerminado(asignacion) ? cicloPorPlanear(tienda) : asignacion.Periodo_Escolar, // an old page offers last year's
    );
    return datos({ message: `Clases programadas: ${nuevas.length}` });
  });
  // The body gives the regular place of the class. If the class is adjusted at the time, its
  // adjusted hours stay in force until it is restored.
  ruta('PUT', '/api/horarios-clases/:Id_Horario_Clase', PERMISO, ({ params, cuerpo }) => {
    const { carga, lugar } = leerLeccion(cuerpo, cuerpo.Dia_Semana);
    cambiarLeccion(tienda, horarioDe(params.Id_Horario_Clase), carga, lugar);
    return exito();
  });
  ruta('DELETE', '/api/horarios-clases/:Id_Horario_Clase', PERMISO, ({ params }) => {
    quitarClase(tienda, horarioDe(params.Id_Horario_Clase));
    return exito();
  });

  ruta('GET', '/api/horarios-clases/estado/:id', PERMISO, ({ params }) => datos(vistaEstado(horarioDe(params.id))));
  ruta('POST', '/api/horarios-clases/ajustar/:id', PERMISO, ({ params, cuerpo }) => {
    const inicio = leerHora(cuerpo.nuevaHoraInicio, 'inicio');
    const fin = leerHora(cuerpo.nuevaHoraFin, 'fin');
    // The hours are compared as text, which agrees with the clock as long as both have two digits:
    // '09:50' comes before '10:40'. Equal hours are refused too.
    exigir(inicio < fin, 'La hora de fin debe ser posterior a la de inicio.');
    ajustarClase(tienda, horarioDe(params.id), inicio, fin);
    return exito();
  });
  // Ends an adjustment: the class goes back to its regular hours, including any that were given
  // while it was adjusted.
  ruta('POST', '/api/horarios-clases/restaurar/:id', PERMISO, ({ params }) => {
    restaurarClase(tienda, horarioDe(params.id));
    return exito();
  });

  // The view's fields stand beside success here and not under data, as datos would put them.
  ruta('GET', '/api/horarios-clases/auditoria-colisiones', PERMISO, () => ({
    success: true,
    ...vistaColisiones(tienda),
  }));

  /**
   * Gives the cycle that people name, "2026-2027". An unknown name, or one that is over, means the one planned now.
   */
  function cicloEscrito(periodo: unknown): string {
    const escrito = tienda.ciclos.find(({ Nombre_Ciclo }) => Nombre_Ciclo === textoDe(periodo))?.Id_Ciclo;
    // A cycle that is found but over is passed over as well, so last year's name on an old page
    // leads to the cycle being planned.
    return escrito && !tienda.haTerminado({ Periodo_Escolar: escrito }) ? escrito : cicloPorPlanear(tienda);
  }

  /** Gives the cycle that was chosen for a file. Nobody has chosen another in its place. */
  function cicloElegido(id: unknown): string | undefined {
    // No choice is no error: undefined lets the caller fall back on cicloEscrito. An id that was
    // sent but can't be planned any more is refused instead, since falling back would fill a cycle
    // that nobody picked.
    if (!id) return undefined;
    const elegido = ciclosPorPlanear(tienda).find(({ Id_Ciclo }) => Id_Ciclo === textoDe(id));
    exigirRegla(elegido, 'El ciclo que elegiste ya terminó o se eliminó. Elige otro.');
    return elegido.Id_Ciclo;
  }

  ruta('POST', '/api/horarios-clases/inyeccion-asistida', PERMISO, ({ cuerpo }) => {
    const { idGrado: Id_Grado, idGrupo: Id_Grupo, idTurno: Id_Turno } = cuerpo;
    const carga = leerCarga(tienda, { ...cuerpo, Id_Grado, Id_Grupo, Id_Turno });
    // Every module shares the one carga and differs only in its place. A module that can't be read
    // throws here, before programar is called. The day serves as the module's name in messages.
    const modulos = filasDe(cuerpo.modulos).map(({ diaSemana, horaInicio, horaFin, aula }): LeccionNueva => {
      const lugar = leerLugar(diaSemana, horaInicio, horaFin, aula);
      return { carga, lugar, nombre: lugar.Dia_Semana };
    });
    exigir(modulos.length, 'Agrega al menos un módulo.');
    const periodo = cicloEscrito(cuerpo.periodoEscolar);
    // Modules that already stand in this cycle are left out, so sending a form again does not
    // collide with its own classes. Of three modules with one already there, two are passed on and
    // totalNuevos counts those that were set.
    const nuevos = programar(
      tienda,
      modulos.filter((modulo) => !laQueEsta(tienda, modulo, periodo)),
      periodo,
    );
    // The assignment is looked up after programar because the carga may have had none before.
    return {
      ...exito('Agenda registrada.'),
      totalNuevos: nuevos.length,
      idAsignacion: asignacionDe(tienda, carga, periodo)?.Id_Asignacion,
    };
  });

  /** Tells why a student's attendance may not be taken now. */
  ruta('GET', '/api/horarios-clases/diagnostico/:Id_Alumnado', 'personal:alumnos', ({ params }) => {
    const alumno = leerAlumno(tienda, params.Id_Alumnado);
    // The clock is read once, so that the day and the hour belong to the same moment even around
    // midnight.
    const momento = tienda.reloj.ahora();
    const [hoy, ahora] = [dia(momento), hora(momento)];
    const suyos = [...tienda.horariosClase.values()].filter(
      (horario) => mismaClase(alumno, tienda.asignacionDe(horario)) && tienda.esLectivo(horario, hoy),
    );
    // The start belongs to the range and the end does not: a class from 07:00 to 07:50 is in range
    // at 07:00 and at 07:49, but not at 07:50. Back-to-back classes are therefore never in range
    // together.
    return datos({
      infoGeneral: { DiaSemana: diaSemana(hoy), HoraActual: ahora },
      horariosHoy: suyos
        .sort((uno, otro) => uno.Hora_Inicio.localeCompare(otro.Hora_Inicio))
        .map((horario) => ({
          ...vistaHorario(tienda, horario),
          Rango_Horario:
            horario.Hora_Inicio <= ahora && ahora < horario.Hora_Fin ? 'DENTRO DE RANGO' : 'FUERA DE RANGO',
        })),
    });
  });

  ruta('POST', '/api/horarios-clases/ia-analizar', PERMISO, ({ cuerpo }) => ({
    success: true,
    ...leerHorarioEnArchivo(tienda, cuerpo),
  }));
  // Both the review and the final step read their rows here, so what was reviewed is read the same
  // way when it is put in force. leerCarga is passed along so that rows of a file meet the same
  // rules as the assisted form.
  const leerFilas = (horarios: unknown) => {
    const filas = filasDe(horarios);
    exigir(filas.length, 'No hay clases para implementar.');
    return leerBorrador(tienda, filas, leerCarga);
  };
  // Shows what the rows would replace in each cycle that can still be planned. cicloElegido later
  // looks for the chosen cycle in this same list.
  ruta('POST', '/api/horarios-clases/ia-revisar', PERMISO, ({ cuerpo }) => {
    const semana = leerFilas(cuerpo.horarios);
    return datos(ciclosPorPlanear(tienda).map((ciclo) => vistaRelevo(tienda, semana, ciclo)));
  });
  ruta('POST', '/api/horarios-clases/ia-implementar', PERMISO, ({ cuerpo }) => {
    const semana = leerFilas(cuerpo.horarios);
    // A cycle chosen by id comes first; the written name counts only when no id was sent.
    const periodo = cicloElegido(cuerpo.idCiclo) ?? cicloEscrito(cuerpo.periodoEscolar);
    // Of the classes that are to give way, those no longer in force are dropped. esVigente is
    // handed over without its object, so it has to work without this.
    const ceden = leerCeden(tienda.horariosClase, cuerpo).filter(tienda.esVigente);
    const creadas = implementar(tienda, semana, periodo, ceden);
    // implementar returns places only, so each one's carga is fetched through its assignment
    // before the view can show it.
    return {
      success: true,
      creados: creadas.map((lugar) => vistaClase(tienda, { carga: tienda.asignacionDe(lugar), lugar })),
    };
  });
};
