/*
 * Builds the dashboard's daily diagnosis out of figures the program already has. analizar combines
 * the directors' view, today's incidents, the groups with low attendance and the students at
 * critical risk into one object with ready sentences. The route keeps the last result and hands it
 * to everybody until it is too old or a refresh is asked for. The findings alone change form with
 * the role of whoever asks.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { TODO_HOY } from '../../tienda/ambito';
import { incidenciasDe } from '../../tienda/asistencia/incidencias';
import { evaluarRiesgos } from '../../tienda/riesgo/riesgo';
import { bajo } from '../../vistas/nombres';
import { clasesDeHoy, porcentajeDe, sumar } from '../../vistas/personal/asistencia-clases';
import { vistaDirectivo } from '../../vistas/personal/monitoreo-directivo';
import { leerAlumnos } from '../leer';

/**
 * Percentage below which a group's attendance is reported. A group at exactly 85 is not.
 */
const ATENCION = 85;
const GRUPOS = 3;

/** How long an analysis serves everybody, unless somebody wants it anew: each one costs. */
const SIRVE_MS = 5 * 60_000;

/** What a school without any timetable is told, in the order in which each step needs the one before. */
const PRIMEROS_PASOS =
  'Empieza en Académico: grados, grupos y turnos en «Gestión académica», y el año en «Ciclos escolares». Sigue en Comunidad con «Alumnos» y «Plantilla docente». Al final, «Horarios clases».';

const PERMISOS = [
  'personal:dash_ai_diagnostico',
  'personal:dash_ai_anomalias',
  'personal:dash_ai_predictivo_ews',
  'personal:asistencia_clases',
] as const;

/** Stands in for an AI that analyses the school's day: here it follows from the day's figures. */
export const diagnostico: Area = ({ ruta, tienda }) => {
  // Finds the groups with the lowest attendance today, worst first. Sorting comes before the cut,
  // so of five low groups the three lowest remain.
  const gruposBajos = () => {
    // A class that has not been given yet says nothing about attendance, so it stays out of the
    // percentages.
    const empezadas = clasesDeHoy(tienda).filter(({ dada }) => dada);
    return agrupar(empezadas, ({ vista }) => vista.grupo)
      .map(([grupo, suyas]) => ({ grupo, asistencia: porcentajeDe(sumar(suyas.map(({ cuenta }) => cuenta))) }))
      .filter(({ asistencia }) => asistencia < ATENCION)
      .sort((uno, otro) => uno.asistencia - otro.asistencia)
      .slice(0, GRUPOS);
  };

  function analizar() {
    const { saludInstitucional, estudiantes } = vistaDirectivo(tienda, TODO_HOY);
    // Compares with null because 0 is a real figure: a day on which nobody came must read 0%, not
    // "no classes yet".
    const asistencia =
      estudiantes.asistenciaPct === null
        ? 'Hoy todavía no hay clases.'
        : `La asistencia a las clases de hoy es del ${estudiantes.asistenciaPct}%.`;
    const incidencias = incidenciasDe(tienda, tienda.reloj.hoy());
    const bajos = gruposBajos();
    // The list is sorted upwards, so its first group is the one most in need of a visit. With no
    // low group this is undefined, and the advice is to carry on as usual.
    const [primero] = bajos;
    const seguimiento = primero
      ? {
          accion: `Visitar al grupo ${primero.grupo} y avisar a sus tutores.`,
          impacto: 'Recupera la asistencia de las últimas horas',
        }
      : { accion: 'Mantener el seguimiento habitual de las clases.', impacto: 'La asistencia se conserva' };
    // Either timetable is enough. Only when both are empty do the first steps replace the advice
    // on attendance.
    const tieneHorario = tienda.horariosClase.size || tienda.horariosPlantel.size; // some schools use the gate alone
    const recomendacion = tieneHorario
      ? seguimiento
      : { accion: PRIMEROS_PASOS, impacto: 'Con eso ya se puede pasar lista' };
    return {
      saludInstitucional: { score: saludInstitucional.score, resumen: asistencia },
      insights: {
        asistencia,
        riesgo: `Se registran ${incidencias.length} incidencias en aula.`,
        operativo: recomendacion.accion,
      },
      resumenEjecutivo: `${asistencia} Se registran ${incidencias.length} incidencias en aula.`,
      ...bajo(recomendacion, 'recomendacionDirectiva', 'recomendacionPrioritaria'),
      anomalias: bajos.map(({ grupo, asistencia }) => ({
        grupo,
        descripcion: `Asistencia del ${asistencia}%, por debajo del ${ATENCION}%.`,
        sugerencia: 'Revisar la bitácora del grupo con su tutor.',
      })),
      alertasCriticas: evaluarRiesgos(tienda, leerAlumnos(tienda))
        .filter(({ nivel }) => nivel === 'CRITICO')
        .map(({ alumno }) => ({ Id_Alumnado: alumno.Id_Alumnado, Nombre_Completo: alumno.Nombre_Completo })),
    };
  }

  // One analysis shared by all who ask, whatever their role. It lives in memory and starts out
  // empty, so the first request has to compute it.
  let ultimo: { hecho: number; analisis: ReturnType<typeof analizar> } | undefined;

  ruta('GET', '/api/dashboard/ai-diagnostico', PERMISOS, ({ quien, consulta }) => {
    const ahora = tienda.reloj.ahora().getTime();
    // Only the text "true" forces a new analysis. One that is exactly five minutes old is still
    // served.
    if (!ultimo || consulta.refresh === 'true' || ahora - ultimo.hecho > SIRVE_MS)
      ultimo = { hecho: ahora, analisis: analizar() };
    // Copies the rest into a new object, so reshaping the findings for one role leaves the shared
    // analysis as it was.
    const { insights, ...analisis } = ultimo.analisis;
    const enLista = Object.values(insights).map((descripcion) => ({ descripcion }));
    // An AI doesn't always write its findings in the same form.
    return datos({ ...analisis, insights: quien.persona.Id_ROL === '3' ? enLista : insights });
  });
};
