export interface OpcionDeEscenario {
  letra: 'A' | 'B' | 'C';
  /** The stance that the reply is written from. */
  enfoque: string;
  texto: string;
  /** Points that the empathy meter moves by. */
  empatiaDelta: number;
  esCorrecta: boolean;
  retroalimentacion: string;
}

export interface Escenario {
  id: number;
  titulo: string;
  /** Events that led to the meeting. */
  contexto: string;
  parlamento: string;
  opciones: OpcionDeEscenario[];
}

/** Three people who are hard to talk to. The exam asks about them. */
export const ESCENARIOS_ROLEPLAY: readonly Escenario[] = [
  {
    id: 0,
    titulo: 'Escenario 1: Don Ramiro (papá, enojado y a la defensiva)',
    contexto:
      'Su hijo Iván entra al plantel todos los días, pero en un mes faltó a siete clases de Álgebra. La escuela le mandó un citatorio.',
    parlamento:
      '«Otra vez un citatorio. Yo dejo a mi hijo en la puerta todos los días. Si no está en su clase, los que no lo cuidan son ustedes. Y todavía tuve que pedir permiso en el trabajo para que me regañen».',
    opciones: [
      {
        letra: 'A',
        enfoque: 'Punitivo (hacer «A»)',
        texto:
          '«El responsable de que su hijo estudie es usted. Ya son siete faltas, y con diez pierde el derecho a examen. Fírmeme aquí de enterado».',
        empatiaDelta: -25,
        esCorrecta: false,
        retroalimentacion:
          'Mucho control y nada de apoyo. Don Ramiro se defiende, la plática se vuelve un pleito sobre quién tiene la culpa, e Iván sigue fuera de Álgebra.',
      },
      {
        letra: 'B',
        enfoque: 'Permisivo (hacer «PARA»)',
        texto:
          '«Tiene razón, disculpe la molestia. Le voy a justificar las siete faltas a Iván, para que usted no tenga que volver a pedir permiso».',
        empatiaDelta: -15,
        esCorrecta: false,
        retroalimentacion:
          'Mucho apoyo y nada de control. Don Ramiro se va tranquilo, pero nadie supo por qué Iván evita esa clase, y mañana volverá a evitarla.',
      },
      {
        letra: 'C',
        enfoque: 'Restaurativo (hacer «CON»)',
        texto:
          '«Entiendo su enojo, y le agradezco que haya venido. Usted lo trae todos los días, y aun así faltó a siete clases de Álgebra. ¿Me ayuda a averiguar qué le pasa ahí?».',
        empatiaDelta: 35,
        esCorrecta: true,
        retroalimentacion:
          'Mucho control y mucho apoyo: reconoce el enojo, da el dato completo y pide ayuda. Don Ramiro deja de defenderse, y cuenta que Iván no duerme antes de esa clase.',
      },
    ],
  },
  {
    id: 1,
    titulo: 'Escenario 2: Yaretzi (estudiante, decidida a irse)',
    contexto:
      'Va en tercer semestre, acumula faltas y está en semáforo naranja. Desde que su mamá dobla turno, cuida a sus dos hermanos menores.',
    parlamento:
      '«Ya no le busquen. Mi mamá sale a las cinco de la mañana, y alguien tiene que llevar a mis hermanos a la primaria. En la tarde me ofrecieron trabajo. Nada más vengo por mis papeles».',
    opciones: [
      {
        letra: 'A',
        enfoque: 'Negligente («NO» hacer)',
        texto:
          '«Está bien, es tu decisión. En la ventanilla te dicen qué necesitas para tu baja. Si algún día quieres volver, aquí va a estar la escuela».',
        empatiaDelta: -30,
        esCorrecta: false,
        retroalimentacion:
          'Ni control ni apoyo. Suena respetuoso, pero Yaretzi entiende que da lo mismo si se queda, y el trámite termina antes que la plática.',
      },
      {
        letra: 'B',
        enfoque: 'Restaurativo (hacer «CON»)',
        texto:
          '«Llevas meses sosteniendo tu casa, y además vas a aprobar cinco materias. Tus faltas sí hay que resolverlas. Antes de los papeles, ¿vemos qué horas tienes libres y qué podemos mover aquí?».',
        empatiaDelta: 40,
        esCorrecta: true,
        retroalimentacion:
          'Mucho control y mucho apoyo: reconoce lo que carga y lo que ya logró, no esconde las faltas y busca la salida con ella. Yaretzi acepta entrar a la segunda hora y entregar los viernes lo de la primera.',
      },
      {
        letra: 'C',
        enfoque: 'Punitivo (hacer «A»)',
        texto:
          '«A tu edad, lo único que te toca es estudiar. Si dejas la escuela vas a acabar como todos los que se fueron. Luego no vengas a quejarte».',
        empatiaDelta: -25,
        esCorrecta: false,
        retroalimentacion:
          'Mucho control y nada de apoyo. La amenaza no cambia quién lleva a sus hermanos, y le da una razón más para no volver.',
      },
    ],
  },
  {
    id: 2,
    titulo: 'Escenario 3: Profesor Arturo (docente de Física, contrario al plan)',
    contexto:
      'Cuatro estudiantes de su grupo están en semáforo naranja. El comité le propuso un plan para que recuperen el parcial de Física.',
    parlamento:
      '«Con todo respeto, yo no regalo calificaciones. Si cuatro no estudiaron, que reprueben y aprendan. Tengo cinco grupos, y no me pagan por dar dos veces la misma clase».',
    opciones: [
      {
        letra: 'A',
        enfoque: 'Punitivo (confrontación institucional)',
        texto:
          '«Profesor, esto no es una invitación, es una indicación de la dirección. Si el viernes no tengo su plan por escrito, voy a levantar un reporte».',
        empatiaDelta: -20,
        esCorrecta: false,
        retroalimentacion:
          'Mucho control y nada de apoyo. Va a entregar un plan para cumplir con el papel, y los cuatro estudiantes van a notar con qué ganas se hizo.',
      },
      {
        letra: 'B',
        enfoque: 'Permisivo (claudicación)',
        texto:
          '«Lo entiendo: con cinco grupos no se puede. Déjelo así, profesor, y yo veo con la dirección cómo les pasamos la materia por otro lado».',
        empatiaDelta: -25,
        esCorrecta: false,
        retroalimentacion:
          'Mucho apoyo y nada de control. El profesor descansa, los cuatro pasan sin saber Física, y él se entera de que su materia no cuenta.',
      },
      {
        letra: 'C',
        enfoque: 'Restaurativo (colegiado)',
        texto:
          '«Nadie le pide regalar nada: que aprueben lo mismo que los demás. Usted sabe qué dos temas les faltan. Si un compañero tutor los repasa con ellos, ¿les aplicaría el examen el día 20?».',
        empatiaDelta: 35,
        esCorrecta: true,
        retroalimentacion:
          'Mucho control y mucho apoyo: cuida la exigencia y también su tiempo, y le pide solo lo que nadie más puede hacer. El profesor escribe los dos temas y confirma la fecha.',
      },
    ],
  },
];
