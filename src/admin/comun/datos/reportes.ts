// The reports on attendance for any period: at the gate, and in class.
import { leerAlumno as leerQuien } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, listaDe, numero, type Registro, texto, unoDe } from '../../../runtime/registro';
import type { Alumno } from './alumnos';

const RAIZ = '/api/reportes';

/** Time for a whole school's months. */
const PLAZO_MS = 60_000;

const cuenta = (crudo: Registro, campo: string) => numero(crudo, campo) ?? 0;

/** Asks for one report. `consulta` is the address's query, as the filters give it. */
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

/** Source of each chart: its report, and the fields that hold the names and the figures of its points. */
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

/**
 * Point of a chart: a day, a group or a subject, with what was counted. Where there was nobody, there is no percentage.
 */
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

/** Student who misses much. */
export type Inasistente = ReturnType<typeof leerInasistente>;

const RANKINGS = { plantel: 'ranking-faltas', clases: 'clases/ranking-inasistencias' };

export const pedirRanking = (de: keyof typeof RANKINGS, consulta: string, corte: AbortSignal) =>
  pedirDatos(RANKINGS[de], `${consulta}&limite=15`, corte, (data) => listaDe(data, leerInasistente));

/** Reads a report's row. The screen shows some of its data; the spreadsheet has all of them, as they came. */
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

/** One student's day at the gate. */
export type RegistroDeAsistencia = ReturnType<typeof leerRegistro>;

const pedirRegistros = (de: string, consulta: string, corte: AbortSignal) =>
  pedirDatos(`datos-exportacion-${de}`, consulta, corte, (data) => listaDe(data, leerRegistro));

type Filtros = Record<string, string>;

/** Asks for a student's days, whatever his class was then. Fails without a list: that doesn't mean he never came. */
export const pedirDiasDeAlumno = (control: string, fechas: Filtros) =>
  pedirDatos('datos-exportacion-alumno', enConsulta({ busquedaAlumno: control, ...fechas }), undefined, (data) => {
    if (!esLista(data)) throw new TypeError('La respuesta no trae registros');
    return listaDe(data, leerRegistro);
  });

/** Writes the filters as a query, also those that are empty. */
export const enConsulta = (filtros: Filtros) => String(new URLSearchParams(filtros));

/** Records that a slow computer reads without standing still. */
const DE_UNA_VEZ = 3000;

const DIA_MS = 86_400_000;

interface Periodo {
  fechaInicio: string;
  fechaFin: string;
}

const masDias = (dia: string, dias: number): string =>
  new Date(Date.parse(dia) + dias * DIA_MS).toISOString().slice(0, 10);

/** Parts a period into shorter ones of so many days. */
function partirPeriodo({ fechaInicio, fechaFin }: Periodo, dias: number): Periodo[] {
  const partes: Periodo[] = [];
  let desde = fechaInicio;
  for (let hasta = masDias(desde, dias - 1); hasta < fechaFin; hasta = masDias(desde, dias - 1)) {
    partes.push({ fechaInicio: desde, fechaFin: hasta });
    desde = masDias(hasta, 1);
  }
  return [...partes, { fechaInicio: desde, fechaFin }];
}

/**
 * Asks for everybody's days, of few days at a time where the school is large. Where the server has no figures of the
 * period, there is no report either.
 */
export async function pedirReporteGeneral(periodo: Periodo, corte: AbortSignal): Promise<RegistroDeAsistencia[]> {
  const { alumnos } = await pedirCifrasDePlantel(enConsulta({ ...periodo }), corte);
  const dias = Math.max(1, Math.floor(DE_UNA_VEZ / Math.max(1, alumnos)));
  const partes: RegistroDeAsistencia[][] = [];
  for (const parte of partirPeriodo(periodo, dias))
    partes.push(await pedirRegistros('general', enConsulta({ ...parte }), corte));
  return partes.flat();
}

const leerAlumno = (crudo: Registro): Alumno => {
  const { control, nombre } = leerQuien(crudo);
  return { id: control, control, nombre };
};

const SUGERENCIAS = 10;

/** Asks for the first students with this name or number, for whoever may see reports but not the register. */
export const buscarParaKardex = (busquedaAlumno: string, fechas: Filtros) =>
  pedirDatos('estadisticas-alumno', enConsulta({ busquedaAlumno, ...fechas }), undefined, (data) =>
    listaDe(data, leerAlumno).slice(0, SUGERENCIAS),
  );

/** Asks for the days of one student, by his control number: others may have the same name. */
export const pedirKardex = ({ control, nombre }: Alumno, fechas: Filtros, corte: AbortSignal) =>
  pedirRegistros('alumno', enConsulta({ busquedaAlumno: control || nombre, ...fechas }), corte);

const leerAula = (crudo: Registro) => ({
  grado: texto(crudo, 'NomGrado'),
  grupo: texto(crudo, 'Grupo'),
  turno: texto(crudo, 'Turno'),
});

/** Asks for the days of one class. Gives nothing where the school has no such class in these days. */
export async function pedirReporteDeGrupo(filtros: Filtros, corte: AbortSignal) {
  const consulta = enConsulta(filtros);
  const [[aula], registros] = await Promise.all([
    pedirDatos('estadisticas-aula', consulta, corte, (data) => listaDe(data, leerAula)),
    pedirRegistros('aula', consulta, corte),
  ]);
  return aula ? { aula, registros } : null;
}

/** Addresses that give the data as a file to whoever opens them. */
export const DIRECCIONES_DE_EXPORTACION = {
  plantel: `${RAIZ}/datos-exportacion-general`,
  clases: `${RAIZ}/clases/datos-exportacion`,
};
