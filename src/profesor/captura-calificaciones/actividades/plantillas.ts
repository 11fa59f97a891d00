// Templates for the activities that teachers set most often. The part in brackets is for them to write.

interface Plantilla {
  /** What its button says. */
  texto: string;
  nombre: string;
  /** Words by which a fitting type and criterion are found, the best first. */
  tipo: string[];
  criterio: string[];
  valor: number;
  /** Days until it is due. */
  dias: number;
  tardia: boolean;
  /** Per cent. */
  penalizacion: number;
  descripcion: string;
  instrucciones: string;
}

const tarea: Plantilla = {
  texto: 'Tarea para el hogar',
  nombre: 'Tarea: [Tema de la clase]',
  tipo: ['tarea'],
  criterio: ['tarea', 'trabajo'],
  valor: 100,
  dias: 3,
  tardia: true,
  penalizacion: 10,
  descripcion: 'Entrega de ejercicios prácticos y preguntas de reflexión.',
  instrucciones:
    'Elabora y entrega los ejercicios solicitados en limpio. Incluye procedimiento completo, portada institucional y conclusiones.',
};

const SIN_TARDANZA = { valor: 100, tardia: false, penalizacion: 0 };

export const PLANTILLAS: Record<string, Plantilla> = {
  tarea,
  practica: {
    texto: 'Práctica de laboratorio o taller',
    nombre: 'Práctica de laboratorio: [Título]',
    tipo: ['práctica', 'laboratorio', 'taller'],
    criterio: ['práctica', 'trabajo'],
    valor: 100,
    dias: 5,
    tardia: true,
    penalizacion: 15,
    descripcion: 'Reporte metodológico y evidencias de experimentación.',
    instrucciones:
      'Desarrolla el reporte de práctica incluyendo: introducción teórica, lista de materiales/equipo, metodología seguida paso a paso, evidencias gráficas o capturas y conclusiones analíticas.',
  },
  proyecto: {
    ...SIN_TARDANZA,
    texto: 'Proyecto integrador',
    nombre: 'Proyecto integrador: Fase [Número]',
    tipo: ['proyecto'],
    criterio: ['proyecto', 'trabajo'],
    dias: 10,
    descripcion: 'Avance estructurado del proyecto según rúbrica.',
    instrucciones:
      'Entrega por equipo del avance programado del proyecto. Se evaluará el documento formal conforme a la rúbrica oficial, estructura de contenido y avance verificable de los objetivos.',
  },
  examen: {
    ...SIN_TARDANZA,
    texto: 'Examen parcial',
    nombre: 'Examen parcial: Unidad [Número]',
    tipo: ['examen', 'evaluación'],
    criterio: ['examen', 'parcial'],
    dias: 7,
    descripcion: 'Evaluación formal de conocimientos del período.',
    instrucciones:
      'Evaluación presencial o en plataforma sobre los contenidos temáticos abordados en clase. Requisito indispensable contar con material autorizado.',
  },
  exposicion: {
    ...SIN_TARDANZA,
    texto: 'Exposición o debate',
    nombre: 'Exposición y defensa: [Tema]',
    tipo: ['exposición', 'presentación', 'tarea'],
    criterio: ['exposición', 'trabajo', 'participación'],
    dias: 4,
    descripcion: 'Presentación oral y defensa de argumentos frente a clase.',
    instrucciones:
      'Presentación ejecutiva por equipo con duración máxima de 10 minutos. Apóyense con diapositivas síntesis y prepárense para responder preguntas del docente y del grupo.',
  },
  participacion: {
    ...SIN_TARDANZA,
    texto: 'Participación en clase',
    nombre: 'Participación y colaboración en clase',
    tipo: ['participación', 'tarea'],
    criterio: ['participación', 'trabajo'],
    dias: 1,
    descripcion: 'Registro de intervenciones reflexivas y trabajo colaborativo.',
    instrucciones:
      'Participación activa durante las sesiones de clase, resolución de casos prácticos en pizarrón y aportaciones relevantes para el debate grupal.',
  },
};

export const plantillaDe = (clave = ''): Plantilla => (Object.hasOwn(PLANTILLAS, clave) && PLANTILLAS[clave]) || tarea;

/** Gives the entry whose name has the earliest of these words; where none has any, the first entry. */
export function masParecida<Entrada extends { nombre: string }>(
  nombres: string[],
  entradas: Entrada[],
): Entrada | undefined {
  for (const nombre of nombres) {
    const encontrada = entradas.find((una) => una.nombre.toLowerCase().includes(nombre));
    if (encontrada) return encontrada;
  }
  return entradas[0];
}
