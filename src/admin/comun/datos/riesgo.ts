import { leerAlumno as leerQuien } from '../../../runtime/datos/alumno';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  cantidad,
  esRegistro,
  listaDe,
  numero,
  type Registro,
  registroDe,
  siNo,
  texto,
  unoDe,
} from '../../../runtime/registro';
import { type Intervencion, leerIntervencion } from './intervenciones';

/** Reads a student with the risk, from 0 to 1, that he drops out. */
const leerAlumno = (crudo: Registro) => ({
  ...leerQuien(crudo),
  score: numero(crudo, 'Score_Total') ?? 0,
  /** As the server writes it. */
  nivel: texto(crudo, 'Nivel_Riesgo'),
  /** Per cent of the days at the gate. */
  asistencia: numero(crudo, 'Pct_Asistencia_Plantel'),
  retardos: numero(crudo, 'Retardos_Plantel') ?? 0,
  promedio: numero(crudo, 'Promedio_Cal', 'Promedio_General'),
  incidencias: numero(crudo, 'Incidencias_Conducta'),
  observaciones: numero(crudo, 'Observaciones_Docente'),
  totalIncidencias: numero(crudo, 'Total_Incidencias') ?? 0,
  pilarC: numero(crudo, 'Score_Pilar_C') ?? 0,
  deuda: numero(crudo, 'Monto_Deuda'),
  alertas: cantidad(crudo, 'Alertas_Activas', 'Total_Alertas_Activas'),
  conIntervencion: siNo(crudo, 'Tiene_Intervencion_Activa'),
});

export type AlumnoConRiesgo = ReturnType<typeof leerAlumno>;

/** Asks for one page of the students whom the filters find. */
export const pedirAlumnosConRiesgo = (filtros: Record<string, string>, pagina: number, registrosPag: number) =>
  pedir('/api/ews/alumnos', {
    filtros: { ...filtros, pagina, registrosPag },
    leer: ({ data }) =>
      unoDe(data, ({ alumnos, totalRegistros }) => ({
        filas: listaDe(alumnos, leerAlumno),
        total: Number(totalRegistros ?? 0),
      })),
    siSeNiega: 'Error al cargar alumnos.',
  });

const NIVELES = {
  SIN_RIESGO: ['N_Sin_Riesgo', 'Sin_Riesgo'],
  BAJO: ['N_Riesgo_Bajo', 'Riesgo_Bajo'],
  MEDIO: ['N_Riesgo_Medio', 'Riesgo_Medio'],
  ALTO: ['N_Riesgo_Alto', 'Riesgo_Alto'],
  CRITICO: ['N_Riesgo_Critico', 'Riesgo_Critico'],
};

/** Number of students at each level. */
export type PorNivel = Record<keyof typeof NIVELES, number>;

const contarNiveles = (crudo: Registro) =>
  Object.fromEntries(
    Object.entries(NIVELES).map(([nivel, campos]) => [nivel, numero(crudo, ...campos) ?? 0]),
  ) as PorNivel;

/** Gives the share of students at high or critical risk, in per cent; nothing where there are no students. */
const parteEnRiesgo = ({ ALTO, CRITICO }: PorNivel, total: number | undefined) =>
  total ? ((ALTO + CRITICO) / total) * 100 : undefined;

const sumar = (...partes: (number | undefined)[]): number | undefined =>
  partes.reduce((suma, parte) => (parte === undefined ? suma : (suma ?? 0) + parte), undefined);

/** Reads the school's figures. What the server leaves out is unknown: it is no zero. */
function leerCifras(crudo: Registro) {
  const niveles = contarNiveles(crudo);
  const activos = numero(crudo, 'Total_Activos');
  const porAtender = numero(crudo, 'Requieren_Intervencion');
  const atendidos = numero(crudo, 'Con_Intervencion_Activa');
  return {
    niveles,
    altosYCriticos: sumar(numero(crudo, ...NIVELES.ALTO), numero(crudo, ...NIVELES.CRITICO)),
    activos,
    conIndice: numero(crudo, 'Alumnos_Con_Indice', 'Con_Indice'),
    enRiesgo: numero(crudo, 'Pct_En_Riesgo_Alto_O_Critico') ?? parteEnRiesgo(niveles, activos),
    porAtender,
    atendidos,
    urgentes:
      numero(crudo, 'Urgentes_Sin_Atencion') ??
      (porAtender === undefined ? undefined : Math.max(0, porAtender - (atendidos ?? 0))),
    asistenciaPlantel: numero(crudo, 'Asistencia_Promedio_Plantel', 'Prom_Asistencia_Plantel'),
    asistenciaClases: numero(crudo, 'Asistencia_Promedio_Clases', 'Prom_Asistencia_Clases'),
    promedio: numero(crudo, 'Promedio_Academico_Institucional', 'Prom_Calificacion', 'Promedio_General'),
    score: numero(crudo, 'Score_Riesgo_Promedio', 'Score_Promedio'),
    alertas: {
      asistencia: numero(crudo, 'Total_Alertas_Asistencia', 'Alerta_Faltas_Consec'),
      academica: numero(crudo, 'Total_Alertas_Academicas', 'Alerta_Reprobacion'),
      financiera: numero(crudo, 'Total_Alertas_Financieras', 'Alerta_Deuda'),
      ausencia: numero(crudo, 'Total_Alertas_Ausencia_Prolongada', 'Alerta_Ausencia_Prolongada'),
    },
  };
}

export type CifrasDeRiesgo = ReturnType<typeof leerCifras>;

function leerGrupo(crudo: Registro) {
  const niveles = contarNiveles(crudo);
  const total = cantidad(crudo, 'Total_Alumnos_Grupo') || Object.values(niveles).reduce((suma, uno) => suma + uno, 0);
  return {
    grado: texto(crudo, 'Grado'),
    grupo: texto(crudo, 'Grupo'),
    turno: texto(crudo, 'Turno'),
    niveles,
    total,
    score: numero(crudo, 'Score_Promedio'),
    asistencia: numero(crudo, 'Asistencia_Promedio', 'Prom_Asistencia'),
    promedio: numero(crudo, 'Promedio_Academico', 'Prom_Calificacion'),
    enRiesgo: numero(crudo, 'Pct_Grupo_En_Riesgo') ?? parteEnRiesgo(niveles, total) ?? 0,
  };
}

export type GrupoConRiesgo = ReturnType<typeof leerGrupo>;

/** Reads how the whole school stands. */
export const leerTablero = (crudo: Registro) => ({
  cifras: unoDe(crudo.kpis, leerCifras),
  criticos: listaDe(crudo.topCriticos, (uno) => ({
    ...leerAlumno(uno),
    promedio: numero(uno, 'Promedio_General', 'Promedio_Cal'),
    alertas: numero(uno, 'Total_Alertas_Activas', 'Alertas_Activas') ?? 0,
  })),
  grupos: listaDe(crudo.metricasPorGrupo, leerGrupo),
});

/** Asks how the school stands in a cycle; in the active one where none is named. */
export const pedirTablero = (ciclo: string) =>
  pedir('/api/ews/dashboard', { filtros: { ciclo }, leer: ({ data }) => unoDe(data, leerTablero) });

/** Reads what is known of a student's risk, and what it comes from. */
export const leerPerfil = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  promedio: numero(crudo, 'Promedio_General', 'Promedio_Cal'),
  incidencias: numero(crudo, 'Incidencias_Conducta', 'Total_Incidencias'),
  tutor: texto(crudo, 'Nombre_Tutor', 'NombreTutor'),
  telefonoTutor: texto(crudo, 'Telefono_Tutor', 'TelefonoTutor'),
  calculado: texto(crudo, 'Fecha_Calculo_MX', 'Consultado_En_MX'),
  /** From 0 to 1 each. */
  factores: {
    plantel: numero(crudo, 'Score_Asistencia_Plantel', 'Score_AsisPlantel'),
    clases: numero(crudo, 'Score_Asistencia_Clases', 'Score_AsisClases'),
    calificaciones: numero(crudo, 'Score_Calificaciones', 'Score_Cal'),
    reprobadas: numero(crudo, 'Score_Materias_Reprobadas', 'Score_MatRep'),
    deuda: numero(crudo, 'Score_Deuda_Financiera', 'Score_Deuda'),
    /** Behaviour, with what else makes his surroundings. */
    conducta: numero(crudo, 'Score_Pilar_C', 'Score_Incidencias', 'Score_Inc'),
    incidencias: numero(crudo, 'Score_Incidencias', 'Score_Inc', 'Score_Pilar_C'),
  },
  faltas: numero(crudo, 'Faltas_Plantel') ?? 0,
  clases: {
    asistencia: numero(crudo, 'Pct_Asistencia_Clases'),
    faltas: numero(crudo, 'Faltas_Clases') ?? 0,
    retardos: numero(crudo, 'Retardos_Clases') ?? 0,
    evasiones: numero(crudo, 'Evasiones_Internas') ?? 0,
  },
  reprobadas: numero(crudo, 'Materias_Reprobadas'),
  alerta: {
    faltasSeguidas: siNo(crudo, 'Alerta_Faltas_Consecutivas'),
    ausencia: siNo(crudo, 'Alerta_Ausencia_Prolongada'),
    deuda: siNo(crudo, 'Alerta_Deuda'),
  },
  faltasSeguidas: numero(crudo, 'Faltas_Consecutivas') ?? 0,
  diasSinAsistir: numero(crudo, 'Dias_Sin_Asistir') ?? 0,
  requiereIntervencion: siNo(crudo, 'Requiere_Intervencion'),
});

export type PerfilDeRiesgo = ReturnType<typeof leerPerfil>;

const leerPunto = (crudo: Registro) => ({
  fecha: texto(crudo, 'Fecha_MX', 'Fecha_Calculo') || '?',
  score: numero(crudo, 'Score_Total') ?? 0,
});

export interface Seguimiento {
  perfil: PerfilDeRiesgo;
  /** The student's scores so far. */
  historial: ReturnType<typeof leerPunto>[];
  intervenciones: Intervencion[];
}

/** Tells ids that can't be asked for: browsers take both for a way up the address, encoded or not. */
const noEsId = (id: string) => id === '.' || id === '..';

const direccionDe = (id: string) => `/api/ews/alumno/${encodeURIComponent(id)}`;

/** Tells whether the server has no such student. Some refuse what they don't find with a status of success. */
const noLoConoce = (error: unknown) => error instanceof PeticionRechazada && [200, 404].includes(error.estado);

/** Asks for all about a student's risk. Gives nothing where the school has no such student. */
export async function pedirSeguimiento(id: string): Promise<Seguimiento | undefined> {
  if (noEsId(id)) return undefined;
  try {
    return await pedir(`${direccionDe(id)}/perfil`, {
      leer: ({ data }) => {
        const { perfil, historial, intervenciones } = registroDe(data);
        if (!esRegistro(perfil)) return undefined;
        return {
          perfil: leerPerfil(perfil),
          historial: listaDe(historial, leerPunto),
          intervenciones: listaDe(intervenciones, leerIntervencion),
        };
      },
    });
  } catch (error) {
    if (noLoConoce(error)) return undefined;
    throw error;
  }
}

export const recalcularRiesgo = (id: string) =>
  pedir(`${direccionDe(id)}/recalcular`, {
    metodo: 'POST',
    siSeNiega: 'No se pudo recalcular.',
    siNadieContesta: 'Error de conexión.',
  });
