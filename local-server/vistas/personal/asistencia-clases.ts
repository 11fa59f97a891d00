/*
 * Counts attendance lesson by lesson and builds the staff's pages on it: lessons of today,
 * incidents, statistics over days or weeks, and a report. A lesson's marks are boiled down to
 * three figures, which can be added up across lessons and turned into a percentage. The page of
 * current lessons and the report share one sorted list of today's lessons, and each takes from it
 * what it needs. The counter and the class namer are made anew for a view, so what they remember
 * lasts no longer than that view.
 */
import { escribirGrado } from '../../../src/runtime/formato/grado';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Clase, Dia } from '../../modelo/tipos';
import { diaSemana, fechaDe, hora, sumarDias } from '../../reloj';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import { type Incidencia, incidenciasDe, type TipoIncidencia } from '../../tienda/asistencia/incidencias';
import { clasesActivas } from '../../tienda/personas/tutorias';
import type { Tienda } from '../../tienda/tienda';
import { nombreDeGrupo } from '../clase';
import { contarMarcas, vistaHorario } from '../lecciones';

/** Students of a lesson that runs, as staff see them counted. */

export interface Cuenta {
  asistencias: number;
  /** Students who came late, or are out of the room on a pass. */
  parciales: number;
  faltas: number;
}

/**
 * Where sums start, and what an empty list adds up to. It is shared, which works because `sumar`
 * builds a new object at each step instead of changing this one.
 */
const SIN_NADIE: Cuenta = { asistencias: 0, parciales: 0, faltas: 0 };

/**
 * Picks the three figures by name, so rows that carry more fields, such as the `periodo` of the
 * statistics, can be summed as well.
 */
export const sumar = (cuentas: Cuenta[]): Cuenta =>
  cuentas.reduce(
    (suma, { asistencias, parciales, faltas }) => ({
      asistencias: suma.asistencias + asistencias,
      parciales: suma.parciales + parciales,
      faltas: suma.faltas + faltas,
    }),
    SIN_NADIE,
  );

/** Gives the attendance in per cent. Who came late has come. */
export function porcentajeDe({ asistencias, parciales, faltas }: Cuenta): number {
  const total = asistencias + parciales + faltas;
  // With 18 present, 2 partial and 5 missing, 20 of 25 gives 80. A lesson without students gives
  // 0, where the division would give NaN.
  return total ? Math.round(((asistencias + parciales) / total) * 100) : 0;
}

/** Lists whom a class had on a day, the first hour or the last. */
const alumnosDelDia = (tienda: Tienda, clase: Clase, fecha: Dia) => [
  ...new Set([...tienda.alumnosDe(clase, fecha, '00:00'), ...tienda.alumnosDe(clase, fecha)]),
];

/** Counts lessons one after the other: each class's list is made once a day. */
function contador(tienda: Tienda) {
  // Keyed by class and day. It lives as long as the function returned below, so one counter should
  // serve a whole view: a new one for each lesson would build the same lists again.
  const listas = new Map<string, Alumno[]>();
  return (horario: HorarioClase, fecha: Dia): Cuenta => {
    const asignacion = tienda.asignacionDe(horario);
    // The date belongs in the key because a class can have other students on another day. Lessons
    // of different subjects share a list when grade, group, shift and day agree.
    const clase = [asignacion.Id_Grado, asignacion.Id_Grupo, asignacion.Id_Turno, fecha].join();
    const alumnos = listas.get(clase) ?? alumnosDelDia(tienda, asignacion, fecha);
    listas.set(clase, alumnos);
    const { presentes, justificados, retardos, enPausa, ausentes } = contarMarcas(tienda, horario, fecha, alumnos);
    // An excused absence counts as attendance here, so it does not lower the percentage. Late
    // students and those on a pass are kept apart as partial.
    return { asistencias: presentes + justificados, parciales: retardos + enPausa, faltas: ausentes };
  };
}

/**
 * Filters the whole timetable by whether the lesson is held on that date, so a day off gives an
 * empty list.
 */
const leccionesDe = (tienda: Tienda, fecha: Dia) =>
  [...tienda.horariosClase.values()].filter((horario) => tienda.esLectivo(horario, fecha));

/**
 * These texts are compared in the code and also sent to the pages, so a change here reaches both,
 * and `PALABRAS` is keyed by them too.
 */
const ESTADOS = { abierta: 'EN_CURSO', pendiente: 'PROGRAMADA', terminada: 'FINALIZADA' };

/** Gives what names a lesson's class, as "5° A Vespertino" where another shift has that letter, too. */
function nombradorDeClases(tienda: Tienda) {
  // Read once for all lessons: `nombreDeGrupo` gets the active classes along with the one it has
  // to name.
  const clases = clasesActivas(tienda);
  return (horario: HorarioClase): string => {
    const clase = tienda.asignacionDe(horario);
    return `${escribirGrado(clase.Id_Grado)} ${nombreDeGrupo(tienda, clase, clases)}`;
  };
}

/** Lists today's lessons: those that run, those that come, those that are over. */
export function clasesDeHoy(tienda: Tienda) {
  const hoy = tienda.reloj.hoy();
  const ahora = hora(tienda.reloj.ahora());
  const contar = contador(tienda);
  const nombrar = nombradorDeClases(tienda);
  // Running lessons rank 0, those still to come or not yet opened 1, the rest 2. A lesson that was
  // not opened before its end keeps the state PROGRAMADA but sinks to the last rank. Within a rank
  // the starting hour decides.
  const orden = (estado: string, { Hora_Fin }: HorarioClase) =>
    estado === ESTADOS.abierta ? 0 : estado === ESTADOS.pendiente && Hora_Fin > ahora ? 1 : 2;
  return leccionesDe(tienda, hoy)
    .map((horario) => {
      const dada = leccionDada(tienda, horario, hoy);
      // The roll stays open for some minutes more.
      const termino = dada?.clase_cerrada || horario.Hora_Fin <= ahora;
      // Without a record for today the lesson is pending, whatever the hour. With one, it is over
      // once the roll is closed or the end hour has come: at 10:00 a lesson that ends at 10:00 is
      // FINALIZADA.
      const estado = !dada ? ESTADOS.pendiente : termino ? ESTADOS.terminada : ESTADOS.abierta;
      const vista = { ...vistaHorario(tienda, horario), grupo: nombrar(horario) };
      return { horario, dada, estado, cuenta: contar(horario, hoy), vista };
    })
    .sort(
      (una, otra) =>
        orden(una.estado, una.horario) - orden(otra.estado, otra.horario) ||
        una.horario.Hora_Inicio.localeCompare(otra.horario.Hora_Inicio),
    );
}

/** Names a lesson's class and its hours. */
const cualYCuando = ({ grupo, Hora_Inicio, Hora_Fin }: ReturnType<typeof vistaHorario>) => ({
  grupo,
  horario: `${Hora_Inicio} - ${Hora_Fin}`,
});

/**
 * The summary covers running lessons, while the list holds all of today's in their order.
 */
export function vistaClasesEnCurso(tienda: Tienda) {
  const clases = clasesDeHoy(tienda);
  const abiertas = clases.filter(({ estado }) => estado === ESTADOS.abierta);
  // Adding up before taking the percentage weighs lessons by their size. One with 10 of 10 and one
  // with 0 of 30 give 25, not the mean of 50.
  const juntas = sumar(abiertas.map(({ cuenta }) => cuenta));
  return {
    resumen: {
      totalClasesActivas: abiertas.length,
      totalEstudiantesPresentes: juntas.asistencias + juntas.parciales,
      porcentajeAsistenciaGlobal: porcentajeDe(juntas),
    },
    clases: clases.map(({ horario, vista, estado, cuenta }) => ({
      nombreMateria: vista.materia,
      nombreProfesor: vista.profesor,
      aula: vista.aula,
      ...cualYCuando(vista),
      Id_Grado: vista.Id_Grado,
      Id_Grupo: tienda.asignacionDe(horario).Id_Grupo,
      Id_Turno: vista.Id_Turno,
      horaInicio: vista.Hora_Inicio,
      horaFin: vista.Hora_Fin,
      estado,
      asistieron: cuenta.asistencias,
      enCurso: cuenta.parciales,
      faltas: cuenta.faltas,
    })),
  };
}

/**
 * Takes the group's name ready made, since the caller's namer has already read the active classes
 * for the whole list.
 */
function vistaIncidencia(
  tienda: Tienda,
  grupo: string,
  { tipo, horario, alumno, descripcion, hora, minutos }: Incidencia,
) {
  const { materia, aula } = vistaHorario(tienda, horario);
  return {
    tipo,
    nombreAlumno: alumno.Nombre_Completo,
    materia,
    aula,
    grupo,
    descripcion,
    hora,
    minutosAusente: minutos,
  };
}

export function vistaIncidencias(tienda: Tienda) {
  const incidencias = incidenciasDe(tienda, tienda.reloj.hoy());
  const nombrar = nombradorDeClases(tienda);
  const cuantas = (buscado: TipoIncidencia) => incidencias.filter(({ tipo }) => tipo === buscado).length;
  return {
    resumen: {
      total: incidencias.length,
      enBanioAhora: cuantas('SALIDA_TEMPORAL'),
      noEntroClase: cuantas('NO_ENTRO_CLASE'),
      salidaSinRetorno: cuantas('SALIDA_SIN_RETORNO'),
      tiempoExcedido: cuantas('TIEMPO_EXCEDIDO'),
    },
    incidencias: incidencias.map((una) => vistaIncidencia(tienda, nombrar(una.horario), una)),
  };
}

/**
 * Lengths in days. The month is four full weeks, so that it divides into groups of seven.
 */
const DIAS = { semana: 7, mes: 28 };

const diaYMes = (fecha: Dia) => fechaDe(fecha).toLocaleDateString('es-MX', { day: 'numeric', month: 'short' });

/** Counts the last seven days one by one, or the last four weeks. Days without classes are left out. */
export function vistaEstadisticas(tienda: Tienda, periodo: keyof typeof DIAS) {
  const contar = contador(tienda);
  const hoy = tienda.reloj.hoy();
  const grupos = new Map<string, Cuenta[]>();
  // Runs from the oldest day to today. The map keeps the order in which names are added, so the
  // statistics come out in order of time.
  for (let antes = DIAS[periodo] - 1; antes >= 0; antes--) {
    const fecha = sumarDias(hoy, -antes);
    // A week gets a name per day. For the month, `antes - (antes % 7) + 6` is the oldest day of a
    // block of seven: 27 down to 21 all give 27, and 20 down to 14 give 20, so a block shares one
    // name and falls into one group.
    const nombre =
      periodo === 'semana'
        ? `${diaSemana(fecha).slice(0, 3)} ${fechaDe(fecha).getDate()}`
        : `Desde el ${diaYMes(sumarDias(hoy, -(antes - (antes % 7) + 6)))}`;
    const cuentas = leccionesDe(tienda, fecha).map((horario) => contar(horario, fecha));
    // Days of the same block are appended to what the group holds. A day without lessons adds
    // nothing, and a block without any gets no row.
    if (cuentas.length) grupos.set(nombre, [...(grupos.get(nombre) ?? []), ...cuentas]);
  }
  const estadisticas = [...grupos].map(([nombre, cuentas]) => ({ periodo: nombre, ...sumar(cuentas) }));
  return { totales: sumar(estadisticas), estadisticas };
}

/**
 * Has no word for PROGRAMADA: the report keeps lessons with a record for today, and those are
 * either running or over.
 */
const PALABRAS: Record<string, string> = { EN_CURSO: 'En curso', FINALIZADA: 'Finalizada' };

/** Reports on the lessons of today that have begun. */
export function vistaReporte(tienda: Tienda) {
  const clases = clasesDeHoy(tienda).filter(({ dada }) => dada);
  const juntas = sumar(clases.map(({ cuenta }) => cuenta));
  return {
    resumen: {
      totalClases: clases.length,
      totalAsistencias: juntas.asistencias + juntas.parciales,
      totalInasistencias: juntas.faltas,
    },
    clases: clases.map(({ vista, estado, cuenta }) => ({
      ...cualYCuando(vista),
      materia: vista.materia,
      profesor: vista.profesor,
      totalEstudiantes: cuenta.asistencias + cuenta.parciales + cuenta.faltas,
      porcentajeAsistencia: porcentajeDe(cuenta),
      estado: PALABRAS[estado],
    })),
  };
}
