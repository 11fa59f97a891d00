import type { ReactivoDeBanco } from '../comun/banco';

/** Questions on the module's written units and on `ESCENARIOS_ROLEPLAY`. Each begins with its number. */
export const BANCO_REACTIVOS_MODULO4: ReactivoDeBanco[] = [
  {
    id: 'm4_q1',
    pregunta: '1. En la matriz de control y apoyo, ¿qué caracteriza a la respuesta restaurativa?',
    opciones: [
      {
        texto: 'Mucho control y mucho apoyo: el problema se resuelve con la persona.',
        correcta: true,
        justificacion:
          'La falta cuenta y la persona también. Por eso no hay que escoger entre ser firme y ser comprensivo.',
      },
      {
        texto: 'Mucho control y poco apoyo: la solución se le impone a la persona.',
        justificacion: 'Es la respuesta punitiva. La persona obedece mientras la miran, y aprende a esconderse.',
      },
      {
        texto: 'Poco control y mucho apoyo: el problema se resuelve por la persona.',
        justificacion: 'Es la respuesta permisiva. Hoy descansa, y mañana tiene el mismo problema.',
      },
      {
        texto: 'Poco control y poco apoyo: la solución se le deja a la persona.',
        justificacion: 'Es la respuesta negligente. Le dice, sin decirlo, que a nadie le importa lo que haga.',
      },
    ],
  },
  {
    id: 'm4_q2',
    pregunta:
      '2. Un tutor le dice a Ramón: «No te preocupes, yo hablo con tus maestros para que te quiten las faltas». ¿Qué respuesta es?',
    opciones: [
      {
        texto: 'Permisiva: hace algo «PARA» Ramón, y el problema sigue igual.',
        correcta: true,
        justificacion: 'Hay mucho apoyo y nada de control. Ramón queda sin faltas, y nadie le preguntó por qué falta.',
      },
      {
        texto: 'Restaurativa: hace algo «CON» Ramón, y lo resuelven entre los dos.',
        justificacion: 'Ramón no participa en nada: ni explica lo que pasa ni se compromete a algo.',
      },
      {
        texto: 'Punitiva: le hace algo «A» Ramón, y lo obliga a obedecer la regla.',
        justificacion: 'No hay ningún castigo ni límite. Al contrario, la regla deja de aplicarse.',
      },
      {
        texto: 'Negligente: «NO» hace nada, y Ramón tiene que arreglarse por su cuenta.',
        justificacion: 'Sí hace algo, y con buena intención. Lo que falta es que Ramón responda por su parte.',
      },
    ],
  },
  {
    id: 'm4_q3',
    pregunta:
      '3. En el laboratorio, don Ramiro llega enojado por el citatorio sobre las faltas de su hijo en Álgebra. ¿Qué respuesta abre el diálogo?',
    opciones: [
      {
        texto: 'Reconocer su enojo, darle el dato completo y pedirle ayuda para entenderlo.',
        correcta: true,
        justificacion:
          'Deja de defenderse porque nadie lo está acusando, y cuenta lo que la escuela no sabía: que Iván no duerme antes de esa clase.',
      },
      {
        texto: 'Recordarle que él es el responsable y decirle cuántas faltas le quedan a Iván.',
        justificacion:
          'Es mucho control sin apoyo. La plática se vuelve un pleito sobre la culpa, e Iván sigue fuera de Álgebra.',
      },
      {
        texto: 'Disculparse por la molestia y justificar las faltas para que no tenga que volver.',
        justificacion: 'Es mucho apoyo sin control. Se va tranquilo, pero nadie supo por qué Iván evita esa clase.',
      },
    ],
  },
  {
    id: 'm4_q4',
    pregunta: '4. Dos estudiantes se pelearon en el patio. ¿Con qué pregunta conviene empezar a hablar con cada uno?',
    opciones: [
      {
        texto: '«¿Qué pasó, desde lo que tú viste?»',
        correcta: true,
        justificacion:
          'Es la primera pregunta restaurativa. Pide hechos, admite que hay otra versión y no señala a nadie.',
      },
      {
        texto: '«¿Quién de los dos empezó el pleito?»',
        justificacion: 'Busca un culpable. Cada uno va a señalar al otro, y ahí se termina la plática.',
      },
      {
        texto: '«¿Qué vas a hacer para repararlo?»',
        justificacion: 'Es la última de las cuatro. Si se empieza por ella, prometen cualquier cosa para poder irse.',
      },
    ],
  },
  {
    id: 'm4_q5',
    pregunta: '5. ¿Para qué se le pregunta a quien rompió un acuerdo a quién le afectó?',
    opciones: [
      {
        texto: 'Para que vea a las personas que hay detrás de la regla y quiera reparar.',
        correcta: true,
        justificacion:
          'Quien piensa en la regla busca librarse del castigo. Quien piensa en las personas busca cómo reparar lo que hizo.',
      },
      {
        texto: 'Para que reconozca su culpa y entienda por qué le toca un castigo.',
        justificacion:
          'La pregunta no busca una confesión. Con un castigo basta aguantar; reparar exige hacer algo por alguien.',
      },
      {
        texto: 'Para que la escuela sepa a qué familias hay que avisarles del caso.',
        justificacion:
          'Eso lo averigua la escuela por su cuenta. La pregunta es para quien tiene que responder por lo que hizo.',
      },
    ],
  },
  {
    id: 'm4_q6',
    pregunta:
      '6. En el laboratorio, Yaretzi viene por sus papeles porque tiene que cuidar a sus hermanos. ¿Qué respuesta la ayuda a quedarse?',
    opciones: [
      {
        texto: 'Reconocer lo que carga y lo que ya logró, y ver con ella qué horario es posible.',
        correcta: true,
        justificacion:
          'Sus faltas no se esconden y la salida se busca con ella. Acepta entrar a la segunda hora y entregar los viernes lo de la primera.',
      },
      {
        texto: 'Respetar que la decisión es suya, y explicarle con amabilidad cómo es el trámite.',
        justificacion:
          'Suena a respeto y se oye como «da igual». Es la respuesta que más baja el medidor en los tres diálogos.',
      },
      {
        texto: 'Advertirle cómo les va a quienes dejan la escuela, y pedirle que lo piense mejor.',
        justificacion:
          'La advertencia no cambia quién lleva a sus hermanos a la primaria, y le da una razón más para no volver.',
      },
    ],
  },
  {
    id: 'm4_q7',
    pregunta:
      '7. En el laboratorio, el profesor Arturo rechaza un plan de recuperación porque él «no regala calificaciones». ¿Qué propuesta es restaurativa?',
    opciones: [
      {
        texto: 'Mantener el mismo examen, y que un compañero tutor repase antes los dos temas.',
        correcta: true,
        justificacion:
          'Cuida la exigencia y también su tiempo, y le pide solo lo que nadie más puede hacer: señalar los temas y aplicar el examen.',
      },
      {
        texto: 'Darle hasta el viernes para entregar el plan, y levantar un reporte si no cumple.',
        justificacion: 'Va a entregar un papel para salir del paso, y los estudiantes notarán con qué ganas se hizo.',
      },
      {
        texto: 'Aceptar que no tiene tiempo, y ver con la dirección cómo aprueban los estudiantes.',
        justificacion: 'Pasarían sin saber Física, y el profesor se enteraría de que su materia no cuenta.',
      },
    ],
  },
  {
    id: 'm4_q8',
    pregunta: '8. ¿Cuál de estos compromisos sirve en una minuta de acuerdo restaurativo?',
    opciones: [
      {
        texto: '«Llego a las siete los martes y los jueves».',
        correcta: true,
        justificacion: 'Se puede comprobar. El día del seguimiento, todos sabrán si ocurrió sin tener que discutirlo.',
      },
      {
        texto: '«Voy a echarle más ganas a mis materias».',
        justificacion: 'Es una buena intención que nadie puede comprobar. Falta decir qué hará y cuándo.',
      },
      {
        texto: '«Prometo cambiar de actitud en la escuela».',
        justificacion: '¿Cómo se ve una actitud distinta? Cada quien entendería otra cosa el día de la revisión.',
      },
    ],
  },
  {
    id: 'm4_q9',
    pregunta: '9. Vas a hablar con Omar de sus faltas. ¿Cómo conviene usar su registro de asistencia de TESMOR?',
    opciones: [
      {
        texto: 'Verlo junto con él, y preguntarle qué pasa el día que más se repite.',
        correcta: true,
        justificacion:
          'Los dos miran el problema, y no uno al otro. El dato abre la conversación y la pregunta la deja en manos de Omar.',
      },
      {
        texto: 'Mostrárselo al final, como prueba, por si niega que ha faltado tanto.',
        justificacion: 'Una prueba al final convierte la plática en un juicio, y Omar en el acusado.',
      },
      {
        texto: 'Compararlo con el de sus compañeros, para que note cuánto falta él.',
        justificacion: 'La comparación lo avergüenza, y además descubre datos de otras personas.',
      },
    ],
  },
  {
    id: 'm4_q10',
    pregunta: '10. Lidia dice: «En mi casa todo me toca a mí». ¿Qué respuesta es una paráfrasis?',
    opciones: [
      {
        texto: '«Entonces sientes que cargas con todo en tu casa, ¿es así?»',
        correcta: true,
        justificacion:
          'Dice con otras palabras lo que entendió y lo comprueba. Lidia puede corregir o seguir contando.',
      },
      {
        texto: '«Te entiendo: yo a tu edad también ayudaba mucho en mi casa».',
        justificacion: 'Ahora la plática es sobre quien escucha. Lidia todavía no sabe si la entendieron.',
      },
      {
        texto: '«¿Y ya hablaste con tu mamá para que repartan las tareas?»',
        justificacion: 'Es un consejo en forma de pregunta, y llega antes de entender qué le pasa.',
      },
    ],
  },
  {
    id: 'm4_q11',
    pregunta: '11. ¿Por qué una minuta lleva una fecha de seguimiento?',
    opciones: [
      {
        texto: 'Porque sin un día para revisarla nadie sabe si se cumplió.',
        correcta: true,
        justificacion:
          'A los 15 días se mira qué ocurrió y se corrige lo que haga falta. Sin fecha, el acuerdo se olvida el lunes.',
      },
      {
        texto: 'Porque ese día se aplican las sanciones a quien no cumplió.',
        justificacion:
          'Se revisa para ajustar el acuerdo, no para castigar. Si alguien no cumplió, primero se averigua qué se lo impidió.',
      },
      {
        texto: 'Porque el archivo del plantel no la recibe sin esa fecha.',
        justificacion: 'La fecha no es para el archivo, sino para las tres partes que se comprometieron.',
      },
    ],
  },
  {
    id: 'm4_q12',
    pregunta: '12. Una mamá alza la voz porque nadie le avisó de las faltas de su hija. ¿Qué conviene decirle primero?',
    opciones: [
      {
        texto: '«Veo que está muy molesta, y quiero entender qué pasó».',
        correcta: true,
        justificacion: 'Nombrar la emoción baja el tono. Cuando se siente escuchada, ya se puede hablar de los datos.',
      },
      {
        texto: '«Le pido que se calme, porque así no vamos a entendernos».',
        justificacion:
          'Pedir calma casi siempre la quita: le dice que el problema es cómo habla, y no lo que le preocupa.',
      },
      {
        texto: '«Sí se le avisó, señora: aquí tengo la fecha del mensaje».',
        justificacion: 'Puede ser cierto, y en este momento solo sirve para ganar la discusión. El dato viene después.',
      },
    ],
  },
  {
    id: 'm4_q13',
    pregunta: '13. ¿Qué frase habla en primera persona, sin juzgar?',
    opciones: [
      {
        texto: '«Me preocupa que hayas faltado seis días este mes».',
        correcta: true,
        justificacion: 'Dice un hecho y lo que provoca en quien habla. No hay nada de qué defenderse.',
      },
      {
        texto: '«Yo creo que eres irresponsable con tus estudios».',
        justificacion: 'Empieza con «yo», pero es un juicio sobre la persona, y la respuesta será una defensa.',
      },
      {
        texto: '«Tú siempre faltas cuando hay examen en mi clase».',
        justificacion: 'Acusa, y con «siempre»: basta un examen al que sí vino para que discuta la frase.',
      },
    ],
  },
  {
    id: 'm4_q14',
    pregunta: '14. ¿Qué pregunta invita más a un estudiante a contar lo que le pasa?',
    opciones: [
      {
        texto: '«¿Cómo ha sido tu semana en la escuela?»',
        correcta: true,
        justificacion: 'Es abierta: no trae la respuesta adentro, y él decide por dónde empezar.',
      },
      {
        texto: '«¿Verdad que todo va bien en la escuela?»',
        justificacion: 'Ya trae la respuesta. Lo más fácil es decir que sí, aunque no sea cierto.',
      },
      {
        texto: '«¿Faltaste porque te quedaste dormido?»',
        justificacion: 'Propone una causa. Si es otra, le resulta más fácil asentir que explicarla.',
      },
    ],
  },
  {
    id: 'm4_q15',
    pregunta: '15. ¿Para qué sirve ensayar una conversación difícil en la simulación de este módulo?',
    opciones: [
      {
        texto: 'Para ver lo que provoca cada respuesta sin lastimar a nadie al equivocarse.',
        correcta: true,
        justificacion:
          'En la oficina, una mala respuesta cuesta la confianza de una familia. Aquí cuesta unos puntos y enseña lo mismo.',
      },
      {
        texto: 'Para aprender las frases correctas y repetirlas cuando llegue la ocasión.',
        justificacion:
          'Ninguna persona sigue el guion. Lo que se entrena es notar desde dónde respondes, no una lista de frases.',
      },
      {
        texto: 'Para saber de antemano cómo va a reaccionar cada familia que se cite.',
        justificacion:
          'La simulación no adivina a nadie. Por eso, en la conversación real hace falta preguntar y escuchar.',
      },
    ],
  },
  {
    id: 'm4_q16',
    pregunta: '16. Le preguntas a Hugo qué le pasa y se queda callado. ¿Qué conviene hacer?',
    opciones: [
      {
        texto: 'Esperar unos segundos, porque quizá está buscando cómo decirlo.',
        correcta: true,
        justificacion:
          'El silencio después de una pregunta suele ser trabajo. Si lo aguantas, casi siempre llega la respuesta.',
      },
      {
        texto: 'Hacerle otra pregunta, para que no se sienta tan incómodo.',
        justificacion: 'La segunda pregunta borra la primera, y alivia más a quien pregunta que a Hugo.',
      },
      {
        texto: 'Sugerirle una respuesta, para que solo tenga que asentir.',
        justificacion: 'Va a asentir, y habrás oído tu propia idea en lugar de la suya.',
      },
    ],
  },
  {
    id: 'm4_q17',
    pregunta: '17. ¿Dónde conviene hablar con una estudiante de sus faltas?',
    opciones: [
      {
        texto: 'En un lugar tranquilo y a la vista, donde nadie más oiga.',
        correcta: true,
        justificacion:
          'Puede hablar sin cuidar su imagen, y estar a la vista de otros les da seguridad a las dos personas.',
      },
      {
        texto: 'En el salón, para que el grupo vea que las faltas importan.',
        justificacion: 'Frente al grupo va a defender su imagen, no a contar lo que le pasa.',
      },
      {
        texto: 'En el pasillo, para que la plática sea breve y sin drama.',
        justificacion: 'Ahí se puede saludar. Para contar algo difícil hace falta que nadie pase ni escuche.',
      },
    ],
  },
  {
    id: 'm4_q18',
    pregunta: '18. Una reunión con una familia sube de tono y ya nadie escucha. ¿Qué conviene hacer?',
    opciones: [
      {
        texto: 'Proponer una pausa y decir a qué hora van a continuar.',
        correcta: true,
        justificacion: 'La pausa baja el tono, y la hora muestra que la escuela no está huyendo del problema.',
      },
      {
        texto: 'Terminar la reunión y mandar el acuerdo por escrito.',
        justificacion: 'No hay acuerdo todavía: sería una decisión de la escuela. Y por escrito, el pleito continúa.',
      },
      {
        texto: 'Alzar la voz una sola vez, hasta recuperar el orden.',
        justificacion: 'El más fuerte gana el silencio y pierde la conversación.',
      },
    ],
  },
  {
    id: 'm4_q19',
    pregunta:
      '19. En el laboratorio recibes a don Ramiro, que está a la defensiva. ¿Qué postura acompaña mejor a tus palabras?',
    opciones: [
      {
        texto: 'Sentarte de su lado del escritorio, a su altura y con las manos a la vista.',
        correcta: true,
        justificacion: 'El cuerpo habla primero. Esa postura dice que los dos están del mismo lado del problema.',
      },
      {
        texto: 'Quedarte de pie frente a él, con los brazos cruzados y una voz tranquila.',
        justificacion: 'De pie y con los brazos cruzados, la voz más amable suena a regaño.',
      },
      {
        texto: 'Seguir detrás del escritorio, con la vista en los datos de la pantalla.',
        justificacion: 'Le dices que su hijo es un trámite, aunque tus palabras digan otra cosa.',
      },
    ],
  },
  {
    id: 'm4_q20',
    pregunta: '20. Una docente ya tiene acreditados los módulos 1, 2 y 3, y aprueba el examen de este. ¿Qué obtiene?',
    opciones: [
      {
        texto: '10 horas, con las que llega a 40 de las 50 horas (80%), y la insignia «Mediador restaurativo con IA».',
        correcta: true,
        justificacion:
          'Los módulos anteriores suman 30 horas: 8, 12 y 10. Con este le faltan solo las 10 del módulo 5.',
      },
      {
        texto: '12 horas, con las que llega a 42 de las 50 horas (84%), y la insignia «Auditor de alerta temprana».',
        justificacion: 'Doce horas y esa insignia son las del módulo 2.',
      },
      {
        texto: '20 horas, con las que llega a las 50 horas (100%), y la insignia «Gestor de permanencia escolar».',
        justificacion: 'Las 50 horas y esa insignia llegan con el módulo 5.',
      },
    ],
  },
  {
    id: 'm4_q21',
    pregunta: '21. Dos amigas dejaron de hablarse por un rumor. ¿Cuándo conviene reunirlas?',
    opciones: [
      {
        texto: 'Cuando las dos quieran, y después de hablar con cada una a solas.',
        correcta: true,
        justificacion:
          'A solas, cada una puede contar su parte sin cuidarse de la otra. Y un encuentro forzado no repara nada.',
      },
      {
        texto: 'Cuando el grupo esté presente, para que todos oigan la verdad.',
        justificacion: 'Con público, cada una defiende su imagen, y el rumor gana nuevos oyentes.',
      },
      {
        texto: 'Cuando apenas ocurra, para que no les dé tiempo de enojarse más.',
        justificacion: 'En caliente nadie escucha. Primero hace falta hablar con cada una por separado.',
      },
    ],
  },
  {
    id: 'm4_q22',
    pregunta: '22. ¿Qué problema tiene decirle a un estudiante «nunca entregas nada»?',
    opciones: [
      {
        texto: 'Que basta una excepción para que discuta la frase y no el problema.',
        correcta: true,
        justificacion: 'Dirá «sí entregué la maqueta», y tendrá razón. «Te faltan tres entregas» no se puede discutir.',
      },
      {
        texto: 'Que es una frase muy corta y no le explica qué le falta entregar.',
        justificacion: 'Una frase más larga con «nunca» tendría el mismo defecto.',
      },
      {
        texto: 'Que es un asunto académico y le toca a su familia hablarlo con él.',
        justificacion: 'Su docente puede y debe hablarlo con él. Lo que hay que cambiar es cómo se lo dice.',
      },
    ],
  },
  {
    id: 'm4_q23',
    pregunta: '23. A las once de la noche, un papá te manda un mensaje muy molesto. ¿Qué conviene hacer?',
    opciones: [
      {
        texto: 'Contestar al día siguiente, con una llamada o una cita para hablarlo.',
        correcta: true,
        justificacion:
          'Por escrito no se oye el tono, y de noche menos. El mensaje sirve para citar, no para discutir.',
      },
      {
        texto: 'Responder en ese momento, punto por punto, para que quede por escrito.',
        justificacion: 'Cada punto va a recibir otra respuesta, más molesta que la anterior.',
      },
      {
        texto: 'Dejar el mensaje sin respuesta, para que entienda que ese no es el modo.',
        justificacion: 'Lo que va a entender es que la escuela no contesta, y la próxima vez llegará más enojado.',
      },
    ],
  },
  {
    id: 'm4_q24',
    pregunta: '24. ¿Quiénes firman la minuta de acuerdo restaurativo?',
    opciones: [
      {
        texto: 'El estudiante, su familia y el plantel, porque los tres se comprometen.',
        correcta: true,
        justificacion: 'Hay tres compromisos y por eso hay tres firmas. Cada quien se lleva una copia del suyo.',
      },
      {
        texto: 'El estudiante, porque es quien faltó y quien tiene que responder.',
        justificacion: 'Con una sola firma, la minuta sería una carta de advertencia.',
      },
      {
        texto: 'La familia y la dirección, porque el estudiante es menor de edad.',
        justificacion: 'Su familia firma por lo que le toca a ella. Al estudiante nadie puede sustituirlo en lo suyo.',
      },
    ],
  },
  {
    id: 'm4_q25',
    pregunta:
      '25. La minuta dice que Abel puede entregar los viernes, y un docente no le recibe los trabajos. ¿Qué sigue?',
    opciones: [
      {
        texto: 'Quien coordinó la minuta habla en privado con el docente y la revisan juntos.',
        correcta: true,
        justificacion:
          'Así se averigua qué le impide cumplirla, sin exhibirlo. Casi siempre es que nadie le preguntó antes de firmar.',
      },
      {
        texto: 'Abel le muestra la minuta al docente en la clase y le pide que la respete.',
        justificacion:
          'A Abel no le toca reclamar lo que acordó el plantel, y frente al grupo los dos quedan expuestos.',
      },
      {
        texto: 'El plantel cancela la minuta, porque un acuerdo que no se cumple ya no sirve.',
        justificacion: 'Abel sí está cumpliendo. Cancelarla le enseñaría que los acuerdos solo lo obligan a él.',
      },
    ],
  },
  {
    id: 'm4_q26',
    pregunta: '26. Un estudiante se burló de otro delante del grupo. ¿Qué repara mejor el daño?',
    opciones: [
      {
        texto: 'Preguntarle al que recibió la burla qué necesita, y acordarlo con los dos.',
        correcta: true,
        justificacion: 'Nadie sabe mejor que él qué le hace falta. Puede ser una disculpa, o que lo dejen en paz.',
      },
      {
        texto: 'Pedirle al que se burló una disculpa pública, para que el grupo aprenda.',
        justificacion: 'Una disculpa obligada no repara, y pone otra vez al mismo estudiante frente a todos.',
      },
      {
        texto: 'Pedirles a los dos que se den la mano, para terminar ahí con el asunto.',
        justificacion:
          'El asunto termina para el docente. El que recibió la burla se lleva el daño y un apretón de manos.',
      },
    ],
  },
  {
    id: 'm4_q27',
    pregunta: '27. Perla vuelve a clases después de dos semanas de faltas. ¿Con qué frase conviene recibirla?',
    opciones: [
      {
        texto: '«Qué bueno verte. Al rato vemos cómo te pones al corriente».',
        correcta: true,
        justificacion:
          'Le dice que la esperaban y que no estará sola con lo que perdió. El primer minuto decide si habrá un segundo día.',
      },
      {
        texto: '«Milagro que vienes. A ver si ahora sí te quedas a la clase».',
        justificacion: 'Suena a broma y le cobra la ausencia delante de todos. Era justo lo que temía encontrar.',
      },
      {
        texto: '«Pásale. Pide los apuntes, porque ya vamos en otra unidad».',
        justificacion: 'No hay reproche, pero la deja sola con dos semanas de temas.',
      },
    ],
  },
  {
    id: 'm4_q28',
    pregunta:
      '28. Una estudiante cuenta que un compañero la amenaza con publicar sus fotos. ¿Por qué no se les reúne a dialogar?',
    opciones: [
      {
        texto: 'Porque hay violencia: primero se la protege y se avisa a las autoridades.',
        correcta: true,
        justificacion:
          'Donde hay violencia, acoso o amenazas no se media. Sentarla frente a quien la amenaza la pone en más peligro.',
      },
      {
        texto: 'Porque faltan pruebas: primero hay que escuchar la versión del compañero.',
        justificacion: 'Investigar no le toca a la escuela, y hablar antes con él puede hacer que cumpla la amenaza.',
      },
      {
        texto: 'Porque es un asunto privado: ocurrió en sus teléfonos y fuera del plantel.',
        justificacion:
          'Le ocurre a una estudiante, que pidió ayuda en la escuela. El lugar no cambia que haya que protegerla.',
      },
    ],
  },
  {
    id: 'm4_q29',
    pregunta: '29. Ya se cumplió todo lo que decía una minuta. ¿Qué conviene hacer con ella?',
    opciones: [
      {
        texto: 'Cerrarla en una reunión breve en la que se diga qué se logró.',
        correcta: true,
        justificacion:
          'El estudiante oye que cumplió, y que todos lo notaron. Eso protege su permanencia tanto como el acuerdo.',
      },
      {
        texto: 'Dejarla abierta hasta fin de año, por si vuelve a tener faltas.',
        justificacion: 'Una minuta abierta «por si acaso» se convierte en una amenaza.',
      },
      {
        texto: 'Guardarla sin decirle nada, para no recordarle un mal momento.',
        justificacion: 'Lo que recordaría es que cumplió. Si nadie se lo dice, parece que a nadie le importó.',
      },
    ],
  },
  {
    id: 'm4_q30',
    pregunta:
      '30. Quieres ensayar con un asistente de IA la plática que tendrás con una familia. ¿Qué le cuentas del caso?',
    opciones: [
      {
        texto: 'La situación, sin nombres ni datos que permitan reconocer a alguien.',
        correcta: true,
        justificacion:
          'Para ensayar basta con saber qué pasa y cómo se siente la otra persona. Quién es no hace falta.',
      },
      {
        texto: 'El expediente de TESMOR completo, para que la simulación sea fiel.',
        justificacion: 'Son datos personales, casi siempre de menores de edad, y no deben salir del plantel.',
      },
      {
        texto: 'Nada de lo ocurrido, y le pides consejos generales para esa plática.',
        justificacion:
          'Así el ensayo no se parece a tu conversación. Se puede contar la situación si nadie puede ser reconocido.',
      },
    ],
  },
];
