/*
 * Works out who is concerned by a change in attendance and hands `tienda.eventos.enviar` an event
 * name, its data and those listeners. The ids of teachers, students and guardians are looked up at
 * the moment of each call. Changes to a lesson, or to a student's access, also pass through
 * `anunciarTablero`, which gathers listeners in one pending record and sends a single refresh for
 * them. Single marks and movements send their own event only.
 */
import { escribirGrado } from '../../../src/runtime/formato/grado';
import { type Marca, paraFamilias } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Clase, Dia, Oyentes } from '../../modelo/tipos';
import { registrosDeTema } from '../temas';
import { mismaClase, type Tienda } from '../tienda';

/** Events that tell the open pages of changes in attendance. */

const tutoresDe = (tienda: Tienda, alumnos: Alumno[]) =>
  alumnos.flatMap(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado)).map(({ Id }) => Id);

/** Has open timetables load again: those of the class, and of the teachers concerned. */
export function anunciarHorario(tienda: Tienda, clase: Clase, ...profesores: string[]) {
  const alumnos = tienda.alumnosDe(clase).map(({ Id_Alumnado }) => Id_Alumnado);
  tienda.eventos.enviar('clases_updated', {}, { escuela: tienda.escuela.id, profesores, alumnos });
}

type DeClase = 'clase_activada' | 'clase_cerrada' | 'asistencia_guardada';

/** Tells the teacher and the students of the lesson. */
export function anunciarClase(tienda: Tienda, nombre: DeClase, horario: HorarioClase, ademas: object = {}) {
  // The event itself goes to teacher and students. Guardians are added only for the dashboard
  // refresh at the end. `ademas` is spread last into the data, so a caller's field replaces one of
  // the same name.
  const asignacion = tienda.asignacionDe(horario);
  const alumnos = tienda.alumnosDe(asignacion);
  const para: Oyentes = {
    escuela: tienda.escuela.id,
    profesores: [asignacion.Id_Profesor],
    alumnos: alumnos.map(({ Id_Alumnado }) => Id_Alumnado),
  };
  const datos = {
    idHorarioClase: horario.Id_Horario_Clase,
    idProfesor: asignacion.Id_Profesor,
    materia: tienda.materiaDe(asignacion.Id_Materia),
    nombreProfesor: tienda.profesores.get(asignacion.Id_Profesor)?.Nombre_Completo,
    ...ademas,
  };
  tienda.eventos.enviar(nombre, datos, para);
  anunciarTablero(tienda, { ...para, tutores: tutoresDe(tienda, alumnos) });
}

/** Gives the names by which a student's own pages recognise that an event is about him. */
const identidad = ({ Id_Alumnado, Nro_de_Control, CURP, Nombre_Completo }: Alumno) => ({
  idAlumnado: Id_Alumnado,
  matricula: Nro_de_Control,
  curp: CURP,
  nombreAlumno: Nombre_Completo,
});

/**
 * Guardians are included each time; teachers only where the caller names them.
 */
const deAlumno = (tienda: Tienda, alumno: Alumno, profesores: string[] = []): Oyentes => ({
  escuela: tienda.escuela.id,
  profesores,
  alumnos: [alumno.Id_Alumnado],
  tutores: tutoresDe(tienda, [alumno]),
});

/**
 * The state passes through `paraFamilias` first, and as one payload serves all listeners, the
 * teacher's pages receive that same version. `estado` and `estadoFinal` carry one value.
 */
export function anunciarAsistencia(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno, marca: Marca) {
  const estado = paraFamilias(marca.Estado_Asistencia);
  const datos = {
    ...identidad(alumno),
    idHorarioClase: horario.Id_Horario_Clase,
    fecha,
    estado,
    estadoFinal: estado,
    hora: marca.hora,
    metodo: marca.metodo,
    observaciones: marca.observaciones,
  };
  const { Id_Profesor } = tienda.asignacionDe(horario);
  tienda.eventos.enviar('asistencia_actualizada', datos, deAlumno(tienda, alumno, [Id_Profesor]));
}

type DeMovimiento = 'alerta_salida_temporal' | 'reingreso_alumno';

export function anunciarMovimiento(
  tienda: Tienda,
  nombre: DeMovimiento,
  horario: HorarioClase,
  alumno: Alumno,
  ademas: object = {},
) {
  const asignacion = tienda.asignacionDe(horario);
  const datos = {
    ...identidad(alumno),
    idHorarioClase: horario.Id_Horario_Clase,
    materia: tienda.materiaDe(asignacion.Id_Materia),
    aula: horario.Aula,
    grupo: `${escribirGrado(asignacion.Id_Grado)} ${asignacion.Id_Grupo}`,
    ...ademas,
  };
  tienda.eventos.enviar(nombre, datos, deAlumno(tienda, alumno, [asignacion.Id_Profesor]));
}

export function anunciarAcceso(tienda: Tienda, alumno: Alumno) {
  // A teacher with two subjects in the student's class appears twice in this list, as nothing here
  // removes duplicates.
  const suyas = [...tienda.asignaciones.values()].filter((una) => mismaClase(alumno, una));
  const para = deAlumno(
    tienda,
    alumno,
    suyas.map(({ Id_Profesor }) => Id_Profesor),
  );
  tienda.eventos.enviar('asistencia_updated', identidad(alumno), para);
  anunciarTablero(tienda, para);
}

/**
 * Milliseconds, counted from the first change of a burst; later ones don't prolong it. Changes at
 * 0, 400 and 900 lead to one refresh at about 1000, and one at 1100 starts the next burst.
 */
const PAUSA = 1000;
/** Listeners to be told at the end of the burst that is going on. */
const pendientes = registrosDeTema('anuncios', (): { para?: Required<Oyentes> } => ({}));

/** Tells dashboards once of a burst of changes, at its end: each time they load everything again. */
function anunciarTablero(tienda: Tienda, { escuela, profesores = [], alumnos = [], tutores = [] }: Oyentes) {
  const pendiente = pendientes(tienda);
  // Only the first change finds no list and starts the timer; the others just add their listeners
  // below.
  if (!pendiente.para) {
    const enviar = (oyentes: Oyentes) => {
      // Cleared before sending, so that a change from here on opens a new burst and isn't added to
      // a list that has already gone out.
      pendiente.para = undefined;
      tienda.eventos.enviar('refresh_dashboard', {}, oyentes);
    };
    pendiente.para = { escuela, profesores: [], alumnos: [], tutores: [] };
    // The timer holds the same object that is filled below, so it sees everyone added during the
    // pause. `unref` keeps a waiting refresh from holding the process open.
    setTimeout(enviar, PAUSA, pendiente.para).unref();
  }
  const { para } = pendiente;
  para.profesores.push(...profesores);
  para.alumnos.push(...alumnos);
  para.tutores.push(...tutores);
}
