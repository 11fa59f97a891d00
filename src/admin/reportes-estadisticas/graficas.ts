import type { Color, Grafica } from '../../runtime/grafica/tipos';
import type { NombreDeSerie, Punto } from '../comun/datos/reportes';
import { escribirDia } from './textos';

interface Tarjeta {
  lienzo: string;
  titulo: string;
  texto: string;
  etiqueta?: string;
  seDesplaza?: boolean;
}

interface ConEjes extends Tarjeta {
  tipo: 'lineas' | 'barras' | 'apiladas' | 'horizontales' | 'radar';
  series: [leyenda: string, cifra: string, color: Color][];
  /** Draws the figures as percentages. */
  enPorcentaje?: boolean;
  /** Names a point in the chart, if not as it came. */
  nombrar?: (nombre: string) => string;
}

interface Redonda extends Tarjeta {
  tipo: 'anillo' | 'pastel';
  /** Colours of the slices, in their order. */
  colores: Color[];
}

const LLEGADAS: ConEjes['series'] = [
  ['Puntuales', 'puntuales', 'ok'],
  ['Con retardo', 'conRetraso', 'warn'],
];
const JORNADAS: ConEjes['series'] = [...LLEGADAS, ['Faltas', 'faltas', 'bad']];

export const GRAFICAS: Record<NombreDeSerie, ConEjes | Redonda> = {
  tendencia: {
    lienzo: 'chart-tendencia-diaria',
    titulo: 'Tendencia diaria de asistencia al plantel',
    texto: 'Evolución de afluencia, retardos y ausencias',
    etiqueta: 'Línea temporal',
    tipo: 'lineas',
    series: JORNADAS,
    nombrar: escribirDia,
  },
  comparativa: {
    lienzo: 'chart-comparativa-grupos',
    titulo: 'Comparativa entre grupos y turnos',
    texto: 'Desempeño de asistencia por aula matriculada',
    etiqueta: 'Desglose grupal',
    tipo: 'barras',
    series: JORNADAS,
  },
  metodo: {
    lienzo: 'chart-desglose-metodo',
    titulo: 'Métodos de verificación',
    texto: 'Canales de registro de acceso',
    tipo: 'anillo',
    colores: [1, 'ok', 'warn', 5],
  },
  llegada: {
    lienzo: 'chart-distribucion-llegada',
    titulo: 'Distribución de hora de llegada',
    texto: 'Histograma por intervalos de 30 minutos',
    tipo: 'apiladas',
    series: LLEGADAS,
  },
  semanal: {
    lienzo: 'chart-tendencia-semanal',
    titulo: 'Tendencia semanal',
    texto: 'Comportamiento por día hábil (lunes a viernes)',
    tipo: 'radar',
    series: [['% Asistencia', 'porcentaje', 1]],
    enPorcentaje: true,
  },
  'clases-tendencia': {
    lienzo: 'chart-clases-tendencia',
    titulo: 'Tendencia de asistencia a clases',
    texto: 'Comportamiento diario de alumnos en sesiones académicas',
    etiqueta: 'Histórico en aula',
    tipo: 'lineas',
    series: [
      ['Asistencias', 'asistencias', 'ok'],
      ['Retardos en aula', 'retardos', 'warn'],
      ['Inasistencias', 'inasistencias', 'bad'],
    ],
    nombrar: escribirDia,
  },
  'clases-materias': {
    lienzo: 'chart-clases-materias',
    titulo: 'Asistencia por asignatura y materia',
    texto: 'Comparativa de asistencia e inasistencias por plan de estudio',
    etiqueta: 'Por materia',
    tipo: 'barras',
    series: [
      ['% Asistencia', 'porcentaje', 1],
      ['Inasistencias', 'inasistencias', 'bad'],
    ],
  },
  'clases-profesores': {
    lienzo: 'chart-clases-profesores',
    titulo: 'Pase de lista por profesor',
    texto: 'Registros y asistencia por docente',
    seDesplaza: true,
    tipo: 'horizontales',
    series: [['% Asistencia en sus clases', 'porcentaje', 'ok']],
    enPorcentaje: true,
    nombrar: (profesor) => profesor.split(/\s+/, 2).join(' '),
  },
  'clases-estados': {
    lienzo: 'chart-clases-estados',
    titulo: 'Distribución de estados en aula',
    texto: 'Asistencias, retardos, justificaciones y faltas',
    tipo: 'anillo',
    colores: ['ok', 'bad', 'warn', 1],
  },
  'clases-metodos': {
    lienzo: 'chart-clases-metodos',
    titulo: 'Método de registro de clase',
    texto: 'Canal utilizado para pase de lista en aula',
    tipo: 'pastel',
    colores: [1, 5, 'warn'],
  },
};

/** Describes the chart of a series with these points. */
export function graficaDe(serie: NombreDeSerie, puntos: Punto[]): Grafica {
  const descrita = GRAFICAS[serie];
  const { lienzo: id } = descrita;
  if ('colores' in descrita) {
    const { tipo, colores } = descrita;
    const partes = puntos.map(({ nombre, cifras }, lugar) => ({
      nombre,
      valor: cifras.total ?? 0,
      color: colores[lugar],
    }));
    return { id, tipo, partes, valores: true };
  }
  const { tipo, series, enPorcentaje, nombrar = String } = descrita;
  return {
    id,
    tipo,
    ...(enPorcentaje && { unidad: '%', maximo: 100 }),
    nombres: puntos.map(({ nombre }) => nombrar(nombre)),
    series: series.map(([nombre, cifra, color]) => ({
      nombre,
      color,
      valores: puntos.map(({ cifras }) => cifras[cifra]),
    })),
  };
}
