import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';
import type { ClaseElegida } from './alumnos';

const RAIZ = '/api/asistencia-clases';

/** Time for what concerns all classes of the day. */
const PLAZO_MS = 60_000;

/** Said of a failed load: the desk asks again by itself. */
const SIN_DATOS = 'Error al cargar datos. Reintentando...';

/** One class of today, with its attendance so far. */
export interface ClaseEnCurso {
  nombreMateria: string;
  nombreProfesor: string;
  aula: string;
  grupo: string;
  /** Codes of the class of students, where the server gives them. */
  codigos: ClaseElegida;
  /** "07:00 - 07:50". */
  horario: string;
  horaInicio: string;
  horaFin: string;
  estado: string;
  asistieron: number;
  /** Students who are neither here nor missing: out on a pass, or late. */
  enCurso: number;
  faltas: number;
  porcentajeAsistencia: number | undefined;
}

const leerClase = (crudo: Registro): ClaseEnCurso => ({
  nombreMateria: texto(crudo, 'nombreMateria'),
  nombreProfesor: texto(crudo, 'nombreProfesor'),
  aula: texto(crudo, 'aula'),
  grupo: texto(crudo, 'grupo'),
  codigos: { grado: idDe(crudo.Id_Grado), grupo: idDe(crudo.Id_Grupo), turno: idDe(crudo.Id_Turno) },
  horario: texto(crudo, 'horario'),
  horaInicio: texto(crudo, 'horaInicio'),
  horaFin: texto(crudo, 'horaFin'),
  estado: texto(crudo, 'estado'),
  asistieron: numero(crudo, 'asistieron') ?? 0,
  enCurso: numero(crudo, 'enCurso') ?? 0,
  faltas: numero(crudo, 'faltas') ?? 0,
  porcentajeAsistencia: numero(crudo, 'porcentajeAsistencia'),
});

const leerClasesEnCurso = (datos: Registro) => ({
  resumen: unoDe(datos.resumen, (resumen) => ({
    totalClasesActivas: numero(resumen, 'totalClasesActivas') ?? 0,
    totalEstudiantesPresentes: numero(resumen, 'totalEstudiantesPresentes') ?? 0,
    porcentajeAsistenciaGlobal: numero(resumen, 'porcentajeAsistenciaGlobal') ?? 0,
  })),
  clases: listaDe(datos.clases, leerClase),
});

export const pedirClasesEnCurso = () =>
  pedir(`${RAIZ}/clases-en-curso`, { leer: ({ data }) => unoDe(data, leerClasesEnCurso), siSeNiega: SIN_DATOS });

const leerIncidencia = (crudo: Registro) => ({
  tipo: texto(crudo, 'tipo'),
  nombreAlumno: texto(crudo, 'nombreAlumno'),
  materia: texto(crudo, 'materia'),
  aula: texto(crudo, 'aula') || 'N/A',
  grupo: texto(crudo, 'grupo'),
  descripcion: texto(crudo, 'descripcion'),
  hora: texto(crudo, 'hora'),
  minutosAusente: numero(crudo, 'minutosAusente') ?? 0,
});

export type Incidencia = ReturnType<typeof leerIncidencia>;

const leerIncidencias = (datos: Registro) => ({
  resumen: unoDe(datos.resumen, (resumen) => ({
    total: numero(resumen, 'total') ?? 0,
    enBanioAhora: numero(resumen, 'enBanioAhora') ?? 0,
    noEntroClase: numero(resumen, 'noEntroClase') ?? 0,
    salidaSinRetorno: numero(resumen, 'salidaSinRetorno') ?? 0,
    tiempoExcedido: numero(resumen, 'tiempoExcedido') ?? 0,
  })),
  incidencias: listaDe(datos.incidencias, leerIncidencia),
});

export type Incidencias = ReturnType<typeof leerIncidencias>;

export const pedirIncidencias = () =>
  pedir(`${RAIZ}/incidencias`, { leer: ({ data }) => unoDe(data, leerIncidencias), siSeNiega: SIN_DATOS });

export type Periodo = 'semana' | 'mes';

const leerTotales = (crudo: Registro) => ({
  asistencias: numero(crudo, 'asistencias') ?? 0,
  parciales: numero(crudo, 'parciales') ?? 0,
  faltas: numero(crudo, 'faltas') ?? 0,
});

const leerEstadisticas = ({ totales, estadisticas }: Registro) => ({
  totales: leerTotales(registroDe(totales)),
  estadisticas: listaDe(estadisticas, (una) => ({ periodo: texto(una, 'periodo'), ...leerTotales(una) })),
});

/** Asks for the figures of a period, and names it in the answer: the chart says which one it shows. */
export const pedirEstadisticas = async (periodo: Periodo) => ({
  periodo,
  ...(await pedir(`${RAIZ}/estadisticas`, {
    filtros: { periodo },
    leer: ({ data }) => unoDe(data, leerEstadisticas),
    siSeNiega: SIN_DATOS,
  })),
});

export const cerrarFinalizadas = () =>
  pedir(`${RAIZ}/cerrar-finalizadas`, {
    metodo: 'POST',
    plazo: PLAZO_MS,
    leer: ({ data }) => numero(registroDe(data), 'clasesCerradas') ?? 0,
    siSeNiega: 'No se pudieron cerrar las clases.',
  });

export const procesarPendientes = () =>
  pedir(`${RAIZ}/procesar-pendientes`, {
    metodo: 'POST',
    plazo: PLAZO_MS,
    leer: ({ data }) => numero(registroDe(data), 'registrosProcesados') ?? 0,
    siSeNiega: 'No se pudieron procesar los registros.',
  });

const leerClaseDelReporte = (crudo: Registro) => ({
  horario: texto(crudo, 'horario'),
  materia: texto(crudo, 'materia'),
  grupo: texto(crudo, 'grupo'),
  profesor: texto(crudo, 'profesor'),
  totalEstudiantes: numero(crudo, 'totalEstudiantes') ?? 0,
  porcentajeAsistencia: numero(crudo, 'porcentajeAsistencia') ?? 0,
  estado: texto(crudo, 'estado'),
});

const leerReporte = ({ resumen, clases }: Registro) => ({
  resumen: unoDe(resumen, (uno) => ({
    totalClases: numero(uno, 'totalClases') ?? 0,
    totalAsistencias: numero(uno, 'totalAsistencias') ?? 0,
    totalInasistencias: numero(uno, 'totalInasistencias') ?? 0,
  })),
  clases: listaDe(clases, leerClaseDelReporte),
});

export type Reporte = ReturnType<typeof leerReporte>;

export const pedirReporte = () =>
  pedir(`${RAIZ}/reporte-completo`, {
    plazo: PLAZO_MS,
    leer: ({ data }) => unoDe(data, leerReporte),
    siSeNiega: 'No se pudo generar el reporte.',
  });

const leerConfiguracion = (crudo: Registro) => ({
  toleranciaEntrada: numero(crudo, 'toleranciaEntrada') ?? 10,
  maximoAusencia: numero(crudo, 'maximoAusencia') ?? 15,
  porcentajeMinimo: numero(crudo, 'porcentajeMinimo') ?? 80,
  autoRefresh: numero(crudo, 'autoRefresh') ?? 60,
});

/** Settings of class attendance: minutes, minutes, per cent, and seconds between two reloads of the desk. */
export type Configuracion = ReturnType<typeof leerConfiguracion>;

export const pedirConfiguracion = () =>
  pedir(`${RAIZ}/configuracion`, {
    leer: ({ data }) => unoDe(data, leerConfiguracion),
    siSeNiega: 'No se pudo leer la configuración.',
  });

/** Saves the settings. An answer without data did not save anything. */
export const guardarConfiguracion = (configuracion: Configuracion) =>
  pedir(`${RAIZ}/configuracion`, {
    cuerpo: configuracion,
    leer: ({ data }) => unoDe(data, () => configuracion),
    siSeNiega: 'No se pudo guardar la configuración.',
  });

export const DIRECCION_DE_HOJA = `${RAIZ}/export-excel`;
