interface Asistente {
  /** The card's id, with which its prompt's id begins too. */
  id: string;
  nombre: string;
  logo: string;
  etiqueta: string;
  texto: string;
  funciones: string[];
  edad: string;
  prompt: { titulo: string; texto: string };
  sitio: string;
}

export const ASISTENTES: Asistente[] = [
  {
    id: 'ia-chatgpt',
    nombre: 'ChatGPT',
    logo: '/IMG/asistentes/chatgpt.svg',
    etiqueta: 'Tutor paso a paso',
    texto: 'Para practicar antes de un examen, pregunta por pregunta.',
    funciones: [
      'Su modo de estudio te guía con preguntas y pistas en lugar de darte la respuesta.',
      'Puedes mandarle la foto de un ejercicio y pedirle que revise tu procedimiento.',
    ],
    edad: 'Desde los 13 años, con permiso de tu mamá, papá o tutor.',
    prompt: {
      titulo: 'Tutor Socrático para Exámenes',
      texto: `"Actúa como mi tutor socrático. Voy a presentar un examen de [materia] sobre [tema] y estoy en [grado] de [secundaria o preparatoria].
Hazme una sola pregunta a la vez y espera mi respuesta.
Si me equivoco, dame una pista, no la solución.
Si contesto bien, sube un poco la dificultad; si me atoro, bájala.
Al final dime qué ya domino y qué me conviene repasar."`,
    },
    sitio: 'https://chatgpt.com/',
  },
  {
    id: 'ia-notebooklm',
    nombre: 'NotebookLM',
    logo: '/IMG/asistentes/notebooklm.svg',
    etiqueta: 'Tus propios apuntes',
    texto: 'Contesta a partir de los textos que tú le das.',
    funciones: [
      'Responde con lo que dicen tus apuntes, libros o videos, y señala de qué parte lo tomó.',
      'Los convierte en flashcards (tarjetas de pregunta y respuesta), cuestionarios o una plática para escuchar.',
    ],
    edad: 'Si tu escuela te dio una cuenta de Google, pregunta si la incluye.',
    prompt: {
      titulo: 'Extractor de Flashcards de Repetición Espaciada',
      texto: `"Con estos apuntes sobre [tema], haz diez flashcards para repasar con repetición espaciada.
Al frente, una pregunta corta; atrás, la respuesta en una o dos líneas.
Entrégalas en una tabla con las columnas Frente y Reverso, lista para pasarla a una app de flashcards.
Usa solo lo que dicen los apuntes y avísame si algo no queda claro."`,
    },
    sitio: 'https://notebooklm.google.com/',
  },
  {
    id: 'ia-claude',
    nombre: 'Claude',
    logo: '/IMG/asistentes/claude.svg',
    etiqueta: 'Lectura crítica',
    texto: 'Para encontrar los puntos débiles de lo que escribiste.',
    funciones: [
      'Lee textos largos y comenta cada parte.',
      'Puede defender la opinión contraria para que prepares un debate.',
    ],
    edad: 'Solo para mayores de 18 años: úsalo junto con una persona adulta, o lleva este prompt a otro asistente.',
    prompt: {
      titulo: 'Crítico Dialéctico y Detector de Falacias',
      texto: `"Lee mi borrador de [ensayo, exposición o debate] sobre [tema] y critícalo sin reescribirlo.
Señala los huecos de lógica y las falacias, y explícame por qué lo son.
Hazme una pregunta desde el punto de vista contrario.
Termina con dos sugerencias para mejorar la estructura.
Mi borrador: [pega aquí tu texto]"`,
    },
    sitio: 'https://claude.ai/',
  },
  {
    id: 'ia-gemini',
    nombre: 'Gemini',
    logo: '/IMG/asistentes/googlegemini.svg',
    etiqueta: 'Trucos de memoria',
    texto: 'Para aprenderte listas que van en orden.',
    funciones: [
      'Su aprendizaje guiado explica un tema por partes y comprueba que lo vayas entendiendo.',
      'Entiende texto, fotos y voz.',
    ],
    edad: 'Desde los 13 años. Antes, solo si tu familia lo activa en una cuenta supervisada.',
    prompt: {
      titulo: 'Creador de Dispositivos Mnemónicos',
      texto: `"Necesito aprenderme en orden esta lista de [materia]: [escribe aquí los elementos].
Dame un acrónimo o una frase con las iniciales, una rima o historia corta, y un consejo para imaginarla.
Usa palabras que conozca alguien de [edad] años en México.
Antes de contestar, revisa que no falte ningún elemento."`,
    },
    sitio: 'https://gemini.google.com/',
  },
  {
    id: 'ia-perplexity',
    nombre: 'Perplexity',
    logo: '/IMG/asistentes/perplexity.svg',
    etiqueta: 'Respuestas con fuentes',
    texto: 'Para empezar una investigación y llegar a los textos originales.',
    funciones: [
      'Acompaña cada respuesta con los enlaces de donde la tomó.',
      'Puede buscar solo en publicaciones académicas.',
    ],
    edad: 'Desde los 13 años, si tu mamá, papá o tutor acepta las condiciones por ti.',
    prompt: {
      titulo: 'Búsqueda de Fuentes Académicas',
      texto: `"Busca los tres estudios empíricos más citados de los últimos diez años sobre [tema].
De cada uno dime, con palabras sencillas, qué método usó y qué encontró.
Incluye el enlace a la publicación original y la cita en formato APA.
Si no encuentras un dato, dilo: no lo inventes."`,
    },
    sitio: 'https://www.perplexity.ai/',
  },
];
