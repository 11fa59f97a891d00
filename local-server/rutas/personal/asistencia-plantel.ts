/*
 * Computes the campus attendance figures of the dashboard: today's share, today's totals, and
 * recent days by date or by class. Every route only reads, picking students and days and letting
 * the attendance store judge each day, so the figures follow corrections at the next request.
 * Today comes from the store's clock each time.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { escribirGrado } from '../../../src/runtime/formato/grado';
import { conMiles } from '../../../src/runtime/formato/texto';
import { agruparEnOrden } from '../../agrupar';
import type { Area } from '../../area';
import type { Alumno, Dia, Situacion } from '../../modelo/tipos';
import { datos } from '../../respuestas';
import { contarJornadas, diasEnPuerta, vino } from '../../tienda/asistencia/jornada';
import { leerAlumnos } from '../leer';

/**
 * Turns '2026-10-12' into '12/10/2026'.
 */
const enFecha = (fecha: Dia) => fecha.split('-').reverse().join('/');

export const asistenciaPlantel: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:asistencia_plantel';
  // A missing or unknown shift gives an empty text, so such students still form a group of their
  // own.
  const turnoDe = ({ Id_Turno }: Situacion) => tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '';
  const contarHoy = (alumnos: Alumno[]) => contarJornadas(tienda, alumnos, [tienda.reloj.hoy()]);
  /** Lists the days from so many days ago up to today, the oldest first. */
  const desdeHace = (dias: number) => tienda.reloj.ultimosDias(dias + 1);

  ruta('GET', '/api/asistencia-plantel/ingresaron', PERMISO, () => {
    const { vinieron, total } = contarHoy(leerAlumnos(tienda));
    // The check on total avoids dividing by zero on a day without school. With 450 of 600 students
    // in, the figure is 75.
    return datos({
      PorcentajeIngreso: total ? Math.round((vinieron / total) * 100) : 0,
      Mensaje: total
        ? `${conMiles(vinieron)} de ${conMiles(total)} alumnos han ingresado hoy`
        : 'Hoy no hay clases en el plantel',
    });
  });

  ruta('GET', '/api/asistencia-plantel/kpi', PERMISO, ({ consulta }) => {
    const { ASISTENCIA, RETARDO, FALTA } = contarHoy(leerAlumnos(tienda, consulta));
    return datos({ Puntuales: ASISTENCIA, ConRetraso: RETARDO, Faltaron: FALTA });
  });

  ruta('GET', '/api/asistencia-plantel/asistencia-turno', PERMISO, () =>
    datos(
      agruparEnOrden(leerAlumnos(tienda), turnoDe).map(([Turno, alumnos]) => ({
        Turno,
        TotalAsistencias: contarHoy(alumnos).vinieron,
      })),
    ),
  );

  /** Gives the last seven days with school: others are no absences. */
  ruta('GET', '/api/asistencia-plantel/tendencia-7dias', PERMISO, () => {
    // Takes 31 days, today included, so that seven with school can be found across weekends and
    // holidays.
    const dias = desdeHace(30);
    const alumnos = leerAlumnos(tienda, {}, dias);
    const conClases = dias.flatMap((fecha) => {
      // Counts one day at a time; a total of 0 means nobody had school, and the day is dropped.
      const { total, vinieron, FALTA } = contarJornadas(tienda, alumnos, [fecha]);
      return total ? [{ FechaG: enFecha(fecha), Presentes: vinieron, Faltas: FALTA }] : [];
    });
    // The days run from oldest to newest, so this keeps the latest seven, or fewer if there are
    // not that many.
    return datos(conClases.slice(-7));
  });

  ruta('GET', '/api/asistencia-plantel/grupos', PERMISO, ({ consulta }) => {
    const dias = consulta.periodo === 'Mes' ? desdeHace(30) : desdeHace(6);
    // This text is both the label shown and the key that joins past days to present classes, so
    // both groupings must use it.
    const nombrar = (clase: Situacion) =>
      `${escribirGrado(clase.Id_Grado)} ${tienda.grupos.get(clase.Id_Grupo ?? '')?.Grupo} ${turnoDe(clase)}`;
    // Files each day under the class the student had on that date, so days before a move stay with
    // the old class.
    const porClase = new Map(
      agrupar(diasEnPuerta(tienda, leerAlumnos(tienda, {}, dias), dias), ({ alumno, fecha }) =>
        nombrar(tienda.situacionEn(alumno, fecha)),
      ),
    );
    // The rows come from the students' present classes: one without days shows zeros, and one
    // found only in past days is not listed.
    return datos(
      agruparEnOrden(leerAlumnos(tienda), nombrar).map(([GrupoCompleto]) => {
        const suyos = porClase.get(GrupoCompleto) ?? [];
        // Grupo is the second word of the label, which relies on the grade being written without a
        // space.
        return {
          GrupoCompleto,
          Grupo: GrupoCompleto.split(' ')[1],
          TotalAsistio: suyos.filter(vino).length,
          TotalFalto: suyos.filter(({ estado }) => estado === 'FALTA').length,
        };
      }),
    );
  });
};
