/*
 * Computes the gate figures of a report from days already chosen by the caller. Two sets of days
 * are at work: percentages and absences use all the days given, while arrival times, delays and
 * methods use only the arrivals, which are attended days with a recorded entry time. Breakdowns by
 * date, class, weekday and student regroup the days and count each group with the same helpers.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { agruparEnOrden, promediar } from '../../agrupar';
import type { Acceso } from '../../modelo/asistencia';
import { type Alumno, claveDeClase } from '../../modelo/tipos';
import { diaSemana, horaDe, minutosDe } from '../../reloj';
import { type DiaEnPuerta, vino } from '../../tienda/asistencia/jornada';
import type { Tienda } from '../../tienda/tienda';
import { gradoYGrupo, porAlumno, porcentaje, porcentajeAsistido } from '../recuentos';

/** Figures of some days at the gate, counted from its records. */

const METODOS: Record<Acceso['Metodo_Verificacion'], string> = {
  QR: 'Código QR',
  HUELLA: 'Huella',
  NFC: 'NFC',
  BLE: 'Bluetooth',
  BARRA: 'Código de barras',
  MANUAL: 'Manual',
  DOCENTE: 'Docente',
};

/**
 * These must match the names `diaSemana` returns letter by letter, accents included, or the
 * weekday stays empty. Days at the weekend fall in no row.
 */
const HABILES = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes'];

const cuantos = (dias: DiaEnPuerta[], estado: DiaEnPuerta['estado']) =>
  dias.filter((dia) => dia.estado === estado).length;

/**
 * A day in any other state lands in none of the three counts, though it still belongs to the total
 * behind the percentage.
 */
const contar = (dias: DiaEnPuerta[]) => ({
  Puntuales: cuantos(dias, 'ASISTENCIA'),
  ConRetraso: cuantos(dias, 'RETARDO'),
  Faltas: cuantos(dias, 'FALTA'),
});

const porcentajeDe = (dias: DiaEnPuerta[]): number => porcentajeAsistido(cuantos(dias, 'FALTA'), dias.length);

export const resumenDePlantel = (dias: DiaEnPuerta[]) => ({
  PorcentajeAsistencia: porcentajeDe(dias),
  ...contar(dias),
});

/**
 * Keeps attended days that have an entry time and adds it in minutes. Setting `acceso` again tells
 * the type checker that it is present, so later steps need no null checks.
 */
const llegadasDe = (dias: DiaEnPuerta[]) =>
  dias.flatMap((dia) =>
    vino(dia) && dia.acceso?.Hora_ingreso
      ? [{ ...dia, acceso: dia.acceso, minuto: minutosDe(dia.acceso.Hora_ingreso) }]
      : [],
  );

/** Gives the figures of the cards. `Faltas` counts students, each once, and `inscritos` are those who haven't left. */
export function generalesDePlantel(dias: DiaEnPuerta[], inscritos: Alumno[]) {
  const llegadas = llegadasDe(dias);
  // These delays also feed the maximum, where the leading 0 keeps an empty list from giving minus
  // infinity.
  const retrasos = llegadas.filter(({ estado }) => estado === 'RETARDO').map(({ acceso }) => acceso.Retrasos);
  // Takes several methods so that entries made by a teacher can count as manual. Some methods have
  // no card, so the cards need not add up to all arrivals.
  const por = (...metodos: Acceso['Metodo_Verificacion'][]) =>
    llegadas.filter(({ acceso }) => metodos.includes(acceso.Metodo_Verificacion)).length;
  // Clock times are averaged as minutes: 07:50 and 08:10 are 470 and 490, whose mean 480 is
  // written as 08:00. With no arrivals it stays null, as 0 would read as midnight.
  const llegada = promediar(llegadas.map(({ minuto }) => minuto));
  return {
    PorcentajeAsistencia: porcentajeDe(dias),
    TotalAlumnos: inscritos.length,
    EntradasSinSalida: llegadas.filter(({ acceso }) => !acceso.Hora_salida).length,
    HoraPromedioLlegada: llegada === null ? null : horaDe(llegada),
    AsistenciasConRetraso: retrasos.length,
    PromedioRetrasos: Math.round(promediar(retrasos) ?? 0),
    MaxRetraso: Math.max(0, ...retrasos),
    Faltas: new Set(dias.filter(({ estado }) => estado === 'FALTA').map(({ alumno }) => alumno)).size,
    RegistrosHuella: por('HUELLA'),
    RegistrosQR: por('QR'),
    RegistrosManuales: por('MANUAL', 'DOCENTE'),
    DiasConRegistros: new Set(dias.map(({ fecha }) => fecha)).size,
  };
}

export const tendenciaDePlantel = (dias: DiaEnPuerta[]) =>
  agrupar(dias, ({ fecha }) => fecha).map(([Fecha, suyos]) => ({ Fecha, ...contar(suyos) }));

export function gruposDePlantel(tienda: Tienda, dias: DiaEnPuerta[]) {
  // Each day gets the class its student had on that date, so a student who moved counts in both
  // classes for the days spent there. The first day of a group stands for its class, and `slice`
  // avoids an index that might be undefined.
  const grupos = agruparEnOrden(
    dias.map((uno) => ({ ...uno, clase: tienda.situacionEn(uno.alumno, uno.fecha) })),
    ({ clase }) => claveDeClase(clase),
  ).flatMap(([, suyos]) => suyos.slice(0, 1).map(({ clase }) => ({ clase, suyos })));
  const clases = grupos.map(({ clase }) => clase);
  return grupos.map(({ clase, suyos }) => ({
    ...gradoYGrupo(tienda, clase, clases),
    ...contar(suyos),
  }));
}

export const metodosDePlantel = (dias: DiaEnPuerta[]) =>
  agrupar(llegadasDe(dias), ({ acceso }) => METODOS[acceso.Metodo_Verificacion])
    .map(([Metodo, suyas]) => ({ Metodo, Total: suyas.length }))
    .sort((uno, otro) => otro.Total - uno.Total);

const MEDIA_HORA = 30;

/**
 * Rounds each arrival down to its half hour: 07:50 is minute 470, 470 % 30 is 20, and 450 gives
 * the slot 07:30. Slots without arrivals do not appear.
 */
export const llegadasPorFranja = (dias: DiaEnPuerta[]) =>
  agruparEnOrden(llegadasDe(dias), ({ minuto }) => horaDe(minuto - (minuto % MEDIA_HORA))).map(([Franja, suyas]) => {
    const { Puntuales, ConRetraso } = contar(suyas);
    return { Franja, Puntuales, ConRetraso };
  });

/** Gives attendance by weekday. Days that did not come yet have no percentage. */
export const semanaDePlantel = (dias: DiaEnPuerta[]) =>
  HABILES.map((DiaSemana) => {
    // Pools that weekday over all the weeks given, so several Mondays make a single figure.
    const suyos = dias.filter(({ fecha }) => diaSemana(fecha) === DiaSemana);
    return { DiaSemana, PorcentajeAsistencia: suyos.length ? porcentajeDe(suyos) : null };
  });

/**
 * Ranks by the number of absences, with delays to break ties. Somebody with 4 absences in 40 days
 * therefore comes before somebody with 3 in 4, although the percentage of the second is far
 * higher.
 */
export const rankingDePlantel = (tienda: Tienda, dias: DiaEnPuerta[]) =>
  porAlumno(tienda, dias, (suyos) => {
    const { Faltas, ConRetraso } = contar(suyos);
    return { Faltas, Retardos: ConRetraso, PorcentajeInasistencia: porcentaje(Faltas, suyos.length) };
  })
    .filter(({ Faltas }) => Faltas > 0)
    .sort((uno, otro) => otro.Faltas - uno.Faltas || otro.Retardos - uno.Retardos);
