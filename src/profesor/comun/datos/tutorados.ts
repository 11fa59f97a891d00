// The groups that a teacher looks after as their tutor, and how their students stand.
import { type Alumno, leerAlumno } from '../../../runtime/datos/alumno';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto, unoDe } from '../../../runtime/registro';
import { siHayNegativa } from './negativa';

/** A code with its blanks, as the server writes it and wants it back. */
type Codigo = string | number;

const leerClase = (crudo: Registro) => ({
  idGrado: crudo.Id_Grado as Codigo,
  idGrupo: crudo.Id_Grupo as Codigo,
  idTurno: crudo.Id_Turno as Codigo,
  grado: texto(crudo, 'NomGrado'),
  grupo: texto(crudo, 'Grupo'),
  turno: texto(crudo, 'Turno'),
  alumnos: numero(crudo, 'TotalAlumnos') ?? 0,
});

const leerGrupo = (crudo: Registro) => ({
  ...leerClase(crudo),
  idAsignacion: idDe(crudo.Id_Asignacion),
  idCiclo: crudo.Id_Ciclo as Codigo,
});

export type GrupoTutorado = ReturnType<typeof leerGrupo>;

/** Asks for the groups that the teacher tutors. A refusal means that there are none. */
export const pedirMisGrupos = (): Promise<GrupoTutorado[]> =>
  pedir('/api/tutorados/mis-grupos', { leer: ({ data }) => listaDe(data, leerGrupo) }).catch(siHayNegativa([]));

/** A student of a tutored group. Fields that the server does not give are missing. */
export interface Tutorado extends Alumno {
  curp: string;
  /** Attendance in per cent, at the gate and in class. */
  plantel?: number;
  clases?: number;
  asistencias: number;
  retardos: number;
  faltas: number;
  /** The level of the early warning. */
  nivel: string;
  puntos: number;
  tendencia: string;
  /** The guardian's account, if there is one. */
  idTutor: string;
  tutor: string;
  telefonoTutor: string;
  /** The guardian's name in older records. */
  tutorAnterior: string;
}

function leerTutorado(crudo: Registro): Tutorado {
  const alumno = leerAlumno(crudo);
  return {
    ...alumno,
    control: alumno.control || alumno.id,
    curp: texto(crudo, 'CURP'),
    plantel: numero(crudo, 'Porcentaje_Plantel'),
    clases: numero(crudo, 'Porcentaje_Clases'),
    asistencias: numero(crudo, 'Asistencias_Plantel') ?? 0,
    retardos: numero(crudo, 'Retardos_Plantel') ?? 0,
    faltas: numero(crudo, 'Faltas_Plantel') ?? 0,
    nivel: texto(crudo, 'EWS_Nivel'),
    puntos: numero(crudo, 'EWS_Score') ?? 0,
    tendencia: texto(crudo, 'EWS_Tendencia') || 'Estable',
    idTutor: idDe(crudo.Id_Tutor),
    tutor: texto(crudo, 'Tutor_Nombre'),
    telefonoTutor: texto(crudo, 'Tutor_Telefono', 'TelLegacy'),
    tutorAnterior: texto(crudo, 'NomTutorLegacy'),
  };
}

const numeros = (valor: unknown) => (Array.isArray(valor) ? valor.map(Number) : []);
const textos = (valor: unknown) => (Array.isArray(valor) ? valor.map(String) : []);

/** Gives an answer's school year, as "2026-2027": the pages write the word "ciclo" themselves. */
const cicloDe = ({ ciclo }: Registro) => texto(registroDe(ciclo), 'Nombre_Ciclo').replace(/^ciclo\s+/i, '');

const leerMetricas = (crudo: Registro) => ({
  ciclo: cicloDe(crudo),
  cifras: unoDe(crudo.kpis, (kpis) => ({
    alumnos: numero(kpis, 'totalAlumnos'),
    plantel: numero(kpis, 'promedioAsistenciaPlantel'),
    clases: numero(kpis, 'promedioAsistenciaClases'),
    enRiesgo: numero(kpis, 'alumnosEnRiesgo'),
    criticos: numero(kpis, 'alumnosCriticos') ?? 0,
    altos: numero(kpis, 'alumnosAltos') ?? 0,
    medios: numero(kpis, 'alumnosMedios') ?? 0,
  })),
  materias: unoDe(crudo.graficaMateriasBarras, ({ labels, asistencias, retardos, faltas }) => ({
    nombres: textos(labels),
    asistencias: numeros(asistencias),
    retardos: numeros(retardos),
    faltas: numeros(faltas),
  })),
  riesgo: unoDe(crudo.graficaRiesgoDonut, ({ labels, data, colors }) => ({
    niveles: textos(labels),
    alumnos: numeros(data),
    colores: textos(colors),
  })),
  alumnos: listaDe(crudo.alumnos, leerTutorado),
});

export type Metricas = ReturnType<typeof leerMetricas>;

const SIN_METRICAS = 'No se pudieron calcular las métricas';

export const pedirMetricas = ({ idGrado, idGrupo, idTurno, idCiclo }: GrupoTutorado): Promise<Metricas> =>
  pedir('/api/tutorados/metricas', {
    filtros: { idGrado, idGrupo, idTurno, idCiclo },
    siSeNiega: SIN_METRICAS,
    leer({ data }) {
      if (!data) throw new PeticionRechazada(SIN_METRICAS, 200);
      return unoDe(data, leerMetricas);
    },
  });

const leerGrupoActivo = (crudo: Registro) => ({
  ...leerClase(crudo),
  /** The id of its tutor's assignment, if it has a tutor. */
  idAsignacion: crudo.Id_Asignacion as Codigo,
  esMio: siNo(crudo, 'Es_Mi_Grupo'),
  tieneTutor: siNo(crudo, 'Tiene_Tutor'),
  tutor: texto(crudo, 'Tutor_Nombre'),
});

/** A group of the school, whoever looks after it. */
export type GrupoActivo = ReturnType<typeof leerGrupoActivo>;

export const pedirGruposActivos = () =>
  pedir('/api/tutorados/grupos-activos-sistema', {
    siSeNiega: 'No fue posible consultar el catálogo de grupos activos.',
    leer: ({ data }) =>
      unoDe(data, (catalogo) => ({ ciclo: cicloDe(catalogo), grupos: listaDe(catalogo.grupos, leerGrupoActivo) })),
  });

/** Makes the teacher a group's tutor. `forzarReasignacion`: also where a colleague is. */
export const tomarGrupo = ({ idGrado, idGrupo, idTurno }: GrupoActivo, forzarReasignacion: boolean): Promise<string> =>
  pedir('/api/tutorados/seleccionar-grupo', {
    cuerpo: { idGrado, idGrupo, idTurno, forzarReasignacion },
    siSeNiega: 'Ocurrió un error al procesar la selección.',
    siNadieContesta: 'Error de comunicación con el servidor',
  });

export const dejarGrupo = ({ idAsignacion }: GrupoActivo): Promise<string> =>
  pedir('/api/tutorados/desvincular-grupo', {
    cuerpo: { idAsignacion },
    siSeNiega: 'Error al procesar la solicitud.',
    siNadieContesta: 'Error al contactar con el servidor',
  });
