/*
 * Works out the school's attendance for the staff home from two sources, days at the gate and
 * marks in lessons. Both are first reduced to the same record, one per student and day, so that
 * sums, trends, class rankings and alerts can treat them alike. Percentages are taken after adding
 * up the counts, so a day with more lessons weighs more. Whole-school figures include students who
 * left during the month, while alerts and class rankings keep only those still enrolled.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { decirGrupo } from '../../../src/runtime/formato/grado';
import { agruparEnOrden } from '../../agrupar';
import { type Alumno, claveDeClase, type Dia, type Situacion } from '../../modelo/tipos';
import { diaSemana, fechaDe, sumarDias } from '../../reloj';
import { diasEnPuerta, jornadaDe, vino } from '../../tienda/asistencia/jornada';
import { asistio, recorrerMarcas } from '../../tienda/asistencia/marcas-en-clase';
import { pesoDeDias } from '../../tienda/riesgo/riesgo';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { bajo } from '../nombres';
import { porcentaje, porcentajeAsistido } from '../recuentos';

/** Attendance of the whole school, for the staff home. */

interface Cuenta {
  asistencias: number;
  faltas: number;
  /**
   * Not always the sum of the other two: a day at the gate that is neither attended nor an absence
   * adds to this alone.
   */
  total: number;
}

/** A day of one student: at the gate, or all its lessons together. */
interface Asistencia extends Cuenta {
  alumno: Alumno;
  fecha: Dia;
}

/**
 * Counts today, so windows start at today plus `1 - SEMANA`: on the 13th, the week begins on the
 * 7th.
 */
const SEMANA = 7;
export const MES = 30;

/** Absences in a hundred days or lessons from which on a student is about to fail. */
const EN_RIESGO = 20;

/** Absences in a hundred with which somebody should look at the student. */
const POR_VIGILAR = 10;

/**
 * A day at the gate weighs exactly 1 in the total, whereas a day of lessons weighs as many as it
 * had marks.
 */
export const enPuerta = (tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): Asistencia[] =>
  diasEnPuerta(tienda, alumnos, fechas).map(({ alumno, fecha, estado }) => ({
    alumno,
    fecha,
    asistencias: Number(vino({ estado })),
    faltas: Number(estado === 'FALTA'),
    total: 1,
  }));

export function enClases(tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): Asistencia[] {
  // Setting up a map for each date beforehand makes the result follow the order of `fechas`,
  // whatever order the marks arrive in. Students are keyed by object, not by id.
  const porDia = new Map(fechas.map((fecha) => [fecha, new Map<Alumno, Asistencia>()]));
  recorrerMarcas(tienda, alumnos, fechas, (alumno, estado, fecha) => {
    const delDia = porDia.get(fecha);
    // The first mark of a student's day starts his record and later ones add to it: six lessons
    // with one missed end as 5 attended, 1 absent and 6 in total. A day without marks leaves no
    // record.
    const suya = delDia?.get(alumno) ?? { alumno, fecha, asistencias: 0, faltas: 0, total: 0 };
    suya.total++;
    // There is no third outcome here, so any mark that `asistio` turns down is an absence.
    if (asistio({ estado })) suya.asistencias++;
    else suya.faltas++;
    delDia?.set(alumno, suya);
  });
  return [...porDia.values()].flatMap((delDia) => [...delDia.values()]);
}

/**
 * Attendance is worked out from the absences, not from the days attended. With 18 attended and 1
 * absence in 20, it is 95 and not 90, as the remaining day is not held against the student.
 */
export function contar(dias: Asistencia[]) {
  const cuenta: Cuenta = { asistencias: 0, faltas: 0, total: 0 };
  for (const { asistencias, faltas, total } of dias) {
    cuenta.asistencias += asistencias;
    cuenta.faltas += faltas;
    cuenta.total += total;
  }
  return {
    ...cuenta,
    asistencia: porcentajeAsistido(cuenta.faltas, cuenta.total),
    inasistencia: porcentaje(cuenta.faltas, cuenta.total),
  };
}

/**
 * Comparing text is enough because dates are written with the year first, then month and day. The
 * first day itself is included.
 */
export const desde = (dias: Asistencia[], primero: Dia) => dias.filter(({ fecha }) => fecha >= primero);

/** Gives the attendance since a day, or nothing while nobody has come or is missing: that is no zero. */
function asistenciaDesde(dias: Asistencia[], primero: Dia): number | null {
  const suyos = desde(dias, primero);
  return suyos.length ? contar(suyos).asistencia : null;
}

function resumir(tienda: Tienda, dias: Asistencia[], esDiaNoLaborable: boolean) {
  const hoy = tienda.reloj.hoy();
  return {
    hoy: asistenciaDesde(dias, hoy),
    semana: asistenciaDesde(dias, sumarDias(hoy, 1 - SEMANA)),
    mes: asistenciaDesde(dias, ''),
    esDiaNoLaborable,
  };
}

/** Gives the last seven days with school: others are no absences. */
const tendencia = (dias: Asistencia[]) =>
  agrupar(dias, ({ fecha }) => fecha)
    .slice(-SEMANA)
    .map(([fecha, suyos]) => {
      // The label joins the first three letters of the weekday and the day of the month, as in
      // `Lun 13`.
      const { asistencia, asistencias, faltas } = contar(suyos);
      return {
        DiaSemana: `${diaSemana(fecha).slice(0, 3)} ${fechaDe(fecha).getDate()}`,
        PorcentajeAsistencia: asistencia,
        TotalAsistencias: asistencias,
        TotalFaltas: faltas,
      };
    });

/**
 * Groups by class key and takes the class itself from the first member, as all members share that
 * key. `slice` and `map` spare a check for an undefined first element.
 */
const porClase = <Uno>(lista: Uno[], claseDe: (uno: Uno) => Situacion) =>
  agruparEnOrden(lista, (uno) => claveDeClase(claseDe(uno))).flatMap(([, suyos]) =>
    suyos.slice(0, 1).map((uno) => ({ clase: claseDe(uno), suyos })),
  );

/**
 * Covers the last seven days and puts the lowest attendance first. The class is the one held on
 * each date, so a student who moved counts for both.
 */
const grupos = (tienda: Tienda, dias: Asistencia[]) =>
  porClase(desde(dias, sumarDias(tienda.reloj.hoy(), 1 - SEMANA)), ({ alumno, fecha }) =>
    tienda.situacionEn(alumno, fecha),
  )
    .map(({ clase, suyos }) => {
      const { asistencia, asistencias, total } = contar(suyos);
      return {
        ...nombresDeClase(tienda, clase),
        PorcentajeAsistencia: asistencia,
        TotalEsperado: total,
        TotalAsistencias: asistencias,
      };
    })
    .sort((uno, otro) => uno.PorcentajeAsistencia - otro.PorcentajeAsistencia);

/**
 * `dias` is the number of daily records, while `total` may be higher for lessons, as a day can
 * hold several. The id is made text to serve as the grouping key.
 */
const porAlumno = (dias: Asistencia[]) =>
  agrupar(dias, ({ alumno }) => String(alumno.Id_Alumnado)).flatMap(([, suyos]) =>
    suyos.slice(0, 1).map(({ alumno }) => ({ alumno, dias: suyos.length, ...contar(suyos) })),
  );

/**
 * The share of absences is scaled by a weight for the number of days before it meets the limit. At
 * 30 per cent and a weight of 0.5, the result is 15 and the student is not listed.
 */
const enRiesgo = (asistencias: Asistencia[]) =>
  porAlumno(asistencias).filter(({ inasistencia, dias }) => inasistencia * pesoDeDias(dias) >= EN_RIESGO);

function alertas(tienda: Tienda, plantel: Asistencia[], clases: Asistencia[]) {
  const [dePlantel, deClases] = [enRiesgo(plantel), enRiesgo(clases)];
  // A student in both lists appears here twice, once for each source, and is grouped by his
  // present class.
  const deAlguna = porClase([...dePlantel, ...deClases], ({ alumno }) => alumno);
  // Tells the two entries of one student apart by object identity, so entries must not be copied
  // on the way. With 3 at the gate, 2 in lessons and one student in both, the totals are 3, 2 and
  // 4 overall.
  const cuantos = (suyos: { alumno: Alumno }[], lista: { alumno: Alumno }[]) =>
    suyos.filter((uno) => lista.includes(uno)).length;
  return {
    total: new Set([...dePlantel, ...deClases].map(({ alumno }) => alumno)).size,
    totalPlantel: dePlantel.length,
    totalClase: deClases.length,
    gruposEnRiesgo: deAlguna.map(({ clase, suyos }) => {
      const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, clase);
      return {
        NombreGrupo: decirGrupo(Grupo),
        Grado: NomGrado,
        Turno,
        AlertasPlantel: cuantos(suyos, dePlantel),
        AlertasClase: cuantos(suyos, deClases),
      };
    }),
  };
}

/** Gives the school's attendance. Who has left this month, `delMes`, still counts in the days until then. */
export function vistaEstadisticas(tienda: Tienda, alumnos: Alumno[], delMes: Alumno[]) {
  const hoy = tienda.reloj.hoy();
  const dias = tienda.reloj.ultimosDias(MES);
  const plantel = enPuerta(tienda, delMes, dias);
  const clases = enClases(tienda, delMes, dias);
  // Membership goes by object, so `alumnos` and `delMes` must hold the same student objects; equal
  // copies would drop out of the alerts and rankings.
  const inscritos = new Set(alumnos);
  const deInscritos = (suyos: Asistencia[]) => suyos.filter(({ alumno }) => inscritos.has(alumno));
  // Today is a school day at the gate if at least one enrolled student is expected, and for
  // lessons if at least one timetable slot is held. The two can differ, so each summary gets its
  // own flag.
  const hayPlantel = alumnos.some((alumno) => jornadaDe(tienda, alumno, hoy));
  const hayClases = [...tienda.horariosClase.values()].some((horario) => tienda.esLectivo(horario, hoy));
  return {
    alertasCriticas: alertas(tienda, deInscritos(plantel), deInscritos(clases)),
    asistenciaPlantel: resumir(tienda, plantel, !hayPlantel),
    asistenciaClases: resumir(tienda, clases, !hayClases),
    tendenciaPlantel: tendencia(plantel),
    tendenciaClases: tendencia(clases),
    gruposCriticosPlantel: grupos(tienda, deInscritos(plantel)),
    gruposCriticosClases: grupos(tienda, deInscritos(clases)),
  };
}

/** Lists who has missed most of so many days at the gate, the worst first. */
export const vistaAlumnosEnRiesgo = (tienda: Tienda, alumnos: Alumno[], dias: number) =>
  porAlumno(enPuerta(tienda, alumnos, tienda.reloj.ultimosDias(dias)))
    .filter(({ inasistencia }) => inasistencia > POR_VIGILAR)
    .sort((uno, otro) => uno.asistencia - otro.asistencia)
    .map(({ alumno, asistencia, faltas }) => {
      // Names the present class, not the one held on the days missed. Unlike the alerts, this list
      // applies no weight for few days, and exactly 10 per cent of absences is not enough to be on
      // it.
      const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, alumno);
      return {
        Id_Alumnado: alumno.Id_Alumnado,
        ...bajo(alumno.Nombre_Completo, 'Nombre_Completo', 'NombreAlumno'),
        ...bajo(alumno.Nro_de_Control, 'Nro_de_Control', 'NroControl'),
        ...bajo(NomGrado, 'NomGrado', 'Grado'),
        Grupo,
        Turno,
        ...bajo(asistencia, 'PorcentajeAsistencia', 'Porcentaje_Asistencia'),
        ...bajo(faltas, 'TotalFaltas', 'Total_Faltas'),
      };
    });
