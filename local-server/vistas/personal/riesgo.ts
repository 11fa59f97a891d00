/*
 * Shapes risks that were calculated elsewhere into what staff and students are shown: the
 * dashboard, one student's profile, the runs of the calculation and its settings. Small helpers
 * count, average and round over a list of risks, and a single student goes through the same
 * attendance helper as a list of one. Many values go through `bajo` with more than one name, so a
 * renamed or dropped key can matter to readers of either name. The dashboard relies on the order
 * in which its caller hands over the students.
 */
import { agruparEnOrden, promediar, sumar } from '../../agrupar';
import type { AjustesDeRiesgo, Ejecucion, Intervencion, NivelRiesgo } from '../../modelo/riesgo';
import { type Alumno, claveDeClase, type Dia, type Momento, nombreDeTutor } from '../../modelo/tipos';
import { esActiva, intervencionesDe } from '../../tienda/riesgo/intervenciones';
import { historialDe } from '../../tienda/riesgo/motor';
import type { Riesgo } from '../../tienda/riesgo/riesgo';
import type { Tienda } from '../../tienda/tienda';
import { identidadDe } from '../identidad';
import { bajo } from '../nombres';
import { porcentaje, porcentajeAsistido } from '../recuentos';

/**
 * Turns `2026-10-13` into `13/10/2026` by moving text around. No Date object is involved, so no
 * time zone can shift the day.
 */
const escribirDia = (dia: Dia) => dia.split('-').reverse().join('/');

/** `13/10/2026 10:20` */
const escribirMomento = (momento: Momento) => `${escribirDia(momento.slice(0, 10))} ${momento.slice(11, 16)}`;

/**
 * Keeps two decimals: 66.6667 becomes 66.67.
 */
const redondear = (valor: number) => Math.round(valor * 100) / 100;

/**
 * The grade goes out as its id, while group and shift are looked up by name. An id the store does
 * not know gives null instead of an error.
 */
const claseDe = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Alumno) => ({
  Grado: Id_Grado,
  Grupo: tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? null,
  Turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? null,
});

/** Gives these students' attendance in per cent, or nothing before their first day or lesson. */
function asistencia(riesgos: Riesgo[], donde: 'plantel' | 'clases'): number | null {
  // Adds up days before dividing, so each student weighs by the days he had. With 2 absences in 10
  // days and none in 90, the result is 98, whereas the mean of the two percentages would be 90.
  const total = sumar(riesgos, (riesgo) => riesgo[donde].total);
  const faltas = sumar(riesgos, (riesgo) => riesgo[donde].faltas);
  return total ? porcentajeAsistido(faltas, total) : null;
}

/**
 * Pools all the grades, so a student with more of them weighs more. Without grades it gives null.
 */
const calificacion = (riesgos: Riesgo[]) => promediar(riesgos.flatMap(({ calificaciones }) => calificaciones));
/**
 * Here each student counts once, whatever his number of days or grades, and an empty list gives 0.
 */
const puntuacion = (riesgos: Riesgo[]) => redondear(promediar(riesgos.map(({ score }) => score)) ?? 0);

/** Tells whether staff see to all that was asked for. */
const estaAtendido = ({ conIntervencion, pideApoyo }: Riesgo) => conIntervencion && !pideApoyo;

/**
 * Counts whichever alerts are set, so a new key in `alertas` raises this number without a change
 * here.
 */
const alertasDe = ({ alertas }: Riesgo) => Object.values(alertas).filter(Boolean).length;

/** A student as the lists of early warning have him. */
export const vistaAlumnoEnRiesgo = (tienda: Tienda, riesgo: Riesgo) => ({
  ...identidadDe(riesgo.alumno),
  ...claseDe(tienda, riesgo.alumno),
  Score_Total: riesgo.score,
  Nivel_Riesgo: riesgo.nivel,
  Pct_Asistencia_Plantel: asistencia([riesgo], 'plantel'),
  Retardos_Plantel: riesgo.plantel.retardos,
  ...bajo(riesgo.promedio, 'Promedio_General', 'Promedio_Cal'),
  Incidencias_Conducta: riesgo.conducta.incidencias,
  Observaciones_Docente: riesgo.conducta.observaciones,
  Total_Incidencias: riesgo.conducta.incidencias,
  Score_Pilar_C: riesgo.factores.conducta,
  Monto_Deuda: riesgo.deuda,
  ...bajo(alertasDe(riesgo), 'Total_Alertas_Activas', 'Alertas_Activas'),
  Tiene_Intervencion_Activa: estaAtendido(riesgo),
});

const cuantos = (riesgos: Riesgo[], cumple: (riesgo: Riesgo) => boolean) => riesgos.filter(cumple).length;
const en = (riesgos: Riesgo[], buscado: NivelRiesgo) => cuantos(riesgos, ({ nivel }) => nivel === buscado);
/**
 * High and critical count together: 3 and 1 among 40 students make 10 per cent.
 */
const parteEnRiesgo = (riesgos: Riesgo[]) => porcentaje(en(riesgos, 'ALTO') + en(riesgos, 'CRITICO'), riesgos.length);

/**
 * All the risks given count as active and as having an index, since both figures are the length of
 * the list. A student with an intervention who still asks for support is not in
 * `Con_Intervencion_Activa`, because `estaAtendido` wants both conditions. Attendance and grades
 * may be null when there is nothing to average, but the mean score is then 0.
 */
const vistaCifras = (riesgos: Riesgo[]) => ({
  Total_Activos: riesgos.length,
  ...bajo(riesgos.length, 'Alumnos_Con_Indice', 'Con_Indice'),
  ...bajo(en(riesgos, 'SIN_RIESGO'), 'N_Sin_Riesgo', 'Sin_Riesgo'),
  ...bajo(en(riesgos, 'BAJO'), 'N_Riesgo_Bajo', 'Riesgo_Bajo'),
  ...bajo(en(riesgos, 'MEDIO'), 'N_Riesgo_Medio', 'Riesgo_Medio'),
  ...bajo(en(riesgos, 'ALTO'), 'N_Riesgo_Alto', 'Riesgo_Alto'),
  ...bajo(en(riesgos, 'CRITICO'), 'N_Riesgo_Critico', 'Riesgo_Critico'),
  Pct_En_Riesgo_Alto_O_Critico: parteEnRiesgo(riesgos),
  Requieren_Intervencion: cuantos(riesgos, ({ sinAtencion }) => sinAtencion),
  Con_Intervencion_Activa: cuantos(riesgos, estaAtendido),
  Urgentes_Sin_Atencion: cuantos(riesgos, ({ nivel, sinAtencion }) => nivel === 'CRITICO' && sinAtencion),
  ...bajo(asistencia(riesgos, 'plantel'), 'Asistencia_Promedio_Plantel', 'Prom_Asistencia_Plantel'),
  ...bajo(asistencia(riesgos, 'clases'), 'Asistencia_Promedio_Clases', 'Prom_Asistencia_Clases'),
  ...bajo(calificacion(riesgos), 'Promedio_Academico_Institucional', 'Prom_Calificacion', 'Promedio_General'),
  ...bajo(puntuacion(riesgos), 'Score_Riesgo_Promedio', 'Score_Promedio'),
  ...bajo(
    cuantos(riesgos, ({ alertas }) => alertas.faltasSeguidas),
    'Total_Alertas_Asistencia',
    'Alerta_Faltas_Consec',
  ),
  ...bajo(
    cuantos(riesgos, ({ alertas }) => alertas.academica),
    'Total_Alertas_Academicas',
    'Alerta_Reprobacion',
  ),
  ...bajo(
    cuantos(riesgos, ({ alertas }) => alertas.deuda),
    'Total_Alertas_Financieras',
    'Alerta_Deuda',
  ),
  ...bajo(
    cuantos(riesgos, ({ alertas }) => alertas.ausencia),
    'Total_Alertas_Ausencia_Prolongada',
    'Alerta_Ausencia_Prolongada',
  ),
});

/**
 * Expects risks of a single class, since the class is read from the first one. For an empty list
 * the spread adds no class columns at all.
 */
const vistaGrupo = (tienda: Tienda, riesgos: Riesgo[]) => ({
  ...(riesgos[0] && claseDe(tienda, riesgos[0].alumno)),
  Sin_Riesgo: en(riesgos, 'SIN_RIESGO'),
  Riesgo_Bajo: en(riesgos, 'BAJO'),
  Riesgo_Medio: en(riesgos, 'MEDIO'),
  Riesgo_Alto: en(riesgos, 'ALTO'),
  Riesgo_Critico: en(riesgos, 'CRITICO'),
  Total_Alumnos_Grupo: riesgos.length,
  Score_Promedio: puntuacion(riesgos),
  ...bajo(asistencia(riesgos, 'plantel'), 'Asistencia_Promedio', 'Prom_Asistencia'),
  ...bajo(calificacion(riesgos), 'Promedio_Academico', 'Prom_Calificacion'),
  Pct_Grupo_En_Riesgo: parteEnRiesgo(riesgos),
});

/**
 * Length of the list of worst cases. The cut comes after the filter and keeps the first ones, so
 * it picks the right students only if the list arrives with the worst first. The figures by group
 * leave out students who are not `Activo`, while the overall figures take in everyone given.
 */
const CRITICOS = 10;

/** Tells how the whole school stands. The students come with the worst first. */
export const vistaTablero = (tienda: Tienda, riesgos: Riesgo[]) => ({
  kpis: vistaCifras(riesgos),
  topCriticos: riesgos
    .filter(({ nivel }) => nivel === 'CRITICO' || nivel === 'ALTO')
    .slice(0, CRITICOS)
    .map((riesgo) => vistaAlumnoEnRiesgo(tienda, riesgo)),
  metricasPorGrupo: agruparEnOrden(
    riesgos.filter(({ alumno }) => alumno.Estado_Alu === 'Activo'),
    ({ alumno }) => claveDeClase(alumno),
  ).map(([, suyos]) => vistaGrupo(tienda, suyos)),
});

/**
 * Only the start is rewritten for reading; counts and duration go out as the run holds them.
 */
export const vistaEjecucion = (una: Ejecucion) => ({
  Fecha_Inicio_MX: escribirMomento(una.inicio),
  Tipo_Ejecucion: una.tipo,
  Alumnos_Procesados: una.procesados,
  Riesgo_Alto: una.altos,
  Riesgo_Critico: una.criticos,
  Escaladas: una.escaladas,
  Duracion_Segundos: una.segundos,
  Ejecutado_Por: una.quien,
});

/**
 * Flattens the nested weights into one level of keys, with the thresholds beside them and no
 * rounding or conversion.
 */
export const vistaAjustes = ({ pesos, diasAnalisis, faltasSeguidas, deuda, diasSinAsistir }: AjustesDeRiesgo) => ({
  Peso_AsisPlantel: pesos.plantel,
  Peso_AsisClases: pesos.clases,
  Peso_Cal: pesos.calificaciones,
  ...bajo(pesos.reprobadas, 'Peso_MatRep', 'Peso_MateriaRep'),
  Peso_Deuda: pesos.deuda,
  ...bajo(pesos.conducta, 'Peso_Inc', 'Peso_Incidencias'),
  Dias_Analisis: diasAnalisis,
  Faltas_Consec_Umbral: faltasSeguidas,
  Monto_Deuda_Umbral: deuda,
  Dias_Ausente_Umbral: diasSinAsistir,
});

/**
 * The lookup may find nothing for an outcome that is not listed here, and the account then simply
 * leaves that part out.
 */
const AVANCES: Record<string, string | undefined> = {
  MEJORIA: 'Mejoría',
  SIN_CAMBIO: 'Sin cambio',
  DETERIORO: 'Deterioro',
};

/** Tells what was done, and what has come of it since: whoever takes the case over reads it here. */
function relatoDe(una: Intervencion): string | null {
  // Each follow-up becomes one line such as `13/10/2026 10:20 · Mejoría · ` and its description.
  // Empty parts are removed before joining, so no stray separator is left.
  const seguimientos = una.seguimientos.map(({ fecha, descripcion, avance }) =>
    [escribirMomento(fecha), AVANCES[avance], descripcion].filter(Boolean).join(' · '),
  );
  // The next follow-up is mentioned only while the intervention is active, since a closed case may
  // still hold a date that no longer applies. Conditions that fail leave a false or empty value
  // here, which the filter below removes.
  const renglones = [
    una.Descripcion_Accion,
    ...seguimientos,
    esActiva(una) && una.proximaFecha && `Próximo seguimiento: ${escribirDia(una.proximaFecha)}`,
    una.observacionesCierre && `Cierre: ${una.observacionesCierre}`,
  ];
  // If nothing was written at all, the joined text is empty and becomes null.
  return renglones.filter(Boolean).join('\n') || null;
}

/**
 * `Descripcion_Accion` carries the whole account with its follow-ups and closing note, not just
 * the stored field of that name.
 */
const vistaIntervencion = (una: Intervencion) => ({
  Id: una.Id,
  Tipo_Intervencion: una.Tipo_Intervencion,
  Estado: una.Estado,
  ...bajo(escribirMomento(una.Fecha_Registro), 'Fecha_Inicio_MX', 'Fecha_Registro'),
  Motivo_Intervencion: una.Motivo_Intervencion,
  Descripcion_Accion: relatoDe(una),
  Resultado_Final: una.Resultado_Final,
});

/** Gives all that the staff see of one student's risk. */
export function vistaPerfilDeRiesgo(tienda: Tienda, riesgo: Riesgo) {
  // The profile begins with the list entry and then adds to it. The order matters for
  // `Score_Pilar_C`: the list entry sets it unrounded and the later line replaces it with the
  // rounded value.
  const { alumno, plantel, clases, factores, ausencia, alertas } = riesgo;
  // Only the first tutor is shown; with none, name and telephone are null.
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  const historial = historialDe(tienda, alumno);
  // The last entry is taken as the latest calculation, so the history has to come oldest first. A
  // student never calculated has no entry, and his calculation date is null.
  const ultima = historial.at(-1);
  return {
    perfil: {
      ...vistaAlumnoEnRiesgo(tienda, riesgo),
      ...bajo(tutor ? nombreDeTutor(tutor) : null, 'Nombre_Tutor', 'NombreTutor'),
      ...bajo(tutor?.Telefono ?? null, 'Telefono_Tutor', 'TelefonoTutor'),
      ...bajo(ultima ? escribirMomento(ultima.cuando) : null, 'Fecha_Calculo_MX', 'Consultado_En_MX'),
      ...bajo(redondear(factores.plantel), 'Score_Asistencia_Plantel', 'Score_AsisPlantel'),
      ...bajo(redondear(factores.clases), 'Score_Asistencia_Clases', 'Score_AsisClases'),
      ...bajo(redondear(factores.calificaciones), 'Score_Calificaciones', 'Score_Cal'),
      ...bajo(redondear(factores.reprobadas), 'Score_Materias_Reprobadas', 'Score_MatRep'),
      ...bajo(redondear(factores.deuda), 'Score_Deuda_Financiera', 'Score_Deuda'),
      ...bajo(redondear(factores.conducta), 'Score_Pilar_C', 'Score_Incidencias', 'Score_Inc'),
      Faltas_Plantel: plantel.faltas,
      Pct_Asistencia_Clases: asistencia([riesgo], 'clases'),
      Faltas_Clases: clases.faltas,
      Retardos_Clases: clases.retardos,
      Evasiones_Internas: riesgo.evasiones,
      Materias_Reprobadas: riesgo.reprobadas,
      Alerta_Faltas_Consecutivas: alertas.faltasSeguidas,
      Faltas_Consecutivas: ausencia.seguidas,
      Alerta_Ausencia_Prolongada: alertas.ausencia,
      Dias_Sin_Asistir: ausencia.sinAsistir,
      Alerta_Deuda: alertas.deuda,
      Requiere_Intervencion: riesgo.sinAtencion,
    },
    historial: historial.map(({ cuando, score }) => ({
      ...bajo(escribirMomento(cuando), 'Fecha_MX', 'Fecha_Calculo'),
      Score_Total: score,
    })),
    intervenciones: intervencionesDe(tienda, alumno).map(vistaIntervencion),
  };
}

/**
 * Attendance must be strictly below this to raise the student's alert: 84.9 does, 85 does not.
 */
const ASISTENCIA_MINIMA = 85;

/** Gives what the student himself is shown of his risk. */
export function vistaRiesgoPropio(riesgo: Riesgo) {
  // Null means no day at the gate yet. The level is then given as `SIN_DATOS` whatever the risk
  // says, and the attendance alert stays off. Two answers differ from the staff's view: any debt
  // above zero raises the financial alert, without the threshold flag in `alertas`, and an
  // intervention counts as active even if support is still asked for.
  const pctAsistenciaPlantel = asistencia([riesgo], 'plantel');
  return {
    success: true,
    nivelRiesgo: pctAsistenciaPlantel === null ? 'SIN_DATOS' : riesgo.nivel,
    pctAsistenciaPlantel,
    promedioGeneral: riesgo.promedio,
    montoDeuda: riesgo.deuda,
    faltasConsecutivas: riesgo.ausencia.seguidas,
    materiasReprobadas: riesgo.reprobadas,
    alertaAsistenciaPlantel: pctAsistenciaPlantel !== null && pctAsistenciaPlantel < ASISTENCIA_MINIMA,
    alertaAcademica: riesgo.alertas.academica,
    alertaFinanciera: riesgo.deuda > 0,
    tieneIntervencionActiva: riesgo.conIntervencion,
  };
}
