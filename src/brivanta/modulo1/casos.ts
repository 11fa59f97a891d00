/** Explains a choice. The icon is a cross for a punishment, a triangle for doing nothing, a tick for what helps. */
interface Explicacion {
  /**
   * The type does not tie the icon to the option's tipo, so the data has to keep the two in step:
   * in the cases below a good option carries check_circle, and a bad one carries cancel or
   * warning.
   */
  dibujo: 'cancel' | 'warning' | 'check_circle';
  /**
   * Ends in a colon in the cases below, because the written version prints texto right after it on
   * the same line.
   */
  encabezado: string;
  /**
   * Tells what follows from the choice. Participants read it as feedback after choosing, and it
   * also appears in the written version of the cases, so it has to make sense without the buttons
   * around it.
   */
  texto: string;
}

/**
 * One answer to a node. The simulator keeps the chosen object itself in the game state and finds
 * the button to highlight by comparing references, so a copy with equal fields would move the
 * meters but leave its button unmarked.
 */
export interface OpcionSimulador {
  /**
   * Shown on the button and used by the tests to pick an option. It has to be unique within its
   * node, since the tests take the first match. It is typed by hand and does not follow from the
   * position in the list, so reordering options means relettering them.
   */
  letra: string;
  /**
   * Serves as the button's label and, in bold, as the start of the option's entry in the written
   * version.
   */
  texto: string;
  /** Points that each meter moves by. */
  impactoPermanencia: number;
  /**
   * Mirrors impactoPermanencia in the cases below: 20 there goes with -20 here. As each case also
   * starts with meters that add up to 100, they keep adding up to 100 after a choice. No code
   * enforces this, because each meter is added to and limited on its own, so a new option has to
   * keep the balance itself.
   */
  impactoRiesgo: number;
  /**
   * Picks the colour class of the chosen button and whether the feedback counts as right. It has
   * no part in the arithmetic: the meters move by the two impacts alone, so a good option still
   * needs a positive impactoPermanencia to raise that meter.
   */
  tipo: 'good' | 'bad';
  /**
   * Its fields are spread into the feedback call after the flag bien, so a field of that name
   * added to Explicacion would override the flag.
   */
  explicacion: Explicacion;
}

/**
 * A moment in a student's story that asks for one decision. Later nodes carry no meter values of
 * their own, because they continue from wherever the previous choice left the meters.
 */
interface NodoSimulador {
  /**
   * Heading of the node, which also receives the focus when the participant moves on. It has no
   * final period, since the written version adds one.
   */
  momento: string;
  /**
   * Unlike momento, it brings its own final punctuation, because both places that show it print it
   * as it is.
   */
  historia: string;
  /**
   * Drawn in this order. At least one option is needed: the button to continue appears only once a
   * choice has been made, so a node with an empty list would leave the participant there.
   */
  opciones: OpcionSimulador[];
}

/** First node of a case, where the meters begin. */
type PrimerNodo = NodoSimulador & { permanenciaInicial: number; riesgoInicial: number };

/**
 * A student's story from start to end. Mateo's shows how the values run through it: he starts at
 * 65 and 35, option C of the first node gives 85 and 15, and option B of the second gives 100 and
 * 0.
 */
export interface CasoSimulador {
  /**
   * Equals the case's place in CASOS_SIMULADOR. The simulator looks cases up by that place and not
   * by this number, so a reordered list needs its ids renumbered to keep them equal.
   */
  id: number;
  /**
   * The tab's label is cut out of this text by dropping everything up to the colon and space and
   * everything from the first comma, so "Caso 1: Mateo, 15 años, primer semestre" becomes "Mateo".
   * A new case has to keep that pattern to get a short tab.
   */
  nombre: string;
  /**
   * Written without a final period, which the written version adds.
   */
  subtitulo: string;
  /**
   * The tuple type demands a first node with starting meters, so empezarCaso can read them without
   * checking for an empty list. The order is the order of play.
   */
  nodos: [PrimerNodo, ...NodoSimulador[]];
}

/** Three students. The exam's questions restate their stories and what the choices move. */
export const CASOS_SIMULADOR: readonly CasoSimulador[] = [
  {
    id: 0,
    nombre: 'Caso 1: Mateo, 15 años, primer semestre',
    subtitulo: 'Faltas a la primera hora',
    nodos: [
      {
        momento: 'Semana 4: tres faltas a la primera hora',
        historia:
          'Mateo faltó lunes, miércoles y viernes a la clase de las siete. El resto de la mañana sí estuvo, con sueño y sin cuaderno. Tú das la tutoría de su grupo.',
        permanenciaInicial: 65,
        riesgoInicial: 35,
        opciones: [
          {
            letra: 'A',
            texto: 'Levantar un reporte por las tres faltas y pedirle que firme una carta de advertencia.',
            impactoPermanencia: -20,
            impactoRiesgo: 20,
            tipo: 'bad',
            explicacion: {
              dibujo: 'cancel',
              encabezado: 'El castigo llegó antes que la pregunta:',
              texto:
                'Mateo firma y no cuenta nada. La causa de sus faltas sigue igual, y ahora también evita a quien lo reportó.',
            },
          },
          {
            letra: 'B',
            texto: 'Esperar al primer parcial para ver si se regulariza por su cuenta.',
            impactoPermanencia: -10,
            impactoRiesgo: 10,
            tipo: 'bad',
            explicacion: {
              dibujo: 'warning',
              encabezado: 'Esperar también es una decisión:',
              texto:
                'En un mes nadie le preguntó nada y las faltas se volvieron costumbre. Lo que hoy se resolvía con una plática llega al parcial como materia reprobada.',
            },
          },
          {
            letra: 'C',
            texto: 'Platicar diez minutos a solas con él: decirle qué días faltó y preguntarle qué pasa a esa hora.',
            impactoPermanencia: 20,
            impactoRiesgo: -20,
            tipo: 'good',
            explicacion: {
              dibujo: 'check_circle',
              encabezado: 'La pregunta encontró la causa:',
              texto:
                'Mateo trabaja desde las cuatro de la mañana en la panadería de su tío y sale a las siete y media. La familia acepta que salga una hora antes, y en dos semanas deja de faltar a la primera clase.',
            },
          },
        ],
      },
      {
        momento: 'Semana 8: reprobó Matemáticas',
        historia:
          'Mateo ya llega a la primera hora, pero lo que perdió en aquellas semanas le costó el primer parcial de Matemáticas. Dice que «eso no es para él».',
        opciones: [
          {
            letra: 'A',
            texto: 'Advertir a su familia que, si reprueba otro parcial, tendrá que buscar otra escuela.',
            impactoPermanencia: -25,
            impactoRiesgo: 25,
            tipo: 'bad',
            explicacion: {
              dibujo: 'cancel',
              encabezado: 'La advertencia sonó a despedida:',
              texto:
                'La familia entiende que la escuela ya no lo quiere ahí, y su tío le ofrece el turno completo en la panadería. Mateo empieza a hacer cuentas.',
            },
          },
          {
            letra: 'B',
            texto:
              'Ponerlo a estudiar con un compañero dos veces por semana y dejar que recupere el parcial tema por tema.',
            impactoPermanencia: 15,
            impactoRiesgo: -15,
            tipo: 'good',
            explicacion: {
              dibujo: 'check_circle',
              encabezado: 'Un logro a su alcance:',
              texto:
                'Con Iván repasa un tema por sesión, y a los diez días aprueba el primero. En clase vuelve a preguntar: ya comprobó que sí puede.',
            },
          },
        ],
      },
    ],
  },
  {
    id: 1,
    nombre: 'Caso 2: Camila, 16 años, tercer semestre',
    subtitulo: 'Aislamiento con buenas calificaciones',
    nodos: [
      {
        momento: 'Semana 6: nueve de promedio y siempre sola',
        historia:
          'Camila llegó este semestre de otro plantel. Entrega todo y casi no falta, pero come sola, y cuando hay equipos termina trabajando aparte.',
        permanenciaInicial: 75,
        riesgoInicial: 25,
        opciones: [
          {
            letra: 'A',
            texto: 'Dejar que trabaje a su modo: cumple con todo, y otros estudiantes necesitan más tu tiempo.',
            impactoPermanencia: -15,
            impactoRiesgo: 15,
            tipo: 'bad',
            explicacion: {
              dibujo: 'warning',
              encabezado: 'Las calificaciones taparon la señal:',
              texto:
                'El aislamiento siguió creciendo sin que nadie lo notara. Dos meses después Camila pide sus papeles, con nueve de promedio.',
            },
          },
          {
            letra: 'B',
            texto: 'Darle un encargo que otros necesiten: coordinar el proyecto de Química con dos compañeras.',
            impactoPermanencia: 20,
            impactoRiesgo: -20,
            tipo: 'good',
            explicacion: {
              dibujo: 'check_circle',
              encabezado: 'Un lugar entre los demás:',
              texto:
                'Mientras organizan el proyecto, cuenta que no conoce a nadie y que pensaba regresar a su escuela anterior. Al mes come con su equipo, y el día que falta le escriben tres personas.',
            },
          },
        ],
      },
    ],
  },
  {
    id: 2,
    nombre: 'Caso 3: Ximena, 17 años, quinto semestre',
    subtitulo: 'Faltas en los mismos días de la semana',
    nodos: [
      {
        momento: 'Semana 9: falta todos los martes y jueves',
        historia:
          'Ximena lleva cuatro semanas sin venir en martes ni en jueves. Su asistencia bajó a 82%, y el reglamento pide 85% para presentar el parcial.',
        permanenciaInicial: 55,
        riesgoInicial: 45,
        opciones: [
          {
            letra: 'A',
            texto: 'Aplicar el reglamento y avisarle que pierde el derecho a presentar el parcial.',
            impactoPermanencia: -30,
            impactoRiesgo: 30,
            tipo: 'bad',
            explicacion: {
              dibujo: 'cancel',
              encabezado: 'La regla respondió sin preguntar:',
              texto:
                'Sin parcial, Ximena da el semestre por perdido y deja de venir también los demás días. Nadie supo por qué faltaba.',
            },
          },
          {
            letra: 'B',
            texto: 'Mostrarle el patrón, preguntarle qué pasa esos días y acordar entregas mientras se resuelve.',
            impactoPermanencia: 25,
            impactoRiesgo: -25,
            tipo: 'good',
            explicacion: {
              dibujo: 'check_circle',
              encabezado: 'El patrón llevó a la causa:',
              texto:
                'Cuida a su abuela los martes y jueves, cuando su mamá dobla turno. Con dos entregas por semana conserva su derecho al parcial, y una tía empieza a cubrir los jueves.',
            },
          },
        ],
      },
    ],
  },
];
