/*
 * Checks that screens which show the same figure agree on it. It opens a test server with a fixed
 * clock, excuses one class for the day and gives one student two arrivals after the start of
 * school, and only then asks the addresses. A table groups functions that each fetch one figure,
 * and one test runs for each group. Most answers are kept and shared between the groups, so the
 * data must be complete before the first request and stay unchanged afterwards.
 */
import { expect, test } from 'vitest';
import type { Portal } from '../modelo/tipos';
import { fechaDe, horaDe, minutosDe, sumarDias } from '../reloj';
import { abrirPrueba } from '../servidor-de-prueba';
import { registrarAcceso } from '../tienda/asistencia/accesos';
import { registrarJustificacion, resolverJustificacion } from '../tienda/asistencia/justificaciones';
import { resumirRegistros } from '../vistas/personal/registros-asistencia';

// Figures that several screens show of the same thing, on a day on which somebody is excused. A student has come late
// the day before, and within the tolerance earlier this week.

const HOY = '2026-10-16';
/**
 * The clock stands at 10:20 on a Friday, in the middle of the morning, so that figures about this
 * moment, such as classes under way, have something to count.
 */
const servidor = await abrirPrueba(`${HOY}T10:20:00`);
const admin = servidor.como('admin', 'personal');
/**
 * The same store that the server answers from, so what is written here directly shows up in the
 * answers.
 */
const { tienda } = admin;
const enRiesgo = servidor.como('alumno.riesgo', 'alumno').cuenta;
// Besides stopping on wrong accounts, this narrows the types, so that `persona` below is known to
// be staff in one case and a student in the other.
if (admin.cuenta.portal !== 'personal' || enRiesgo.portal !== 'alumno') throw new Error('these are other accounts');
const { Id_Alumnado, Nro_de_Control } = enRiesgo.persona;
/**
 * Finds the account by object identity: its `persona` must be the very tutor object that the store
 * lists first for the student.
 */
const suFamilia = tienda.cuentas.find(({ persona }) => persona === tienda.tutoresDe(Id_Alumnado)[0])?.usuario ?? '';

for (const alumno of tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' })) {
  const explicacion = { Tipo: 'Médica', Motivo: 'Consulta', comprobante: null, Usuario_Registro: 'Control' };
  // Starts and ends today, so that the excuse touches no other day in the ranges below.
  registrarJustificacion(tienda, alumno, { Fecha_Inicio: HOY, Fecha_Fin: HOY, ...explicacion });
  // Takes the first justification as the one just registered, which relies on new ones going to
  // the front of the list.
  const [suya] = tienda.justificaciones;
  if (suya) resolverJustificacion(tienda, suya, 'Aprobada', admin.cuenta.persona);
}

// Pairs of a day counted from today and minutes after the start of school: Thursday 30 minutes
// late, Monday 5 minutes.
for (const [dias, minutos] of [
  [-1, 30],
  [-4, 5],
] as const) {
  const fecha = sumarDias(HOY, dias);
  // The arrival is worked out from that day's own timetable, so it stays equally late if the start
  // changes: a start at 07:00 and 30 minutes give 07:30.
  const { Hra_Entrada = '' } = tienda.plantelDelDia(enRiesgo.persona, fecha) ?? {};
  const momento = fechaDe(fecha, horaDe(minutosDe(Hra_Entrada) + minutos));
  registrarAcceso(tienda, enRiesgo.persona, { movimiento: 'ENTRADA', metodo: 'QR', momento });
}

// biome-ignore lint/suspicious/noExplicitAny: each address answers in its own form
type Datos = any;

/**
 * Holds promises, not finished answers, so that screens asked at the same moment share one
 * request.
 */
const contestadas = new Map<string, Promise<Datos>>();

/** Gives an address's answer; it is asked once. */
function verTodo(ruta: string, quien = 'admin', portal: Portal = 'personal'): Promise<Datos> {
  // The portal isn't part of the key, so a user must be asked for through one portal only, as all
  // the helpers here do.
  const clave = `${quien} ${ruta}`;
  const contestada = contestadas.get(clave) ?? servidor.como(quien, portal).pedir('GET', ruta);
  // Stored before anything is awaited; otherwise a second caller could send the same request while
  // the first is under way.
  contestadas.set(clave, contestada);
  return contestada;
}
/**
 * Unwraps `data`. Answers that carry their figures beside it need `verTodo`.
 */
const ver = async (...que: Parameters<typeof verTodo>) => (await verTodo(...que)).data;
const docente = (ruta: string) => ver(ruta, 'docente', 'profesor');

/**
 * Asked anew on each call, and given whole, since these answers hold their figures at the top
 * level.
 */
const familia = (ruta: string): Promise<Datos> => servidor.como(suFamilia, 'tutor').pedir('GET', `/api/tutor/${ruta}`);

/**
 * A range in the query form of the attendance reports, always ending today.
 */
const entre = (desde: string) => `fechaInicio=${desde}&fechaFin=${HOY}`;
/**
 * With both ends included, 29 days back makes 30 days: 17 September to 16 October.
 */
const MES = entre(sumarDias(HOY, -29));
/**
 * The first eight characters, '2026-10-', followed by '01' give the first of the month.
 */
const ESTE_MES = entre(`${HOY.slice(0, 8)}01`);
/**
 * The Monday of the week of `HOY`, written out, so it has to change along with that date.
 */
const ESTA_SEMANA = entre('2026-10-12');
const monitoreo = (rol: string) => ver(`/api/monitoreo/adaptativo?rolVista=${rol}`);
const puerta = (ruta: string) => ver(`/api/asistencia-plantel/${ruta}`);
/**
 * Without a range the report covers today alone.
 */
const reporte = (ruta: string, dias = entre(HOY)) => ver(`/api/reportes/${ruta}?${dias}`);
const ews = (ruta: string) => ver(`/api/ews/${ruta}`);
const enVivo = (ruta: string) => ver(`/api/caja-notificaciones/${ruta}`);
/**
 * Fails with an error if no row has that label, so a renamed type can't pass as zero.
 */
const porTipo = async (tipo: string) => (await enVivo('resumen-tipo')).find(({ label }: Datos) => label === tipo).total;
/**
 * Income has its own parameter names for the range; it runs from the first of the month to today,
 * and `tipo` chooses how the detail is grouped.
 */
const ingresos = (tipo: string) =>
  ver(`/api/cobranza/reportes/ingresos?fecha_inicio=${HOY.slice(0, 7)}-01&fecha_fin=${HOY}&tipo=${tipo}`);
const tablero = () => ver('/api/dashboard/stats');
const diagnostico = () => ver('/api/dashboard/ai-diagnostico');
/** A teacher of three subjects, some of them for the same groups. */
const profesora = servidor.como('docente.nuevo', 'profesor').cuenta.persona;
const profesoraDe = (ruta: string) => ver(`/api/profesor-asistencia/${ruta}`, 'docente.nuevo', 'profesor');
/**
 * The `in` check narrows the type of `profesora`, and makes the match false for an account without
 * that field.
 */
const esSuya = ({ Id_Profesor }: Datos) => 'Id_Profesor' in profesora && Id_Profesor === profesora.Id_Profesor;
const suPerfil = () => profesoraDe('perfil');
/**
 * Counts different combinations of the fields: rows 3-A, 3-A and 3-B give 2. Each row's values are
 * joined to one text, as a set would tell equal arrays apart.
 */
const distintos = (filas: Datos[], ...campos: string[]) =>
  new Set(filas.map((fila) => campos.map((campo) => fila[campo]).join())).size;
/**
 * The same class, 3 A in the morning, that `delGrupo` picks out of the school-wide list.
 */
const tutorados = () => docente('/api/tutorados/metricas?idGrado=3&idGrupo=A&idTurno=MAT');

/**
 * Gives the whole answer, since the timetable, the grades and the history stand beside `data`;
 * `alumno` is for the others.
 */
const suTablero = (ruta: string) => verTodo(`/api/alumno/dashboard/${ruta}`, 'alumno.riesgo', 'alumno');
const alumno = async (ruta: string) => (await suTablero(ruta)).data;
/** Gives a lesson of the teacher in that student's class. */
const leccion = async () => (await docente('/api/profesor-asistencia/clases-del-dia'))[1];

/**
 * The report is searched by control number and its first row taken, as the search is expected to
 * find this student alone.
 */
const suReporte = async (dias: string) =>
  (await reporte('estadisticas-alumno', `${dias}&busquedaAlumno=${Nro_de_Control}`))[0];
const suPanel = async () => (await familia(`dashboard?idAlumnado=${Id_Alumnado}`)).asistencia;

/**
 * Adds with `+`, so the field must hold numbers; text would be joined and fail the comparison.
 */
const sumar = (filas: Datos[], campo: string) => filas.reduce((suma, fila) => suma + fila[campo], 0);
/**
 * A row counts once if its field holds one of the values, so several states can be counted
 * together, such as on time and late.
 */
const contar = (filas: Datos[], campo: string, ...valores: unknown[]) =>
  filas.filter((fila) => valores.includes(fila[campo])).length;
const suyo = (filas: Datos[]) => filas.find((fila) => fila.Id_Alumnado === Id_Alumnado);
const delGrupo = (filas: Datos[]) => filas.find(({ Grado, Grupo }) => Grado === '3' && Grupo === 'A');

/**
 * Each name says what is counted, and each function below it gets that number from one screen,
 * turning it into the common form where the screen shows it otherwise. They run only inside the
 * test. To cover another screen, add a function that gives a plain number for the same people and
 * the same days; a group whose figure would be zero fails, so the prepared data must contain a
 * case of it.
 */
const IGUALES: Record<string, (() => Promise<number>)[]> = {
  'who came through the gate today': [
    async () => sumar([await puerta('kpi')], 'Puntuales') + (await puerta('kpi')).ConRetraso,
    async () => sumar(await puerta('asistencia-turno'), 'TotalAsistencias'),
    async () => contar(await puerta(`gestionar?${entre(HOY)}`), 'Edo_de_asistencia', 'ASISTENCIA', 'RETARDO'),
    async () => contar(await reporte('datos-exportacion-general'), 'Estatus', 'Asistió', 'Retardo'),
    async () => (await tablero()).tendenciaPlantel.at(-1).TotalAsistencias,
    async () => (await monitoreo('3')).estudiantes.totalAccesosPuerta,
    async () => sumar((await monitoreo('3')).gruposSemaforo, 'Asistencias_Hoy'),
    async () => (await monitoreo('5')).resumen.Total_Accesos_Hoy,
  ],
  'who is missing today': [
    async () => (await puerta('kpi')).Faltaron,
    async () => contar(await puerta(`gestionar?${entre(HOY)}`), 'Edo_de_asistencia', 'FALTA'),
    async () => (await puerta(`analisis?${entre(HOY)}`)).summary.TotalFaltas,
    async () => (await reporte('estadisticas-generales')).Faltas,
    async () => (await tablero()).tendenciaPlantel.at(-1).TotalFaltas,
    async () => porTipo('Falta'),
  ],
  'who has been missing in a month': [
    async () => (await reporte('estadisticas-generales', MES)).Faltas,
    async () => (await reporte('ranking-faltas', MES)).length,
  ],
  'who is at school at this moment': [
    async () => (await monitoreo('5')).resumen.Alumnos_En_Plantel,
    async () => (await enVivo('kpis')).plantel.sinSalida,
  ],
  'who came late today': [
    async () => (await puerta('kpi')).ConRetraso,
    async () => (await enVivo('kpis')).plantel.conRetraso,
    async () => porTipo('Retardo'),
  ],
  "today's attendance at the gate": [
    async () => (await puerta(`analisis?${entre(HOY)}`)).summary.PorcentajeAsistencia,
    async () => (await reporte('estadisticas-generales')).PorcentajeAsistencia,
    async () => (await tablero()).asistenciaPlantel.hoy,
    async () => (await ver('/api/calificaciones/dashboard/stats')).resumen.Promedio_Asistencia,
  ],
  "a week's attendance at the gate": [
    async () => (await tablero()).asistenciaPlantel.semana,
    async () => (await reporte('estadisticas-generales', entre(sumarDias(HOY, -6)))).PorcentajeAsistencia,
  ],
  "a month's attendance at the gate": [
    async () => (await tablero()).asistenciaPlantel.mes,
    async () => (await reporte('estadisticas-generales', MES)).PorcentajeAsistencia,
    async () => (await ews('dashboard')).kpis.Asistencia_Promedio_Plantel,
  ],
  "today's attendance in class": [
    async () => resumirRegistros(await reporte('clases/datos-exportacion')).PorcentajeAsistencia,
    async () => (await tablero()).asistenciaClases.hoy,
    async () => (await reporte('clases/estadisticas-generales')).PorcentajeAsistencia,
    async () => (await monitoreo('3')).estudiantes.asistenciaPct,
    async () => Number.parseFloat((await diagnostico()).insights.asistencia.match(/[\d.]+(?=%)/)[0]),
  ],
  "a month's attendance in class": [
    async () => (await tablero()).asistenciaClases.mes,
    async () => (await reporte('clases/estadisticas-generales', MES)).PorcentajeAsistencia,
    async () => (await ews('dashboard')).kpis.Asistencia_Promedio_Clases,
  ],
  "attendance in a teacher's classes in the 30 days before": [
    async () => (await docente('/api/profesor-dashboard/targets')).resumen.Promedio_Asistencia,
    async () => {
      const { nombre_completo } = await docente('/api/profesor-asistencia/perfil');
      // Today is left out here: the range runs from 30 days back to yesterday, unlike `MES`, which
      // ends today.
      const dias = `fechaInicio=${sumarDias(HOY, -30)}&fechaFin=${sumarDias(HOY, -1)}`;
      const todos = await reporte('clases/asistencia-por-profesor', dias);
      // The report is matched by the teacher's full name, so the profile must write it in exactly
      // the same way.
      return todos.find(({ Profesor }: Datos) => Profesor === nombre_completo).PorcentajeAsistencia;
    },
  ],
  'classes under way': [
    async () => (await ver('/api/asistencia-clases/clases-en-curso')).resumen.totalClasesActivas,
    async () => (await monitoreo('3')).docentes.clasesEnCurso,
    async () => (await monitoreo('7')).resumen.enCurso,
    async () => (await ver('/api/profesores/clases-activas-ahora')).length,
  ],
  'how teachers keep to their timetable': [
    async () => (await monitoreo('3')).docentes.cumplimientoPct,
    async () => {
      // This screen gives counts and no percentage, so it is worked out here: 20 classes with 3
      // incidents make 85.
      const { clasesHoy, incidencias } = await ver('/api/profesores/dashboard/stats');
      return Math.round((100 * (clasesHoy - incidencias)) / clasesHoy);
    },
  ],
  'students of the school': [
    async () => (await ver('/api/alumnos/resumen')).activos,
    async () => (await monitoreo('3')).matricula.totalFiltrada,
    async () => (await monitoreo('2')).matricula.Alumnos_Activos,
    async () => (await reporte('estadisticas-generales')).TotalAlumnos,
    async () => (await ews('dashboard')).kpis.Total_Activos,
    async () => sumar((await ews('dashboard')).metricasPorGrupo, 'Total_Alumnos_Grupo'),
  ],
  'students at critical risk': [
    async () => (await ews('dashboard')).kpis.N_Riesgo_Critico,
    async () => (await ews('alumnos?nivel=CRITICO')).totalRegistros,
    async () => contar((await monitoreo('3')).alumnosRiesgo, 'NivelRiesgo', 'CRÍTICO'),
    async () => (await diagnostico()).alertasCriticas.length,
  ],
  "the school's health": [
    async () => (await monitoreo('3')).saludInstitucional.score,
    async () => (await diagnostico()).saludInstitucional.score,
  ],
  'students who need attention': [
    async () => (await ews('dashboard')).kpis.Requieren_Intervencion,
    async () => (await ews('alumnos?soloSinAtencion=1')).totalRegistros,
  ],
  'urgent students whom nobody helps yet': [
    async () => (await ews('dashboard')).kpis.Urgentes_Sin_Atencion,
    async () => (await ews('alumnos?nivel=CRITICO&soloSinAtencion=1')).totalRegistros,
  ],
  'attendance of a class': [
    async () => delGrupo((await ews('dashboard')).metricasPorGrupo).Asistencia_Promedio,
    async () => (await tutorados()).kpis.promedioAsistenciaPlantel,
  ],
  'attendance of a student': [
    async () => (await ews(`alumno/${Id_Alumnado}/perfil`)).perfil.Pct_Asistencia_Plantel,
    async () => suyo(await ver('/api/dashboard/alumnos-riesgo')).PorcentajeAsistencia,
    async () => suyo((await tutorados()).alumnos).Porcentaje_Plantel,
    async () => (await suReporte(MES)).PorcentajeAsistencia,
  ],
  "a student's attendance this month": [
    async () => (await suReporte(ESTE_MES)).PorcentajeAsistencia,
    async () => (await suPanel()).plantel.mes.porcentaje,
  ],
  "a student's attendance this week": [
    async () => (await suReporte(ESTA_SEMANA)).PorcentajeAsistencia,
    async () => (await suPanel()).plantel.semana.porcentaje,
  ],
  "a student's absences this month": [
    async () => (await suReporte(ESTE_MES)).Faltas,
    async () => (await familia(`resumen-asistencia/${Id_Alumnado}`)).resumen.Faltas_Mes,
    async () => {
      const { historial } = await suTablero('historial-asistencia');
      // The history mixes kinds of attendance, so only the gate's entries count. Dates run from
      // year to day, so comparing them as text puts them in order.
      const delMes = ({ Tipo, Fecha }: Datos) => Tipo === 'PLANTEL' && Fecha >= `${HOY.slice(0, 8)}01`;
      return contar(historial.filter(delMes), 'Estado', 'FALTA');
    },
  ],
  'how often a student came late this month': [
    async () => (await familia(`resumen-asistencia/${Id_Alumnado}`)).resumen.Retardos_Mes,
    async () => {
      const dias = await reporte('datos-exportacion-alumno', `${ESTE_MES}&busquedaAlumno=${Nro_de_Control}`);
      // Counts the days with a delay and doesn't add up the delays: 30 minutes on one day is still
      // one.
      return dias.filter(({ Retraso }: Datos) => Retraso > 0).length;
    },
  ],
  "a student's grades": [
    async () => sumar((await suTablero('calificaciones')).calificaciones, 'Calificacion_Final'),
    async () =>
      sumar(
        (await docente(`/api/profesor-asistencia/expediente-360/${Id_Alumnado}`)).calificaciones,
        'Calificacion_Final',
      ),
  ],
  "a student's absences in one subject": [
    async () => {
      // The subject comes from the teacher's own lesson, so that the student's, the teacher's and
      // the family's screens are all asked about the same one.
      const { Nombre_Materia } = await leccion();
      return (await alumno('asistencia-detallada')).find(({ Materia }: Datos) => Materia === Nombre_Materia)
        .TotalFaltas;
    },
    async () =>
      suyo((await docente(`/api/profesor-asistencia/lista/${(await leccion()).Id_Horario_Clase}`)).alumnos)
        .total_faltas_materia,
    async () => {
      const { Nombre_Materia } = await leccion();
      const { clases } = await familia(`clases?idAlumnado=${Id_Alumnado}`);
      // The family's screen is matched by the subject's name, not by an id.
      return clases.find((clase: Datos) => clase.Nombre_Materia === Nombre_Materia).Faltas;
    },
  ],
  "a student's absences in all subjects": [
    async () => (await alumno('resumen-asistencia')).Faltas,
    async () => sumar(await alumno('asistencia-detallada'), 'TotalFaltas'),
  ],
  'absences that a student has left with a teacher of two subjects': [
    async () => (await profesoraDe(`expediente-360/${Id_Alumnado}`)).asistencia_sep.Faltas_Restantes_Sep80,
    async () => suyo(await profesoraDe('alumnos-grupo/A?idGrado=3')).faltas_restantes_sep80,
    async () => {
      // Keeps this teacher's assignments in class 3 A, whose margins are then asked for one
      // subject at a time.
      const suyas = (await ver('/api/asignaciones')).filter(
        (una: Datos) => esSuya(una) && una.Id_Grado === '3' && una.Id_Grupo === 'A',
      );
      // Starts the requests together; each subject has its own address and so its own place among
      // the kept answers.
      const margenes = suyas.map(async ({ Id_Materia }: Datos) => {
        const { asistencia_sep } = await profesoraDe(`expediente-360/${Id_Alumnado}?id_materia=${Id_Materia}`);
        return asistencia_sep.Faltas_Restantes_Sep80;
      });
      // Over several subjects the tightest margin decides: with 5 left in one and 3 in another,
      // the screens must show 3. If no assignment matched, this would be Infinity and the
      // comparison would fail.
      return Math.min(...(await Promise.all(margenes)));
    },
  ],
  'points of a student at risk': [
    async () => Math.round(100 * (await ews(`alumno/${Id_Alumnado}/perfil`)).perfil.Score_Total),
    async () => (await docente(`/api/profesor-asistencia/expediente-360/${Id_Alumnado}`)).ews_riesgo.EWS_Score,
    async () => suyo((await tutorados()).alumnos).EWS_Score,
  ],
  'justifications that wait': [
    async () => contar(await ver('/api/justificaciones'), 'Estado', 'Pendiente'),
    async () => (await monitoreo('2')).justificacionesPendientes.length,
  ],
  'debts that are overdue': [
    async () => (await ver('/api/cobranza/dashboard')).estadisticas.TotalAdeudosVencidos,
    async () => sumar(await ver('/api/dashboard/adeudos-vencidos'), 'Total_Adeudo_Vencido'),
    async () => (await ver('/api/cobranza/dashboard/kpis')).estadisticas.Total_Vencido,
    async () => (await monitoreo('8')).balance.Cartera_Vencida,
    async () => sumar(await ver('/api/cobranza/adeudos-vencidos'), 'Total_Adeudo'),
  ],
  'students with overdue debts': [
    async () => (await ver('/api/cobranza/dashboard')).estadisticas.AlumnosConAdeudo,
    async () => (await ver('/api/cobranza/dashboard/kpis')).estadisticas.Alumnos_Con_Adeudo,
    async () => (await ver('/api/cobranza/adeudos-vencidos')).length,
    async () => contar(await ver('/api/alumnos'), 'Tiene_Vencidos', 1),
  ],
  'what students owe': [
    async () => (await ver('/api/dashboard/resumen-financiero')).Total_Pendiente,
    async () => (await ver('/api/dashboard/cobranza-dashboard')).Total_Adeudo,
    async () => (await verTodo('/api/cobranza/cargos')).resumen.total_pendiente,
    async () => sumar(await ver('/api/alumnos'), 'Saldo_Pendiente'),
  ],
  'what this month has brought': [
    async () => (await ver('/api/cobranza/dashboard')).estadisticas.TotalRecaudadoMes,
    async () => (await ingresos('DIA')).totales.Total_Ingresos,
    async () => sumar((await ingresos('DIA')).detalle, 'Total_Ingresos'),
    async () => sumar((await ingresos('CONCEPTO')).detalle, 'Total_Ingresos'),
    async () => sumar((await ingresos('METODO')).detalle, 'Total_Ingresos'),
  ],
  'what the cycle has brought': [
    async () => (await ver('/api/dashboard/resumen-financiero')).Total_Recaudado,
    async () => (await monitoreo('8')).balance.Monto_Cobrado,
  ],
  'subjects of a teacher': [
    async () => (await suPerfil()).total_materias,
    async () => (await ver('/api/profesores')).find(esSuya).Total_Materias,
    async () => distintos((await ver('/api/asignaciones')).filter(esSuya), 'Id_Materia'),
  ],
  'groups of a teacher': [
    async () => (await suPerfil()).total_grupos,
    async () => distintos(await profesoraDe('grupos'), ...['Grado', 'Nombre_Grupo', 'Turno']),
    async () => distintos((await ver('/api/asignaciones')).filter(esSuya), 'Id_Grado', 'Id_Grupo', 'Id_Turno'),
  ],
  'minutes of tolerance at the gate': [
    async () =>
      (await verTodo('/api/alumno/dashboard/horario', 'alumno.riesgo', 'alumno')).horarioPlantel[0].Tolerancia,
    async () => {
      // The timetable is looked up by the student's own grade, group and shift, since that list
      // covers the whole school.
      const { Id_Grado, Id_Grupo, Id_Turno } = enRiesgo.persona as Datos;
      const suyo = (await ver('/api/horarios')).find(
        (uno: Datos) => uno.Id_Grado === Id_Grado && uno.Id_Grupo === Id_Grupo && uno.Id_Turno === Id_Turno,
      );
      // Here the tolerance is a time of day, not a length: a start at 07:00 and a limit of 07:10
      // make 10 minutes.
      return minutosDe(suyo.Hra_Tolerancia) - minutosDe(suyo.Hra_Entrada);
    },
  ],
  'what a teacher gives': [
    async () => (await docente('/api/profesor-asistencia/perfil')).total_asignaciones,
    async () => (await docente('/api/profesor-asistencia/grupos')).length,
  ],
};

test.each(Object.entries(IGUALES))('%s: one figure on every screen', async (_, lugares) => {
  // All the places are asked at once, and the first one's figure becomes the measure for the
  // others.
  const [cifra, ...otras] = await Promise.all(lugares.map((leer) => leer()));
  // Screens that all show 0 would agree without proving anything, so a figure has to be above
  // zero; NaN fails here too.
  expect(cifra).toBeGreaterThan(0);
  // Comparing whole lists shows every differing screen in one failure, by its position: a figure
  // of 12 against [12, 11] points to the third place.
  expect(otras).toEqual(otras.map(() => cifra));
});

test('a class that is excused has missed nothing, neither at the gate nor in class', async () => {
  // The class whose justifications were approved at the top, today only. All three filters are
  // needed, or other students' absences would lower the percentage.
  const suyo = `${entre(HOY)}&idGrado=1&idGrupo=A&idTurno=MAT`;
  // The address is passed as the message, so a failure tells whether the gate or the classes went
  // wrong.
  for (const ruta of ['estadisticas-generales', 'clases/estadisticas-generales'])
    expect((await reporte(ruta, suyo)).PorcentajeAsistencia, ruta).toBe(100);
});
