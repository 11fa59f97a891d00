// What the school's attendance records come to, for any period: at the gate, and in class.
import { leerAlumno as leerQuien } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, listaDe, numero, type Registro, texto, unoDe } from '../../../runtime/registro';
import type { Alumno } from './alumnos';

const RAIZ = '/api/reportes';

/** A whole school's months take the server a while. */
const PLAZO_MS = 60_000;

const cuenta = (crudo: Registro, campo: string) => numero(crudo, campo) ?? 0;

/** `consulta` is the address's query, as the filters give it. */
const pedirDatos = <Dato>(
  reporte: string,
  consulta: string,
  corte: AbortSignal | undefined,
  leer: (data: unknown) => Dato,
) =>
  pedir(`${RAIZ}/${reporte}?${consulta}`, {
    corte,
    plazo: PLAZO_MS,
    leer: ({ data }) => leer(data),
    siSeNiega: 'No se pudo consultar la asistencia.',
  });

const leerCifrasDePlantel = (crudo: Registro) => ({
  porcentaje: numero(crudo, 'PorcentajeAsistencia'),
  alumnos: cuenta(crudo, 'TotalAlumnos'),
  sinSalida: texto(crudo, 'EntradasSinSalida') || '0',
  horaPromedio: texto(crudo, 'HoraPromedioLlegada'),
  retardos: cuenta(crudo, 'AsistenciasConRetraso'),
  promedioRetraso: cuenta(crudo, 'PromedioRetrasos'),
  maximoRetraso: cuenta(crudo, 'MaxRetraso'),
  faltas: cuenta(crudo, 'Faltas'),
  conHuella: cuenta(crudo, 'RegistrosHuella'),
  conQr: cuenta(crudo, 'RegistrosQR'),
  manuales: cuenta(crudo, 'RegistrosManuales'),
  dias: cuenta(crudo, 'DiasConRegistros'),
});

export type CifrasDePlantel = ReturnType<typeof leerCifrasDePlantel>;

export const pedirCifrasDePlantel = (consulta: string, corte: AbortSignal) =>
  pedirDatos('estadisticas-generales', consulta, corte, (data) => unoDe(data, leerCifrasDePlantel));

const leerCifrasDeClases = (crudo: Registro) => ({
  porcentaje: numero(crudo, 'PorcentajeAsistencia'),
  dias: cuenta(crudo, 'DiasConClases'),
  asistencias: cuenta(crudo, 'Asistencias'),
  retardos: cuenta(crudo, 'Retardos'),
  justificados: cuenta(crudo, 'Justificados'),
  faltas: cuenta(crudo, 'Inasistencias'),
});

export type CifrasDeClases = ReturnType<typeof leerCifrasDeClases>;

export const pedirCifrasDeClases = (consulta: string, corte: AbortSignal) =>
  pedirDatos('clases/estadisticas-generales', consulta, corte, (data) => unoDe(data, leerCifrasDeClases));

const LLEGADAS = { puntuales: 'Puntuales', conRetraso: 'ConRetraso' };
const JORNADAS = { ...LLEGADAS, faltas: 'Faltas' };
const MARCAS = { asistencias: 'Asistencias', retardos: 'Retardos', inasistencias: 'Inasistencias' };
const PORCENTAJE = { porcentaje: 'PorcentajeAsistencia' };
const TOTAL = { total: 'Total' };

type Serie = [reporte: string, nombre: string[], cifras: Record<string, string>];

/** Where each chart's points come from, and under which fields their names and figures stand there. */
const SERIES = {
  tendencia: ['tendencia-diaria', ['Fecha'], JORNADAS],
  comparativa: ['comparativa-grupos', ['Grado', 'Grupo'], JORNADAS],
  metodo: ['desglose-metodo', ['Metodo'], TOTAL],
  llegada: ['distribucion-llegada', ['Franja'], LLEGADAS],
  semanal: ['tendencias-semanal', ['DiaSemana'], PORCENTAJE],
  'clases-tendencia': ['clases/tendencia-diaria', ['Fecha'], MARCAS],
  'clases-materias': [
    'clases/comparativa-materias',
    ['Materia'],
    { ...PORCENTAJE, inasistencias: MARCAS.inasistencias },
  ],
  'clases-profesores': ['clases/asistencia-por-profesor', ['Profesor'], PORCENTAJE],
  'clases-estados': ['clases/distribucion-estados', ['Estado'], TOTAL],
  'clases-metodos': ['clases/desglose-metodo', ['Metodo'], TOTAL],
} satisfies Record<string, Serie>;

export type NombreDeSerie = keyof typeof SERIES;

/** A day, a group, a subject: what it is called, and what was counted. Of nobody there is no percentage. */
export interface Punto {
  nombre: string;
  cifras: Record<string, number | undefined>;
}

export function pedirSerie(serie: NombreDeSerie, consulta: string, corte: AbortSignal): Promise<Punto[]> {
  const [reporte, nombre, cifras]: Serie = SERIES[serie];
  const leerPunto = (crudo: Registro): Punto => ({
    nombre: nombre
      .map((campo) => texto(crudo, campo))
      .join(' ')
      .trim(),
    cifras: Object.fromEntries(
      Object.entries(cifras).map(([cifra, campo]) => [
        cifra,
        cifra === 'porcentaje' ? numero(crudo, campo) : cuenta(crudo, campo),
      ]),
    ),
  });
  return pedirDatos(reporte, consulta, corte, (data) => listaDe(data, leerPunto));
}

const leerInasistente = (crudo: Registro) => ({
  ...leerQuien(crudo),
  clases: cuenta(crudo, 'TotalClases'),
  faltas: numero(crudo, 'Faltas', 'Inasistencias') ?? 0,
  retardos: cuenta(crudo, 'Retardos'),
  porcentaje: cuenta(crudo, 'PorcentajeInasistencia'),
});

/** A student who misses much. */
export type Inasistente = ReturnType<typeof leerInasistente>;

const RANKINGS = { plantel: 'ranking-faltas', clases: 'clases/ranking-inasistencias' };

export const pedirRanking = (de: keyof typeof RANKINGS, consulta: string, corte: AbortSignal) =>
  pedirDatos(RANKINGS[de], `${consulta}&limite=15`, corte, (data) => listaDe(data, leerInasistente));

/** Of a report's row the screen shows some data; its spreadsheet has all of them, as they came. */
const leerRegistro = (original: Registro) => ({
  ...leerQuien(original),
  original,
  fecha: texto(original, 'Fecha'),
  dia: texto(original, 'Dia_Semana'),
  entrada: texto(original, 'Hora_Entrada'),
  salida: texto(original, 'Hora_Salida_Final'),
  estatus: String(original.Estatus ?? ''),
  retraso: cuenta(original, 'Retraso'),
});

/** A student's day at the gate. */
export type RegistroDeAsistencia = ReturnType<typeof leerRegistro>;

const pedirRegistros = (de: string, consulta: string, corte: AbortSignal) =>
  pedirDatos(`datos-exportacion-${de}`, consulta, corte, (data) => listaDe(data, leerRegistro));

type Filtros = Record<string, string>;

/** Everybody's days, or a class's. An answer without a list is none: nobody would have come. */
export const pedirDiasDelPlantel = (fechas: Filtros) =>
  pedirDatos('datos-exportacion-general', enConsulta(fechas), undefined, (data) => {
    if (!esLista(data)) throw new TypeError('La respuesta no trae registros');
    return listaDe(data, leerRegistro);
  });

/** Every filter goes along, also those that are empty. */
export const enConsulta = (filtros: Filtros) => String(new URLSearchParams(filtros));

/** The server has no report of a period of which it has no figures. */
export async function pedirReporteGeneral(fechas: Filtros, corte: AbortSignal): Promise<RegistroDeAsistencia[]> {
  const consulta = enConsulta(fechas);
  const [, registros] = await Promise.all([
    pedirCifrasDePlantel(consulta, corte),
    pedirRegistros('general', consulta, corte),
  ]);
  return registros;
}

const leerAlumno = (crudo: Registro): Alumno => {
  const { control, nombre } = leerQuien(crudo);
  return { id: control, control, nombre };
};

const SUGERENCIAS = 10;

/** The first students whose name or control number holds this text, for whoever may see reports but not the register. */
export const buscarParaKardex = (busquedaAlumno: string, fechas: Filtros) =>
  pedirDatos('estadisticas-alumno', enConsulta({ busquedaAlumno, ...fechas }), undefined, (data) =>
    listaDe(data, leerAlumno).slice(0, SUGERENCIAS),
  );

/** One student's own rows: others may be called alike. */
export const pedirKardex = ({ control, nombre }: Alumno, fechas: Filtros, corte: AbortSignal) =>
  pedirRegistros('alumno', enConsulta({ busquedaAlumno: control || nombre, ...fechas }), corte);

const leerAula = (crudo: Registro) => ({
  grado: texto(crudo, 'NomGrado'),
  grupo: texto(crudo, 'Grupo'),
  turno: texto(crudo, 'Turno'),
});

/** Nothing where the school has no such class in these days. */
export async function pedirReporteDeGrupo(filtros: Filtros, corte: AbortSignal) {
  const consulta = enConsulta(filtros);
  const [[aula], registros] = await Promise.all([
    pedirDatos('estadisticas-aula', consulta, corte, (data) => listaDe(data, leerAula)),
    pedirRegistros('aula', consulta, corte),
  ]);
  return aula ? { aula, registros } : null;
}

/** Whoever opens one of these gets the data as a file. */
export const DIRECCIONES_DE_EXPORTACION = {
  plantel: `${RAIZ}/datos-exportacion-general`,
  clases: `${RAIZ}/clases/datos-exportacion`,
};
