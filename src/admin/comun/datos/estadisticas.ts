import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, siNo, texto, unoDe } from '../../../runtime/registro';

const leerAsistencia = (crudo: Registro) => ({
  hoy: numero(crudo, 'hoy'),
  semana: numero(crudo, 'semana'),
  mes: numero(crudo, 'mes'),
  esDiaNoLaborable: siNo(crudo, 'esDiaNoLaborable'),
});

/** Attendance in per cent: today, in the last week, in the last month. */
export type Asistencia = ReturnType<typeof leerAsistencia>;

const leerDia = (crudo: Registro) => ({
  nombre: texto(crudo, 'DiaSemana'),
  porcentaje: numero(crudo, 'PorcentajeAsistencia'),
  asistencias: numero(crudo, 'TotalAsistencias') ?? 0,
  faltas: numero(crudo, 'TotalFaltas') ?? 0,
});

/**
 * Leaves out the zeros of days on which nobody was expected: a new school, or one on holiday, has no attendance yet.
 */
function soloLoContado(asistencia: Asistencia, dias: readonly ReturnType<typeof leerDia>[]): Asistencia {
  if (dias.some(({ asistencias, faltas }) => asistencias + faltas > 0)) return asistencia;
  const { hoy, semana, mes, esDiaNoLaborable } = asistencia;
  return { hoy: hoy || undefined, semana: semana || undefined, mes: mes || undefined, esDiaNoLaborable };
}

const leerGrupo = (crudo: Registro) => ({
  grado: texto(crudo, 'NomGrado'),
  grupo: texto(crudo, 'Grupo'),
  turno: texto(crudo, 'Turno'),
  porcentaje: numero(crudo, 'PorcentajeAsistencia') ?? 0,
  esperados: numero(crudo, 'TotalEsperado') ?? 0,
  asistencias: numero(crudo, 'TotalAsistencias') ?? 0,
});

export type GrupoCritico = ReturnType<typeof leerGrupo>;

const leerAlertas = (crudo: Registro) => ({
  total: numero(crudo, 'total') ?? 0,
  plantel: numero(crudo, 'totalPlantel') ?? 0,
  clases: numero(crudo, 'totalClase') ?? 0,
  grupos: listaDe(crudo.gruposEnRiesgo, (grupo) => ({
    nombre: texto(grupo, 'NombreGrupo') || 'Grupo sin nombre',
    grado: texto(grupo, 'Grado'),
    turno: texto(grupo, 'Turno'),
    plantel: numero(grupo, 'AlertasPlantel') ?? 0,
    clases: numero(grupo, 'AlertasClase') ?? 0,
  })),
});

export type Alertas = ReturnType<typeof leerAlertas>;

/** Where attendance is counted: at the gate, or in class. */
export type Modo = 'plantel' | 'clases';

function leerEstadisticas(datos: Registro) {
  const tendencia = {
    plantel: listaDe(datos.tendenciaPlantel, leerDia),
    clases: listaDe(datos.tendenciaClases, leerDia),
  };
  return {
    alertas: unoDe(datos.alertasCriticas, leerAlertas),
    asistencia: {
      plantel: soloLoContado(unoDe(datos.asistenciaPlantel, leerAsistencia), tendencia.plantel),
      clases: soloLoContado(unoDe(datos.asistenciaClases, leerAsistencia), tendencia.clases),
    },
    tendencia,
    grupos: {
      plantel: listaDe(datos.gruposCriticosPlantel, leerGrupo),
      clases: listaDe(datos.gruposCriticosClases, leerGrupo),
    },
  };
}

export type Estadisticas = ReturnType<typeof leerEstadisticas>;

/** Asks how attendance goes in the whole school. */
export const pedirEstadisticas = () =>
  pedir('/api/dashboard/stats', {
    leer: ({ data }) => unoDe(data, leerEstadisticas),
    siSeNiega: 'No se pudieron cargar las estadísticas.',
  });
