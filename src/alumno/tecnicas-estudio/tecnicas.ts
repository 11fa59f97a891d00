import type { Icono } from '../../estilos/iconos';

type Categoria = 'memorize' | 'time' | 'comprehension' | 'organize';

interface Tecnica {
  id: string;
  categoria: Categoria;
  icono: Icono;
  titulo: string;
  texto: string;
  /** The technique's use, and the tool in its card. */
  insignias: [tema: string, herramienta: string];
  bloques: [titulo: string, texto: string | string[]][];
  fuentes: string;
  apps?: string;
}

export const TECNICAS: Tecnica[] = [
  {
    id: 'tecnica-repeticion',
    categoria: 'memorize',
    icono: 'calendar_month',
    titulo: '1. Repetición espaciada (spaced repetition)',
    texto: 'Repasa poco y en varios días, no todo la noche anterior.',
    insignias: ['Memoria', 'Calculadora integrada'],
    bloques: [
      [
        'Por qué funciona',
        'Lo que estudias una sola vez se olvida pronto. Si vuelves al tema cuando ya te cuesta un poco recordarlo, cada repaso hace que dure más. Una hora repartida en varios días se recuerda mejor que la misma hora de un jalón.',
      ],
      [
        'Cómo empezar hoy',
        [
          'Elige un tema que viste en clase y calcula aquí tus repasos.',
          'En cada uno, trata de recordar antes de abrir el cuaderno. Diez minutos suelen bastar.',
          '¿El examen es antes del último repaso? Haz los que alcances: dos días separados ya ayudan.',
        ],
      ],
    ],
    fuentes: 'Cepeda et al. (2006, 2008); Dunlosky et al. (2013).',
    apps: 'Anki, Quizlet o tarjetas de papel.',
  },
  {
    id: 'tecnica-recuerdo',
    categoria: 'memorize',
    icono: 'psychology',
    titulo: '2. Recuerdo activo (active recall / retrieval practice)',
    texto: 'Cierra el cuaderno y trata de acordarte.',
    insignias: ['Memoria', 'Desafío interactivo'],
    bloques: [
      [
        'Por qué funciona',
        'Al releer todo te suena, y parece que ya te lo sabes. Recordar sin ver te muestra qué falta y, además, refuerza lo que sí lograste recordar. En un estudio, quienes se pusieron a prueba recordaban más una semana después que quienes volvieron a leer el texto.',
      ],
      [
        'Cómo hacerlo',
        [
          'Lee una página, tápala y di o escribe lo que recuerdes.',
          'Compara con el original y corrige.',
          'Equivocarte aquí no baja calificación: es lo que te enseña, siempre que revises la respuesta.',
        ],
      ],
    ],
    fuentes: 'Roediger y Karpicke (2006); Karpicke y Blunt (2011); Bjork et al. (2013).',
  },
  {
    id: 'tecnica-pomodoro',
    categoria: 'time',
    icono: 'timer',
    titulo: '3. Técnica Pomodoro y ciclos de enfoque profundo',
    texto: 'Un rato corto con una sola cosa, y luego un descanso de verdad.',
    insignias: ['Tiempo y foco', 'Cronómetro Web funcional'],
    bloques: [
      [
        'Por qué funciona',
        'Los 25 minutos no tienen nada de mágico: lo que ayuda es decidir de antemano cuándo empiezas y cuándo paras. En un estudio con universitarios, quienes tenían las pausas programadas se sintieron menos cansados y distraídos que quienes descansaban cuando querían.',
      ],
      [
        'Cómo hacerlo',
        [
          'Escribe en un papel qué vas a hacer en este bloque.',
          'Silencia los mensajes y deja el celular fuera de tu alcance.',
          'Cuando suene, levántate, toma agua o estírate. Después de cuatro bloques, descansa más.',
        ],
      ],
    ],
    fuentes: 'Biwer et al. (2023).',
  },
  {
    id: 'tecnica-feynman',
    categoria: 'comprehension',
    icono: 'forum',
    titulo: '4. Técnica Feynman de comprensión profunda',
    texto: 'Explícalo con palabras sencillas y verás qué te falta entender.',
    insignias: ['Comprensión', 'Lienzo guiado'],
    bloques: [
      [
        'Por qué funciona',
        'Creemos entender cómo funcionan las cosas hasta que alguien nos pide explicarlas. El físico Richard Feynman era famoso por contar temas difíciles con palabras de todos los días. Haz lo mismo: donde te atores o repitas frases del libro, ahí está lo que te falta entender.',
      ],
      [
        'Los cuatro pasos',
        [
          'Escribe el concepto.',
          'Explícalo sin palabras difíciles.',
          'Marca dónde te atoraste y vuelve a esa parte del libro.',
          'Simplifica y busca una comparación con algo de tu vida.',
        ],
      ],
    ],
    fuentes: 'Rozenblit y Keil (2002); Fiorella y Mayer (2013).',
  },
  {
    id: 'tecnica-cornell',
    categoria: 'organize',
    icono: 'description',
    titulo: '5. Sistema de toma de notas Cornell',
    texto: 'Apuntes que después te sirven para ponerte a prueba.',
    insignias: ['Organización', 'Generador imprimible / PDF'],
    bloques: [
      [
        'Por qué funciona',
        'La hoja tiene tres partes: a la derecha, lo que ves en clase; a la izquierda, preguntas y palabras clave; abajo, un resumen tuyo. Para estudiar, tapas la derecha y contestas las preguntas de la izquierda.',
      ],
      [
        'Cómo hacerlo',
        [
          'En clase anota ideas, no frases completas. A mano es más fácil no copiar todo tal cual.',
          'Ese mismo día escribe las preguntas.',
          'Resume en dos o tres líneas, con tus palabras.',
        ],
      ],
    ],
    fuentes: 'Mueller y Oppenheimer (2014); Roediger y Karpicke (2006).',
  },
  {
    id: 'tecnica-intercalada',
    categoria: 'memorize',
    icono: 'view_list',
    titulo: '6. Práctica intercalada (interleaving)',
    texto: 'Mezcla los ejercicios, como vienen en el examen.',
    insignias: ['Memoria', 'Planificador mixto'],
    bloques: [
      [
        'Por qué funciona',
        'Diez problemas iguales seguidos se sienten fáciles, porque ya sabes qué método toca. En el examen vienen revueltos. Si los mezclas al practicar, también aprendes a elegir el método. Al principio cuesta más y salen más errores: es normal, y vale la pena.',
      ],
      [
        'Cómo hacerlo',
        [
          'Primero entiende cada tema por separado.',
          'Luego junta ejercicios de varios temas y, antes de resolver, pregúntate de qué tipo es cada uno.',
          'Donde más se ha comprobado es en matemáticas.',
        ],
      ],
    ],
    fuentes: 'Rohrer y Taylor (2007); Dunlosky et al. (2013).',
  },
  {
    id: 'tecnica-elaboracion',
    categoria: 'comprehension',
    icono: 'help',
    titulo: '7. Interrogación elaborativa y autoexplicación',
    texto: 'Pregunta por qué, y contéstate.',
    insignias: ['Comprensión', 'Disparador socrático'],
    bloques: [
      [
        'Por qué funciona',
        'Un dato suelto se olvida; uno con su porqué queda unido a lo que ya sabías. En un estudio con estudiantes de secundaria, quienes se explicaban un texto mientras lo leían lo entendieron mejor que quienes lo leyeron dos veces.',
      ],
      [
        'Cómo hacerlo',
        [
          'Escribe aquí el tema que estás viendo.',
          'Contesta cada pregunta con tus palabras.',
          'Revisa en tu libro si tu explicación es correcta: una equivocada también se queda en la memoria.',
        ],
      ],
    ],
    fuentes: 'Chi et al. (1994); Dunlosky et al. (2013).',
  },
  {
    id: 'tecnica-mapas',
    categoria: 'organize',
    icono: 'explore',
    titulo: '8. Mapas mentales y teoría de codificación dual',
    texto: 'Una idea con palabras y con dibujo se recuerda por dos caminos.',
    insignias: ['Organización', 'Estructura visual'],
    bloques: [
      [
        'Por qué funciona',
        'Según esta teoría, guardamos palabras e imágenes por caminos distintos: si una idea tiene las dos, hay más formas de encontrarla. No hace falta «ser visual»: combinarlas suele ayudar a cualquiera.',
      ],
      [
        'Cómo hacer un mapa',
        [
          'Pon el tema en el centro y una rama por cada idea importante.',
          'Escribe pocas palabras y agrega dibujos sencillos.',
          'Sobre cada línea anota cómo se relacionan: «causa», «es parte de», «se opone a».',
          'Guárdalo y vuelve a dibujarlo de memoria. Ahí es cuando más aprendes.',
        ],
      ],
    ],
    fuentes: 'Clark y Paivio (1991); Nesbit y Adesope (2006); Karpicke y Blunt (2011).',
    apps: 'Excalidraw, Canva o una hoja y tres colores.',
  },
];
