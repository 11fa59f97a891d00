// The vocational survey: the questions, the students' answers, and what follows from them.
import { redondear } from '../../src/runtime/formato/redondear';
import { promediar } from '../agrupar';
import { suerte } from '../azar';
import type { Alumno } from '../modelo/tipos';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

interface Pregunta {
  id: number;
  tipo: string;
  texto: string;
  opciones?: string[];
  /** The area that a high mark speaks for. */
  area?: string;
}

interface Seccion {
  id: string;
  titulo: string;
  descripcion: string;
  color: string;
  preguntas: Pregunta[];
}

/** Answers by question: a whole number from 1 to 5, or a text. */
export type Respuestas = Map<number, number | string>;

interface Orientacion {
  secciones: Seccion[];
  respuestas: Map<number, Respuestas>;
}

const [TECNOLOGIA, SALUD, ARTE, ORGANIZACION] = [
  'Ciencia y tecnología',
  'Salud y cuidado',
  'Arte y comunicación',
  'Negocios y organización',
];

const escala = (id: number, area: string | undefined, texto: string): Pregunta => ({ id, tipo: 'LIKERT', texto, area });

/** Makes the survey: each school has its own copy. */
const crearSecciones = (): Seccion[] => [
  {
    id: 'intereses',
    titulo: 'Lo que te gusta',
    descripcion: 'Piensa en lo que haces por gusto, no en lo que otros esperan de ti.',
    color: '#1b5fb3',
    preguntas: [
      escala(1, TECNOLOGIA, '¿Cuánto te gusta averiguar cómo funciona algo: un aparato, una app, un experimento?'),
      escala(2, SALUD, '¿Cuánto te gusta cuidar a otras personas o a los animales?'),
      escala(3, ARTE, '¿Cuánto te gusta dibujar, escribir, actuar o hacer música?'),
      escala(4, ORGANIZACION, '¿Cuánto te gusta organizar un evento, una venta o un equipo?'),
    ],
  },
  {
    id: 'habilidades',
    titulo: 'Lo que se te facilita',
    descripcion: 'Nadie es bueno en todo. Responde como eres hoy.',
    color: '#0a7345',
    preguntas: [
      escala(5, TECNOLOGIA, '¿Cuánto se te facilita resolver un problema con números o con lógica?'),
      escala(6, SALUD, '¿Cuánto se te facilita escuchar a alguien que la está pasando mal?'),
      escala(7, ARTE, '¿Cuánto se te facilita contar una historia o explicar una idea con imágenes?'),
      escala(8, ORGANIZACION, '¿Cuánto se te facilita repartir tareas y terminar a tiempo?'),
    ],
  },
  {
    id: 'valores',
    titulo: 'Lo que te importa',
    descripcion: 'Elige lo que más pesa para ti. Puede cambiar con los años.',
    color: '#a1470f',
    preguntas: [
      {
        id: 9,
        tipo: 'SELECCION',
        texto: '¿Qué buscarías primero en un trabajo?',
        opciones: [
          'Ayudar a otras personas',
          'Crear algo propio',
          'Ganar bien',
          'Tener tiempo para mi familia y mis amigos',
        ],
      },
    ],
  },
  {
    id: 'lugares',
    titulo: 'Dónde te ves',
    descripcion: 'Imagina un día de trabajo en el que la pasas bien.',
    color: '#0a6c74',
    preguntas: [
      {
        id: 10,
        tipo: 'OPCION_MULTIPLE',
        texto: '¿En qué lugares te gustaría trabajar?',
        opciones: [
          'Al aire libre',
          'En un taller o laboratorio',
          'En una oficina',
          'En un hospital o una escuela',
          'En un escenario o estudio',
          'Desde mi casa',
        ],
      },
    ],
  },
  {
    id: 'futuro',
    titulo: 'Tu siguiente paso',
    descripcion: 'No tienes que saberlo todavía. Responde lo que hoy piensas.',
    color: '#6a3fc0',
    preguntas: [
      {
        id: 11,
        tipo: 'SELECCION',
        texto: '¿Qué quieres hacer al terminar esta escuela?',
        opciones: ['Seguir estudiando', 'Estudiar y trabajar', 'Trabajar', 'Todavía no lo sé'],
      },
      { id: 12, tipo: 'TEXTO_LIBRE', texto: '¿Qué le preguntarías a alguien que trabaja en lo que te interesa?' },
    ],
  },
];

export const orientacionDe = registrosDeTema(
  'orientación',
  (): Orientacion => ({ secciones: crearSecciones(), respuestas: new Map() }),
);

export const preguntasDe = (tienda: Tienda) => orientacionDe(tienda).secciones.flatMap(({ preguntas }) => preguntas);

export function guardarRespuestas(tienda: Tienda, alumno: Alumno, respuestas: Respuestas): void {
  orientacionDe(tienda).respuestas.set(alumno.Id_Alumnado, respuestas);
  alumno.encuestaCompletada = true;
}

/** Gives a student's answers. Who answered before the school was laid out always said the same. */
const respuestasDe = (tienda: Tienda, { Id_Alumnado }: Alumno): Respuestas =>
  orientacionDe(tienda).respuestas.get(Id_Alumnado) ??
  new Map(
    preguntasDe(tienda)
      .filter(({ tipo }) => tipo === 'LIKERT')
      .map(({ id }) => [id, 1 + Math.floor(suerte(tienda.azar, Id_Alumnado, 60, id) * 5)]),
  );

/** Gives the marks' mean with one decimal, or nothing where there is no mark. */
function promedio(respuestas: Respuestas, preguntas: Pregunta[]): number | undefined {
  const notas = preguntas.map(({ id }) => respuestas.get(id)).filter((nota) => typeof nota === 'number');
  const media = promediar(notas);
  return media === null ? undefined : redondear(media);
}

/** Tells where a student's interests point. The area that they speak for most comes first. */
export function perfilVocacional(tienda: Tienda, alumno: Alumno) {
  const respuestas = respuestasDe(tienda, alumno);
  const preguntas = preguntasDe(tienda);
  const areas = new Set(preguntas.flatMap(({ area }) => area ?? []));
  const scores = [...areas]
    .flatMap((area) => {
      const score = promedio(
        respuestas,
        preguntas.filter((una) => una.area === area),
      );
      return score === undefined ? [] : { area, score };
    })
    .sort((una, otra) => otra.score - una.score);
  const secciones = orientacionDe(tienda).secciones.map(
    ({ id, titulo, preguntas }) => [id, { titulo, promedioLikert: promedio(respuestas, preguntas) }] as const,
  );
  return { perfilVocacional: { areaPrincipal: scores[0]?.area, scores }, secciones: Object.fromEntries(secciones) };
}
