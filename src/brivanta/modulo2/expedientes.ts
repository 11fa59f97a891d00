import { bandaDe, puntajeDe, type Semaforo } from './puntaje';

export interface Materia {
  materia: string;
  asistencia: number;
  calificacion: number;
  docente: string;
}

export interface Expediente {
  id: number;
  matricula: string;
  nombre: string;
  grupo: string;
  carrera: string;
  asistenciaGeneral: number;
  /** Attendance in the semester's quantitative subject. */
  asistenciaSTEM: number;
  materiaCritica: string;
  incidenciasConducta: number;
  reprobadasParcial: number;
  diasSinAsistir: number;
  scoreEWS: number;
  semaforo: Semaforo;
  patronRiesgo: string;
  observaciones: string;
  detalleMaterias: Materia[];
}

const CARRERAS = {
  PROG: 'Programación',
  AUTO: 'Mantenimiento automotriz',
  CONT: 'Contabilidad',
  ELEC: 'Electricidad',
  LOGI: 'Logística',
};
type Carrera = keyof typeof CARRERAS;
type Semestre = '1' | '3' | '5';

/** Subjects that everybody takes with their teachers, the quantitative one first. */
const MATERIAS: Record<Semestre, [materia: string, docente: string][]> = {
  '1': [
    ['Álgebra', 'Mtra. L. Salgado'],
    ['Química I', 'Ing. R. Palacios'],
    ['Lengua y comunicación', 'Lic. T. Arizmendi'],
    ['Inglés I', 'Mtro. E. Cárdenas'],
  ],
  '3': [
    ['Geometría analítica', 'Mtro. J. Buendía'],
    ['Biología', 'Biól. M. Terrazas'],
    ['Ética', 'Lic. P. Noriega'],
    ['Inglés III', 'Mtro. E. Cárdenas'],
  ],
  '5': [
    ['Cálculo integral', 'Mtra. L. Salgado'],
    ['Física II', 'Ing. H. Montaño'],
    ['Ciencia y sociedad', 'Lic. P. Noriega'],
    ['Inglés V', 'Mtra. C. Urrutia'],
  ],
};

/** Each programme's own subject, by semester, and its teacher. */
const MODULOS_DE_CARRERA: Record<Carrera, { docente: string } & Record<Semestre, string>> = {
  PROG: { docente: 'Ing. D. Lozada', '1': 'Algoritmos', '3': 'Bases de datos', '5': 'Aplicaciones web' },
  AUTO: { docente: 'Téc. A. Ferrer', '1': 'Metrología', '3': 'Motores a gasolina', '5': 'Transmisiones' },
  CONT: { docente: 'C.P. S. Olmedo', '1': 'Registro contable', '3': 'Costos', '5': 'Impuestos' },
  ELEC: { docente: 'Ing. N. Barajas', '1': 'Circuitos', '3': 'Instalaciones', '5': 'Motores eléctricos' },
  LOGI: { docente: 'Lic. V. Cuéllar', '1': 'Almacenes', '3': 'Inventarios', '5': 'Transporte de carga' },
};

/** Class hours of a subject in the month that the files cover. */
const HORAS_AL_MES = 20;
const APROBATORIA = 6;

interface Ficha {
  nombre: string;
  carrera: Carrera;
  grupo: `${Semestre}.° ${'A' | 'B' | 'C'}`;
  /** Attendance and grade in each of the five subjects. */
  materias: [asistencia: number, calificacion: number][];
  conducta?: number;
  dias?: number;
  patron: string;
  observaciones: string;
}

/** Makes a student's file. Its figures, score and light are reckoned, so that they always agree. */
function expediente({ nombre, carrera, grupo, materias, conducta = 0, dias = 0, ...ficha }: Ficha, lugar: number) {
  const semestre = grupo[0] as Semestre;
  const id = lugar + 1;
  const propia = MODULOS_DE_CARRERA[carrera];
  const nombres = [...MATERIAS[semestre], [propia[semestre], propia.docente] as const];
  const detalleMaterias = materias.map(([asistencia, calificacion], cual): Materia => {
    const [materia = '', docente = ''] = nombres[cual] ?? [];
    return { materia, asistencia, calificacion, docente };
  });
  const asistenciaGeneral = Math.round(materias.reduce((suma, [asistencia]) => suma + asistencia, 0) / materias.length);
  const asistenciaSTEM = detalleMaterias[0]?.asistencia ?? 0;
  const reprobadasParcial = materias.filter(([, calificacion]) => calificacion < APROBATORIA).length;
  const scoreEWS = puntajeDe({
    inasistencia: 100 - asistenciaGeneral,
    faltasSTEM: Math.round(((100 - asistenciaSTEM) / 100) * HORAS_AL_MES),
    reprobadas: reprobadasParcial,
    diasConsecutivos: dias,
    conducta,
  });
  const { semaforo } = bandaDe(scoreEWS);
  return {
    id,
    matricula: `2026-${carrera}-${String(id).padStart(2, '0')}`,
    nombre,
    grupo,
    carrera: CARRERAS[carrera],
    asistenciaGeneral,
    asistenciaSTEM,
    materiaCritica: semaforo === 'VERDE' ? 'Ninguna' : (detalleMaterias[0]?.materia ?? ''),
    incidenciasConducta: conducta,
    reprobadasParcial,
    diasSinAsistir: dias,
    scoreEWS,
    semaforo,
    patronRiesgo: ficha.patron,
    observaciones: ficha.observaciones,
    detalleMaterias,
  };
}

const FICHAS: Ficha[] = [
  {
    nombre: 'Emiliano Robles Cisneros',
    carrera: 'PROG',
    grupo: '1.° A',
    materias: [
      [40, 3.8],
      [42, 4.6],
      [82, 8.1],
      [78, 7.4],
      [58, 5.2],
    ],
    conducta: 1,
    dias: 6,
    patron: 'Ausentismo selectivo STEM',
    observaciones:
      'Llegaba al plantel y no entraba a Álgebra: dice que ya no le va a entender. Lleva seis días sin venir.',
  },
  {
    nombre: 'Valeria Montes Arriaga',
    carrera: 'CONT',
    grupo: '3.° B',
    materias: [
      [50, 5.1],
      [52, 5.4],
      [58, 7],
      [55, 6.8],
      [55, 5],
    ],
    dias: 3,
    patron: 'Desconexión abrupta',
    observaciones: 'Tenía nueve de promedio y casi no faltaba. Cambió de un mes a otro, cuando sus papás se separaron.',
  },
  {
    nombre: 'Brandon Iván Lucero Peña',
    carrera: 'AUTO',
    grupo: '1.° C',
    materias: [
      [45, 4.4],
      [55, 5.7],
      [62, 6.5],
      [60, 6.2],
      [63, 7.8],
    ],
    conducta: 1,
    dias: 7,
    patron: 'Presión laboral y racha de faltas',
    observaciones: 'Empezó a trabajar en un taller mecánico. Avisó que faltaría dos días y lleva siete sin venir.',
  },
  {
    nombre: 'Abril Sandoval Tejeda',
    carrera: 'LOGI',
    grupo: '5.° A',
    materias: [
      [48, 4],
      [50, 4.9],
      [75, 7.9],
      [72, 8.2],
      [55, 5.5],
    ],
    dias: 4,
    patron: 'Ausentismo selectivo STEM',
    observaciones: 'Va bien en Inglés. Dejó de entrar a Cálculo integral después de reprobar el primer examen.',
  },
  {
    nombre: 'Ángel Damián Cordero Ríos',
    carrera: 'ELEC',
    grupo: '1.° B',
    materias: [
      [42, 3],
      [55, 5.2],
      [60, 5.6],
      [58, 6.1],
      [70, 6.4],
    ],
    conducta: 3,
    dias: 7,
    patron: 'Riesgo multidimensional',
    observaciones: 'Reúne faltas, reportes y materias reprobadas. Su mamá trabaja de noche y no ha podido venir.',
  },
  {
    nombre: 'Renata Quiroz Balderas',
    carrera: 'PROG',
    grupo: '3.° A',
    materias: [
      [50, 4.8],
      [62, 6.3],
      [78, 8.5],
      [80, 8.8],
      [60, 5.7],
    ],
    conducta: 1,
    dias: 2,
    patron: 'Ausentismo selectivo STEM',
    observaciones: 'Pasa en la biblioteca la hora de Geometría analítica. Le da pena preguntar frente al grupo.',
  },
  {
    nombre: 'Josué Alejandro Pineda Mora',
    carrera: 'LOGI',
    grupo: '1.° A',
    materias: [
      [45, 4.5],
      [60, 5.8],
      [75, 7.2],
      [78, 7],
      [62, 6.6],
    ],
    dias: 3,
    patron: 'Ausentismo selectivo STEM',
    observaciones: 'Falta a Álgebra los días de examen. Viene de una secundaria donde no tuvo maestro de Matemáticas.',
  },
  {
    nombre: 'Luis Fernando Ibarra Solís',
    carrera: 'AUTO',
    grupo: '5.° B',
    materias: [
      [55, 5],
      [64, 5.6],
      [66, 6.9],
      [70, 7.1],
      [70, 7.7],
    ],
    conducta: 3,
    dias: 4,
    patron: 'Racha de faltas y disciplina',
    observaciones:
      'Tres reportes en un mes por discutir con el prefecto. Después del último dejó de venir cuatro días.',
  },
  {
    nombre: 'Guadalupe Escamilla Duarte',
    carrera: 'CONT',
    grupo: '1.° C',
    materias: [
      [50, 5.3],
      [60, 5.8],
      [68, 7.4],
      [67, 7],
      [65, 7.5],
    ],
    dias: 3,
    patron: 'Presión económica familiar',
    observaciones:
      'Falta al final de cada quincena, cuando no alcanza para el pasaje. Su solicitud de beca está en trámite.',
  },
  {
    nombre: 'Óscar Adrián Villalobos Cruz',
    carrera: 'ELEC',
    grupo: '3.° C',
    materias: [
      [44, 4.1],
      [52, 6],
      [70, 7.3],
      [72, 7.7],
      [52, 5.1],
    ],
    conducta: 1,
    dias: 3,
    patron: 'Ausentismo selectivo STEM',
    observaciones: 'Repite Geometría analítica con el mismo docente. Se sale del salón cuando empieza esa clase.',
  },
  {
    nombre: 'Daniela Fuentes Olvera',
    carrera: 'PROG',
    grupo: '1.° B',
    materias: [
      [65, 5.4],
      [80, 6.8],
      [85, 8],
      [86, 8.3],
      [84, 7.5],
    ],
    dias: 2,
    patron: 'Rezago académico moderado',
    observaciones: 'Entrega incompletas las tareas de Álgebra. Aceptó ir a asesoría los miércoles.',
  },
  {
    nombre: 'Kevin Uriel Zamora Lagos',
    carrera: 'LOGI',
    grupo: '3.° B',
    materias: [
      [62, 5.2],
      [78, 7],
      [80, 7.4],
      [82, 6.9],
      [83, 8.1],
    ],
    patron: 'Rezago académico focalizado',
    observaciones: 'Solo tiene dificultades en Geometría analítica. Trabaja mejor cuando está en equipo.',
  },
  {
    nombre: 'María Fernanda Rosales Gil',
    carrera: 'AUTO',
    grupo: '1.° A',
    materias: [
      [60, 5.5],
      [75, 6.4],
      [77, 7.8],
      [76, 7.1],
      [77, 8.2],
    ],
    dias: 2,
    patron: 'Faltas ocasionales en lunes',
    observaciones: 'Pasa los fines de semana con su papá en otro municipio, y algunos lunes no alcanza a regresar.',
  },
  {
    nombre: 'Santiago Beltrán Ochoa',
    carrera: 'PROG',
    grupo: '5.° C',
    materias: [
      [70, 5.6],
      [82, 7.1],
      [88, 8.6],
      [90, 9],
      [85, 8.4],
    ],
    dias: 2,
    patron: 'Riesgo académico focalizado',
    observaciones: 'Reprobó Cálculo integral por primera vez. Quiere estudiar ingeniería y le preocupa su promedio.',
  },
  {
    nombre: 'Ivonne Carrasco Medina',
    carrera: 'CONT',
    grupo: '5.° A',
    materias: [
      [58, 5.1],
      [72, 6.2],
      [76, 7.5],
      [78, 7.7],
      [76, 7],
    ],
    conducta: 1,
    dias: 2,
    patron: 'Ausentismo periférico',
    observaciones: 'Pierde la primera o la última hora casi a diario: lleva y recoge a su hijo en la guardería.',
  },
  {
    nombre: 'Jorge Luis Arredondo Vega',
    carrera: 'ELEC',
    grupo: '1.° C',
    materias: [
      [64, 5.3],
      [79, 6.5],
      [82, 7.2],
      [81, 6.8],
      [84, 8],
    ],
    conducta: 1,
    patron: 'Rezago académico moderado',
    observaciones: 'Platica en clase y no termina los ejercicios. Mejoró cuando lo cambiaron de lugar.',
  },
  {
    nombre: 'Perla Yazmín Cabrera Luna',
    carrera: 'AUTO',
    grupo: '3.° A',
    materias: [
      [60, 5.4],
      [74, 6.7],
      [78, 8],
      [79, 7.6],
      [79, 8.3],
    ],
    dias: 2,
    patron: 'Ausentismo periférico',
    observaciones: 'Llega tarde cuando falla el transporte de su comunidad, que pasa una vez por la mañana.',
  },
  {
    nombre: 'Héctor Manuel Trejo Ávila',
    carrera: 'CONT',
    grupo: '1.° B',
    materias: [
      [66, 5.7],
      [81, 7.3],
      [84, 7.9],
      [85, 8.5],
      [84, 8.1],
    ],
    patron: 'Rezago académico focalizado',
    observaciones: 'Se atora en las fracciones. Estudia con un compañero de tercer semestre y va avanzando.',
  },
  {
    nombre: 'Natalia Espinosa Rangel',
    carrera: 'PROG',
    grupo: '3.° C',
    materias: [
      [56, 5],
      [70, 6.1],
      [82, 8.7],
      [84, 9.1],
      [68, 6.3],
    ],
    dias: 2,
    patron: 'Rezago académico en STEM',
    observaciones: 'Baja en todo lo que lleva números y sobresale en Inglés. Está pensando en cambiar de carrera.',
  },
  {
    nombre: 'César Augusto Nava Rincón',
    carrera: 'LOGI',
    grupo: '5.° B',
    materias: [
      [62, 5.5],
      [76, 6.6],
      [78, 7.3],
      [77, 7],
      [77, 7.9],
    ],
    dias: 2,
    patron: 'Faltas ocasionales en lunes',
    observaciones: 'Trabaja de mesero los domingos por la noche. Ya pidió a su jefe salir más temprano.',
  },
  {
    nombre: 'Sofía Alcántara Reyes',
    carrera: 'PROG',
    grupo: '1.° A',
    materias: [
      [95, 9.4],
      [97, 9],
      [98, 9.6],
      [97, 9.8],
      [98, 9.7],
    ],
    patron: 'Trayectoria regular ejemplar',
    observaciones: 'Explica Álgebra a sus compañeros los jueves. Podría coordinar la tutoría entre pares.',
  },
  {
    nombre: 'Diego Armando Salinas Coss',
    carrera: 'AUTO',
    grupo: '3.° B',
    materias: [
      [88, 7.2],
      [91, 7.8],
      [92, 8],
      [93, 7.6],
      [91, 8.9],
    ],
    patron: 'Trayectoria regular',
    observaciones: 'Cumple y participa poco. Conviene darle un encargo en el taller.',
  },
  {
    nombre: 'Fernanda Lizeth Ortega Paz',
    carrera: 'CONT',
    grupo: '5.° C',
    materias: [
      [94, 9.1],
      [98, 9.3],
      [97, 9.7],
      [98, 9.5],
      [98, 10],
    ],
    patron: 'Trayectoria regular ejemplar',
    observaciones: 'Prepara su examen de admisión a la universidad. Pide orientación sobre becas.',
  },
  {
    nombre: 'Tomás Guerrero Hinojosa',
    carrera: 'ELEC',
    grupo: '1.° A',
    materias: [
      [85, 7],
      [90, 7.4],
      [92, 7.9],
      [92, 8.2],
      [91, 8.6],
    ],
    patron: 'Trayectoria regular',
    observaciones: 'Se cambió de turno al inicio del semestre y ya tiene equipo de trabajo.',
  },
  {
    nombre: 'Mariana Cervantes Dávila',
    carrera: 'PROG',
    grupo: '5.° A',
    materias: [
      [90, 9],
      [100, 9.5],
      [100, 9.8],
      [100, 9.9],
      [100, 10],
    ],
    patron: 'Trayectoria regular ejemplar',
    observaciones: 'Representó al plantel en un concurso estatal. Esos días cuentan como faltas justificadas.',
  },
  {
    nombre: 'Ricardo Emanuel Soto Bravo',
    carrera: 'LOGI',
    grupo: '3.° A',
    materias: [
      [86, 6.9],
      [92, 7.5],
      [93, 8.1],
      [94, 7.7],
      [90, 8.3],
    ],
    conducta: 1,
    patron: 'Trayectoria regular',
    observaciones: 'Un reporte por usar el celular en clase, ya resuelto. Asiste con regularidad.',
  },
  {
    nombre: 'Andrea Paola Murillo Téllez',
    carrera: 'AUTO',
    grupo: '1.° B',
    materias: [
      [90, 7.8],
      [94, 8.2],
      [95, 8.8],
      [94, 8.4],
      [92, 9.1],
    ],
    patron: 'Trayectoria regular',
    observaciones: 'Es una de las tres mujeres de su grupo. Dice sentirse a gusto en el taller.',
  },
  {
    nombre: 'Leonardo Aguirre Santos',
    carrera: 'PROG',
    grupo: '3.° B',
    materias: [
      [93, 9.2],
      [96, 8.9],
      [97, 9.4],
      [98, 9.6],
      [96, 9.8],
    ],
    patron: 'Trayectoria regular ejemplar',
    observaciones: 'Mejoró dos puntos su promedio desde que entró al club de robótica.',
  },
  {
    nombre: 'Jimena Barrios Lozano',
    carrera: 'CONT',
    grupo: '3.° C',
    materias: [
      [87, 7.1],
      [90, 7.6],
      [91, 8.4],
      [92, 8],
      [90, 8.2],
    ],
    conducta: 1,
    patron: 'Trayectoria regular',
    observaciones: 'Tuvo un conflicto con una compañera y lo resolvieron con su tutora.',
  },
  {
    nombre: 'Pablo César Maldonado Ruiz',
    carrera: 'ELEC',
    grupo: '5.° B',
    materias: [
      [92, 8.9],
      [95, 9.3],
      [96, 9],
      [96, 9.4],
      [96, 9.7],
    ],
    patron: 'Trayectoria regular ejemplar',
    observaciones: 'Hace prácticas en una empresa de la zona sin descuidar sus clases.',
  },
];

/** The students that the participant audits. None of them exists. */
export const EXPEDIENTES_SANDBOX: readonly Expediente[] = FICHAS.map(expediente);
