/*
 * Turns class marks that the caller has already chosen into report figures: totals, a trend by
 * day, and breakdowns by subject, teacher, state, method and student. One shared count of states
 * feeds the totals and percentages, so the breakdowns agree on what an absence is. Subject,
 * teacher and method are not part of a mark here and are looked up in the store through its
 * lesson.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { agruparEnOrden } from '../../agrupar';
import { marcaDe } from '../../tienda/asistencia/asistencia';
import type { MarcaEnClase } from '../../tienda/asistencia/marcas-en-clase';
import type { Tienda } from '../../tienda/tienda';
import { contarEstados, porAlumno, porcentaje, porcentajeAsistido } from '../recuentos';

/** Figures of some days' lessons, counted from their marks. */

function contar(marcas: MarcaEnClase[]) {
  const { presentes, ausentes, retardos, justificados } = contarEstados(marcas);
  return { Asistencias: presentes, Retardos: retardos, Justificados: justificados, Inasistencias: ausentes };
}

/**
 * Only absences go in as missed; late and justified marks stay in the total without lowering the
 * figure.
 */
const porcentajeDe = (marcas: MarcaEnClase[]): number =>
  porcentajeAsistido(contar(marcas).Inasistencias, marcas.length);

/**
 * Dates are text, so the set compares them by value and a day with many marks counts once.
 */
export const generalesDeClases = (marcas: MarcaEnClase[]) => ({
  PorcentajeAsistencia: porcentajeDe(marcas),
  DiasConClases: new Set(marcas.map(({ fecha }) => fecha)).size,
  ...contar(marcas),
});

/**
 * Justified marks are left out of each day's figures, so the three numbers can add up to less than
 * the day's marks.
 */
export const tendenciaDeClases = (marcas: MarcaEnClase[]) =>
  agrupar(marcas, ({ fecha }) => fecha).map(([Fecha, suyas]) => {
    const { Asistencias, Retardos, Inasistencias } = contar(suyas);
    return { Fecha, Asistencias, Retardos, Inasistencias };
  });

export const materiasDeClases = (tienda: Tienda, marcas: MarcaEnClase[]) =>
  agruparEnOrden(marcas, ({ horario }) => tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia)).map(
    ([Materia, suyas]) => ({
      Materia,
      PorcentajeAsistencia: porcentajeDe(suyas),
      Inasistencias: contar(suyas).Inasistencias,
    }),
  );

/**
 * Asks who gave the lesson on that very date, so one timetable slot can be split between teachers.
 * Lessons with nobody found share one group instead of being dropped.
 */
export const profesoresDeClases = (tienda: Tienda, marcas: MarcaEnClase[]) =>
  agruparEnOrden(marcas, ({ horario, fecha }) => tienda.quienLaDio(horario, fecha) ?? '').map(([Profesor, suyas]) => ({
    Profesor,
    PorcentajeAsistencia: porcentajeDe(suyas),
  }));

/**
 * The four rows come out even when a total is zero, in this fixed order.
 */
export function estadosDeClases(marcas: MarcaEnClase[]) {
  const { Asistencias, Inasistencias, Retardos, Justificados } = contar(marcas);
  return [
    { Estado: 'Asistencias', Total: Asistencias },
    { Estado: 'Inasistencias', Total: Inasistencias },
    { Estado: 'Retardos', Total: Retardos },
    { Estado: 'Justificadas', Total: Justificados },
  ];
}

const METODOS: Record<string, string> = { MANUAL: 'Manual', QR: 'Código QR', AUTOMATICO: 'Cierre automático' };

/**
 * A mark with no stored record or method counts as manual, and a method without a label is shown
 * under its own key, so the totals add up to the number of marks given.
 */
export const metodosDeClases = (tienda: Tienda, marcas: MarcaEnClase[]) =>
  agrupar(marcas, ({ horario, fecha, alumno }) => marcaDe(tienda, horario, fecha, alumno)?.metodo ?? 'MANUAL')
    .map(([metodo, suyas]) => ({ Metodo: METODOS[metodo] ?? metodo, Total: suyas.length }))
    .sort((uno, otro) => otro.Total - uno.Total);

/**
 * Students without absences are dropped. The order goes by absences and only then by late
 * arrivals: 5 absences and 1 delay come before 4 absences and 9 delays. The percentage is shown
 * but has no say in the order.
 */
export const rankingDeClases = (tienda: Tienda, marcas: MarcaEnClase[]) =>
  porAlumno(tienda, marcas, (suyas) => {
    const { Inasistencias, Retardos } = contar(suyas);
    const PorcentajeInasistencia = porcentaje(Inasistencias, suyas.length);
    return { TotalClases: suyas.length, Inasistencias, Retardos, PorcentajeInasistencia };
  })
    .filter(({ Inasistencias }) => Inasistencias > 0)
    .sort((una, otra) => otra.Inasistencias - una.Inasistencias || otra.Retardos - una.Retardos);
