import type { ReactivoDeBanco } from '../comun/banco';

/** Questions on the module's written units. Those on the simulator restate `CASOS_SIMULADOR`. */
export const BANCO_REACTIVOS_MODULO1: ReactivoDeBanco[] = [
  {
    id: 'm1_q1',
    contexto: 'El abandono como proceso',
    casuistica:
      'Daniela participaba en todas las clases de Biología. Desde hace dos semanas no levanta la mano ni entrega tareas, aunque no ha faltado un solo día.',
    pregunta: '¿Cómo conviene leer esta situación?',
    opciones: [
      {
        texto: 'Puede ser el primer paso de un abandono, y es cuando ayudarla cuesta menos.',
        correcta: true,
        justificacion:
          'El abandono suele empezar con una desconexión en clase, semanas antes de las primeras faltas. En ese paso basta a menudo una plática; después hay que recuperar también materias y hábitos.',
      },
      {
        texto: 'Es un bajón pasajero: la señal de abandono sería que empezara a faltar.',
        justificacion:
          'Las faltas son el segundo paso. Esperarlas es dejar pasar el momento en que la ayuda es más sencilla.',
      },
      {
        texto: 'Es un asunto de la materia, que se atiende al conocer sus calificaciones.',
        justificacion:
          'La calificación llega semanas después del cambio de conducta. Lo que avisa es que dejó de participar, no la nota.',
      },
    ],
  },
  {
    id: 'm1_q2',
    contexto: 'Cifras nacionales',
    casuistica:
      'Según la SEP, 11.2% de los estudiantes de educación media superior dejó sus estudios en el ciclo 2022-2023. La directora de un plantel con 900 estudiantes quiere explicar a sus docentes qué significaría esa tasa ahí.',
    pregunta: '¿Qué explicación es correcta?',
    opciones: [
      {
        texto: 'Se irían unos 100 estudiantes en un ciclo: más de dos grupos completos de 40.',
        correcta: true,
        justificacion:
          'El 11.2% de 900 son unos 100 estudiantes. Convertir el porcentaje en personas permite ver su tamaño: dos salones llenos y medio salón más.',
      },
      {
        texto: 'Se irían unos 11 estudiantes en un ciclo: menos de los que llenan medio salón.',
        justificacion:
          'Once es el porcentaje, no el número de personas: 11 de cada 100 estudiantes son unos 100 de 900.',
      },
      {
        texto: 'Se irían unos 11 estudiantes de cada grupo de 40: más de la cuarta parte.',
        justificacion: 'Son 11 de cada 100, no de cada 40. En un grupo de 40 serían entre cuatro y cinco.',
      },
    ],
  },
  {
    id: 'm1_q3',
    contexto: 'Factores push',
    casuistica:
      'En una junta, un docente anota tres causas de abandono: clases en las que nadie se atreve a preguntar, una puerta que se cierra a las 7:10 y exámenes que se devuelven sin comentarios.',
    pregunta: '¿Por qué las tres son factores push?',
    opciones: [
      {
        texto: 'Porque nacen de la actitud del estudiante, que se aleja cuando le exigen más.',
        justificacion:
          'La actitud del estudiante suele ser la respuesta a estas condiciones, no su origen. Las tres las decide la escuela.',
      },
      {
        texto: 'Porque nacen dentro de la escuela, que puede cambiarlas por decisión propia.',
        correcta: true,
        justificacion:
          'Un factor push empuja desde dentro: clima, reglas, forma de enseñar y de evaluar. Por eso es el terreno en el que el plantel puede actuar sin esperar a nadie.',
      },
      {
        texto: 'Porque nacen fuera de la escuela, y adentro solo se notan como faltas y retardos.',
        justificacion: 'Esa es la descripción de un factor pull, como el trabajo o el cuidado de un familiar.',
      },
    ],
  },
  {
    id: 'm1_q4',
    contexto: 'Ventana crítica',
    casuistica:
      'Un plantel cuenta con 20 horas de tutoría al año para sus grupos de nuevo ingreso y tiene que decidir cuándo usarlas.',
    pregunta: '¿En qué momento protegen más la permanencia?',
    opciones: [
      {
        texto: 'Repartidas por igual en los dos semestres, para que ningún mes quede sin atención.',
        justificacion:
          'Repartir por igual parece justo, pero deja muy pocas horas para las semanas en que el estudiante decide si se queda.',
      },
      {
        texto: 'Después del segundo parcial, cuando ya se sabe con certeza quiénes van a reprobar.',
        justificacion: 'A esas alturas ya se sabe quién está por irse, pero quedan menos formas de ayudarle.',
      },
      {
        texto: 'En los primeros 60 días de clases, cuando se forman los hábitos y los lazos.',
        correcta: true,
        justificacion:
          'En la ventana crítica de los primeros 60 días el estudiante averigua si puede con la escuela y si tiene un lugar en ella. Lo que se atiende ahí no hay que repararlo después.',
      },
    ],
  },
  {
    id: 'm1_q5',
    contexto: 'Simulador: el caso de Mateo',
    casuistica:
      'Mateo, de 15 años, faltó tres veces a la primera hora. Quien da la tutoría levanta un reporte y le pide que firme una carta de advertencia.',
    pregunta: '¿Qué muestran los medidores del simulador después de esa decisión?',
    opciones: [
      {
        texto: 'La permanencia baja 20 puntos y el riesgo sube 20: se castigó sin conocer la causa.',
        correcta: true,
        justificacion:
          'La carta no cambia lo que provoca las faltas y le quita a Mateo a la persona a quien podía contárselo. Por eso pesa el doble que haber esperado.',
      },
      {
        texto: 'La permanencia baja 10 puntos y el riesgo sube 10: la carta llegó demasiado tarde.',
        justificacion:
          'Diez puntos es lo que cuesta esperar al parcial. El reporte aleja más, sin importar cuándo llegue.',
      },
      {
        texto: 'La permanencia sube 10 puntos y el riesgo baja 10: la carta le puso un límite claro.',
        justificacion:
          'Un límite no resuelve una causa que no se conoce. Mateo firma, no cuenta nada y sigue faltando.',
      },
    ],
  },
  {
    id: 'm1_q6',
    contexto: 'Simulador: el caso de Mateo',
    casuistica:
      'En una plática a solas, Mateo cuenta que trabaja desde las cuatro de la mañana en la panadería de su tío y que sale a las siete y media.',
    pregunta: '¿Qué medida hizo que dejara de faltar a la primera clase?',
    opciones: [
      {
        texto: 'Que la escuela le quitara la primera hora, porque su horario de trabajo no podía moverse.',
        justificacion:
          'Nadie había preguntado si podía moverse. Quitarle una clase lo habría atrasado más en esa materia.',
      },
      {
        texto: 'Que la familia lo dejara salir una hora antes, porque la causa era su horario de trabajo.',
        correcta: true,
        justificacion:
          'La medida respondió a la causa que salió en la plática. Mateo siguió ayudando en la panadería y también llegó a clase.',
      },
      {
        texto: 'Que le justificaran las faltas anteriores, porque así recuperaba el derecho al parcial.',
        justificacion:
          'Justificar las faltas pasadas arregla el registro, pero al día siguiente habría vuelto a faltar.',
      },
    ],
  },
  {
    id: 'm1_q7',
    contexto: 'Simulador: el caso de Mateo',
    casuistica:
      'Mateo ya llega temprano, pero reprobó el primer parcial de Matemáticas y dice que «eso no es para él». Empieza a estudiar con un compañero y a recuperar el parcial tema por tema.',
    pregunta: '¿Por qué sube su permanencia?',
    opciones: [
      {
        texto: 'Porque el parcial se vuelve menos exigente, y quien aprueba con facilidad se anima.',
        justificacion:
          'Los temas son los mismos y con la misma exigencia; lo que cambia es el tamaño de cada paso. Un logro regalado no convence a nadie.',
      },
      {
        texto: 'Porque pasa más horas en la escuela, y así le queda menos tiempo para trabajar.',
        justificacion:
          'Son dos sesiones por semana y sigue trabajando. Lo que cambió no fue su tiempo, sino lo que cree que puede hacer.',
      },
      {
        texto: 'Porque consigue un logro cercano, y quien comprueba que puede vuelve a participar.',
        correcta: true,
        justificacion:
          'Aprobar un tema a los diez días le da una prueba de que su esfuerzo sirve. Con ella vuelve a preguntar en clase, y el ciclo de participación gira a su favor.',
      },
    ],
  },
  {
    id: 'm1_q8',
    contexto: 'Simulador: el caso de Camila',
    casuistica:
      'Camila tiene nueve de promedio y casi no falta. Desde que llegó de otro plantel come sola y trabaja aparte.',
    pregunta: '¿Por qué es un caso de riesgo?',
    opciones: [
      {
        texto: 'Porque está integrada en lo académico pero no en lo social, y hacen falta los dos planos.',
        correcta: true,
        justificacion:
          'La permanencia se sostiene en dos planos. Con buenas calificaciones y sin nadie que la espere, cualquier otra escuela le parece igual o mejor.',
      },
      {
        texto: 'Porque su promedio es difícil de sostener, y al bajar perdería el interés por las clases.',
        justificacion:
          'Nada en el caso anuncia que su promedio vaya a bajar. La señal está en que no tiene con quién estar.',
      },
      {
        texto: 'Porque viene de otro plan de estudios, y le faltarán las bases de los semestres anteriores.',
        justificacion: 'Entrega todo y tiene nueve de promedio: no le faltan bases, le faltan compañeros.',
      },
    ],
  },
  {
    id: 'm1_q9',
    contexto: 'Simulador: el caso de Camila',
    casuistica:
      'Quien da la tutoría decide que Camila trabaje a su modo: cumple con todo, y otros estudiantes necesitan más atención.',
    pregunta: '¿Qué ocurre en el simulador?',
    opciones: [
      {
        texto: 'La permanencia queda igual, porque su asistencia y sus calificaciones no cambiaron.',
        justificacion:
          'Los dos datos siguen bien y aun así Camila acaba pidiendo sus papeles. Miden solo uno de los dos planos.',
      },
      {
        texto: 'La permanencia baja 15 puntos, porque no hacer nada dejó crecer el aislamiento.',
        correcta: true,
        justificacion:
          'No intervenir también tiene un efecto. El aislamiento no se corrige solo, y las buenas calificaciones hacen que nadie lo note.',
      },
      {
        texto: 'La permanencia baja 30 puntos, porque Camila lo entendió como un rechazo.',
        justificacion:
          'Camila no se entera de la decisión, así que no la siente como rechazo. Lo que pesa es que todo sigue igual.',
      },
    ],
  },
  {
    id: 'm1_q10',
    contexto: 'Simulador: el caso de Ximena',
    casuistica:
      'Ximena falta todos los martes y jueves. Su asistencia bajó a 82%, y el plantel le avisa que pierde el derecho a presentar el parcial.',
    pregunta: '¿Qué efecto tiene el aviso en los medidores?',
    opciones: [
      {
        texto: 'El riesgo sube 15 puntos y la permanencia baja 15: le queda el siguiente parcial.',
        justificacion:
          'Ximena no espera al siguiente parcial: da el semestre por perdido y deja de venir los demás días.',
      },
      {
        texto: 'El riesgo baja 15 puntos y la permanencia sube 15: el aviso la hace reaccionar.',
        justificacion:
          'Para reaccionar tendría que poder venir esos días. La causa de sus faltas sigue ahí, y ahora además no tiene examen.',
      },
      {
        texto: 'El riesgo sube 30 puntos y la permanencia baja 30: da el semestre por perdido.',
        correcta: true,
        justificacion:
          'Es la decisión que más aleja en los tres casos: le quita el motivo para venir a quien todavía asistía tres días por semana, sin haber preguntado por los otros dos.',
      },
    ],
  },
  {
    id: 'm1_q11',
    contexto: 'Simulador: el caso de Ximena',
    casuistica:
      'Al ver con ella el registro de sus faltas, Ximena cuenta que cuida a su abuela los días en que su mamá dobla turno.',
    pregunta: '¿Qué enseña el caso sobre las faltas que se repiten en los mismos días?',
    opciones: [
      {
        texto: 'Que el patrón dice qué preguntar, y que la causa se conoce en la conversación.',
        correcta: true,
        justificacion:
          'Martes y jueves señalaban algo que ocurre esos días, pero no qué. Podía ser trabajo, salud o un gasto; solo ella podía decirlo.',
      },
      {
        texto: 'Que el patrón revela la causa, y que se puede actuar sin incomodarla con preguntas.',
        justificacion:
          'El mismo patrón puede venir de causas muy distintas. Sin preguntar se resuelve una que quizá no es la suya.',
      },
      {
        texto: 'Que el patrón indica poco interés, y que conviene hablarle primero de sus metas.',
        justificacion:
          'Venía con regularidad los otros tres días. Hablar de sus metas habría dejado sin tocar lo que pasaba en su casa.',
      },
    ],
  },
  {
    id: 'm1_q12',
    contexto: 'Modelo de integración',
    casuistica:
      'Un grupo de nuevo ingreso va bien en calificaciones, pero en el receso la mitad de los estudiantes está sola.',
    pregunta: 'Según el modelo de integración, ¿qué conviene hacer?',
    opciones: [
      {
        texto: 'Reforzar las asesorías, porque el plano académico acaba por sostener también al social.',
        justificacion: 'El grupo ya va bien en lo académico. En este modelo un plano no sustituye al otro.',
      },
      {
        texto: 'Formar equipos estables de trabajo, porque al grupo le falta integrarse en lo social.',
        correcta: true,
        justificacion:
          'El modelo pide mirar dos planos, el académico y el social, y atender el que falla. Un equipo que se mantiene varias semanas da tiempo a conocerse.',
      },
      {
        texto: 'Dejar que cada quien busque sus amistades, porque el plano social es ajeno a la escuela.',
        justificacion:
          'La escuela decide cómo se sientan, con quién trabajan y por cuánto tiempo: buena parte del plano social pasa por ahí.',
      },
    ],
  },
  {
    id: 'm1_q13',
    contexto: 'Modelo de participación',
    casuistica:
      'Rubén no habla en clase y dice que la escuela «no es lo suyo». Su maestra quiere hacer algo mañana mismo.',
    pregunta: 'Según el modelo de participación e identificación, ¿por dónde empieza?',
    opciones: [
      {
        texto: 'Por convencerlo de que la escuela sí es para él: cuando lo crea, va a participar.',
        justificacion:
          'Es el orden contrario. El sentido de pertenencia no se instala con palabras; crece con lo que uno hace y logra.',
      },
      {
        texto: 'Por pedirle que suba sus calificaciones: con buenos resultados, va a participar.',
        justificacion:
          'La calificación llega al final de muchas participaciones. Para mañana hace falta algo más pequeño y cercano.',
      },
      {
        texto: 'Por un encargo breve que pueda lograr en clase: sentirse parte viene después.',
        correcta: true,
        justificacion:
          'El ciclo empieza por la participación, que es lo que un docente puede provocar. De ella salen los logros, y de los logros la identificación con la escuela.',
      },
    ],
  },
  {
    id: 'm1_q14',
    contexto: 'Telemetría de asistencia',
    casuistica:
      'Ana y Luis tienen ocho faltas cada uno. Las de Ana son seguidas, por una operación de la que ya regresó. Las de Luis son los últimos ocho lunes.',
    pregunta: '¿Qué aporta la telemetría de asistencia en estos dos casos?',
    opciones: [
      {
        texto: 'Muestra que un mismo total esconde historias distintas: la de Luis es un patrón.',
        correcta: true,
        justificacion:
          'El total los iguala; las fechas los separan. Lo de Ana tuvo causa conocida y terminó, lo de Luis se repite cada semana y nadie ha preguntado por qué.',
      },
      {
        texto: 'Muestra que los dos corren el mismo riesgo: ocho faltas pesan igual en cualquier fecha.',
        justificacion:
          'Eso lo diría una lista con totales. La telemetría sirve justo para ver cuándo ocurre cada falta.',
      },
      {
        texto: 'Muestra que Ana corre más riesgo: ocho días seguidos pesan más que ocho sueltos.',
        justificacion: 'Varios días seguidos alarman mientras no se sabe la causa. La de Ana se conoce y ya terminó.',
      },
    ],
  },
  {
    id: 'm1_q15',
    contexto: 'Patrones de asistencia',
    casuistica:
      'El registro muestra que Erika entra al plantel todos los días antes de las siete, pero lleva tres semanas sin estar en Inglés.',
    pregunta: '¿Qué conviene preguntarle primero?',
    opciones: [
      {
        texto: 'Cuánto tarda en llegar a la escuela, porque la causa parece estar en el traslado.',
        justificacion: 'Llega todos los días antes de las siete. El traslado no explica que falte a una sola clase.',
      },
      {
        texto: 'Cómo se siente en la clase de Inglés, porque la causa parece estar en el plantel.',
        correcta: true,
        justificacion:
          'Quien está en la escuela y evita siempre la misma clase casi siempre se aleja de algo de ahí: la materia, el trato o alguien del grupo.',
      },
      {
        texto: 'Qué tareas le tocan en su casa, porque la causa parece estar en su familia.',
        justificacion:
          'Una obligación en casa la haría faltar el día completo o llegar tarde, no salirse siempre de la misma clase.',
      },
    ],
  },
  {
    id: 'm1_q16',
    contexto: 'Reglas rígidas',
    casuistica:
      'La puerta del plantel se cierra a las 7:10, y quien llega a las 7:12 pierde el día. La directora quiere cuidar la puntualidad sin empujar a nadie fuera.',
    pregunta: '¿Qué cambio lo consigue?',
    opciones: [
      {
        texto: 'Cerrar la puerta a las 7:30, para que la regla deje afuera a menos estudiantes.',
        justificacion:
          'Con otra hora la respuesta sigue siendo la misma para todas las causas: quien llega a las 7:32 pierde el día.',
      },
      {
        texto: 'Pedir que la familia firme cada retardo, para que la puntualidad se cuide en casa.',
        justificacion:
          'La firma suma un trámite y quien llega tarde sigue sin entrar. Además supone que la causa está en casa.',
      },
      {
        texto: 'Dejar entrar, anotar el retardo y, al tercero, preguntar qué lo está causando.',
        correcta: true,
        justificacion:
          'Se conserva el propósito de la regla y se cambia su respuesta: el retardo cuenta, no cuesta un día de clase, y si se repite alguien averigua por qué.',
      },
    ],
  },
  {
    id: 'm1_q17',
    contexto: 'Disciplina',
    casuistica:
      'Óscar rayó una banca. Lleva doce faltas en el semestre, y el reglamento permite suspenderlo tres días.',
    pregunta: '¿Qué consecuencia protege su permanencia?',
    opciones: [
      {
        texto: 'Que arregle la banca en el plantel, fuera de sus clases, y ahí termine el asunto.',
        correcta: true,
        justificacion:
          'Una consecuencia que sirve repara el daño, se cumple dentro de la escuela y no cuesta clases. La suspensión le sumaría tres faltas a quien ya tiene doce.',
      },
      {
        texto: 'Que cumpla la suspensión en su casa, con las tareas de esos tres días por entregar.',
        justificacion:
          'Con tareas o sin ellas, son tres días más lejos de la escuela para quien ya se estaba alejando.',
      },
      {
        texto: 'Que por esta vez quede sin consecuencia, para no alejarlo más de lo que ya está.',
        justificacion:
          'Dejarlo pasar no daña su asistencia, pero tampoco repara la banca ni le da la oportunidad de responder por ella.',
      },
    ],
  },
  {
    id: 'm1_q18',
    contexto: 'Tutoría entre pares',
    casuistica: 'Una maestra quiere que quienes dominan las fracciones ayuden a quienes todavía no.',
    pregunta: '¿Qué forma de organizarlo da mejores resultados?',
    opciones: [
      {
        texto: 'Parejas de amigos que se reúnen cuando pueden y avanzan en lo que vaya haciendo falta.',
        justificacion:
          'Sin horario ni tema, las sesiones se posponen, y quien no tiene amigos en el grupo se queda sin ayuda.',
      },
      {
        texto: 'Parejas que forma la maestra, con un horario fijo y un solo tema para cada sesión.',
        correcta: true,
        justificacion:
          'Las tres condiciones evitan que dependa de la buena voluntad: nadie queda fuera, la sesión sí ocurre y los dos saben cuándo terminaron.',
      },
      {
        texto: 'Parejas con la misma calificación, para que ninguno de los dos se sienta por debajo.',
        justificacion:
          'Si ninguno domina el tema, no hay quien lo explique. Lo que cuida a los dos es tener un tema y un final claros.',
      },
    ],
  },
  {
    id: 'm1_q19',
    contexto: 'Abandono en primer semestre',
    casuistica:
      'En un plantel entraron 200 estudiantes en agosto y 170 pasaron a segundo semestre. En todo el ciclo, entre todos los semestres, el plantel perdió a 40.',
    pregunta: '¿Qué dicen estas cifras?',
    opciones: [
      {
        texto: 'Que 30% se fue en primer semestre, y que después ya casi no hubo bajas.',
        justificacion: 'Treinta es el número de estudiantes, no el porcentaje: 30 de 200 son 15%.',
      },
      {
        texto: 'Que 20% se fue en primer semestre, y que las bajas se reparten en todo el ciclo.',
        justificacion:
          'El 20% sale de dividir las 40 bajas de todo el plantel entre los 200 de nuevo ingreso, que son grupos distintos.',
      },
      {
        texto: 'Que 15% se fue en primer semestre, y que de ahí salen tres de cada cuatro bajas.',
        correcta: true,
        justificacion:
          'De 200 no llegaron 30 a segundo: 15%. Y 30 de las 40 bajas del ciclo son tres de cada cuatro, así que el primer semestre es donde más rinde la tutoría.',
      },
    ],
  },
  {
    id: 'm1_q20',
    contexto: 'Respuesta temprana',
    casuistica: 'Jorge, que nunca había faltado, no vino ayer ni hoy, y nadie avisó. Ayer se le escribió a su familia.',
    pregunta: '¿Qué sigue en el protocolo de respuesta temprana?',
    opciones: [
      {
        texto: 'Hablar con Jorge antes de 48 horas, aunque sea por teléfono.',
        correcta: true,
        justificacion:
          'Dos faltas seguidas activan el segundo paso: una conversación con el estudiante en 48 horas. Si no ha vuelto, se le llama; cada día que pasa hace más difícil el regreso.',
      },
      {
        texto: 'Esperar la tercera falta, que ya descarta una gripa.',
        justificacion: 'Puede ser una gripa, y la llamada lo confirma en un minuto. Esperar solo ahorra la pregunta.',
      },
      {
        texto: 'Turnar el caso al comité, que decide cómo buscarlo.',
        justificacion:
          'El comité es el cuarto paso, para lo que no se resolvió antes. Todavía nadie ha hablado con Jorge.',
      },
    ],
  },
  {
    id: 'm1_q21',
    contexto: 'Tareas de cuidado',
    casuistica:
      'Paola falta cada vez que se enferma su hermano de tres años, porque su mamá perdería el trabajo si se queda en casa.',
    pregunta: '¿Qué puede hacer el plantel ante este factor pull?',
    opciones: [
      {
        texto: 'Pedirle a la mamá que consiga quien lo cuide: la causa está en casa y ahí se resuelve.',
        justificacion:
          'Si hubiera quien lo cuidara, Paola no faltaría. La petición deja a la familia con el mismo problema y un reproche.',
      },
      {
        texto: 'Acordar con Paola entregas para esos días: no quita la causa, pero hace que pese menos.',
        correcta: true,
        justificacion:
          'Un factor pull no lo decide la escuela, pero sí decide cuánto cuesta cada ausencia. Con entregas acordadas, un día en casa no se convierte en una materia perdida.',
      },
      {
        texto: 'Ofrecerle una baja temporal: cuida a su hermano sin presión y conserva su lugar.',
        justificacion:
          'Son ausencias de un día, no de un semestre. La baja temporal rompe justo la rutina y los lazos que la sostienen.',
      },
    ],
  },
  {
    id: 'm1_q22',
    contexto: 'Éxito temprano',
    casuistica:
      'Es la segunda semana de clases, y un maestro de Física quiere que su grupo de nuevo ingreso viva un éxito temprano.',
    pregunta: '¿Qué actividad lo consigue?',
    opciones: [
      {
        texto: 'Un examen diagnóstico difícil, para que vean todo lo que van a aprender en el semestre.',
        justificacion:
          'Lo primero que comprobarían es lo que no saben. El diagnóstico le sirve al maestro, no le da un logro al estudiante.',
      },
      {
        texto: 'Un trabajo sencillo con diez para todos, para que arranquen el semestre con buen promedio.',
        justificacion:
          'Un diez que no costó nada no prueba nada. El éxito temprano necesita esfuerzo para que el logro sea propio.',
      },
      {
        texto: 'Un problema corto que cueste trabajo, que puedan resolver y que regrese con comentarios.',
        correcta: true,
        justificacion:
          'Tiene las tres partes: exige, se puede lograr y alguien responde a lo que hicieron. Así comprueban, antes del primer parcial, que su esfuerzo da resultado.',
      },
    ],
  },
  {
    id: 'm1_q23',
    contexto: 'Revisión del acuerdo',
    casuistica:
      'Hace diez días de clase, Nadia y su tutora acordaron por escrito una medida para que llegara a la primera hora. Las dos cumplieron su parte, y Nadia sigue faltando igual.',
    pregunta: '¿Qué indica el protocolo de respuesta temprana?',
    opciones: [
      {
        texto: 'Pasar el caso a orientación, con el acuerdo y lo que ya se intentó.',
        correcta: true,
        justificacion:
          'La revisión a los diez días sirve para decidir: si la medida no bastó, alguien más se suma, y con las notas no tiene que empezar de cero.',
      },
      {
        texto: 'Renovar el mismo acuerdo por otros diez días, con más seguimiento.',
        justificacion:
          'Las dos cumplieron y no funcionó: el problema es la medida, no el tiempo. Repetirla retrasa la ayuda que falta.',
      },
      {
        texto: 'Dar por terminado el acuerdo y aplicar el reglamento de asistencia.',
        justificacion: 'Nadia cumplió su parte. Sancionarla le enseñaría que contar lo que le pasa no sirve de nada.',
      },
    ],
  },
  {
    id: 'm1_q24',
    contexto: 'Familias',
    casuistica:
      'El papá de Iker solo recibe llamadas de la escuela cuando hay problemas, y dejó de contestar. Iker faltó martes y jueves.',
    pregunta: '¿Qué mensaje tiene más posibilidades de abrir la comunicación?',
    opciones: [
      {
        texto: 'Uno que lo cite a una reunión con fecha y hora, y le explique por qué es importante.',
        justificacion:
          'Es una llamada más de las que aprendió a evitar. El citatorio confirma que la escuela solo lo busca para regañar.',
      },
      {
        texto: 'Uno que cuente algo bueno y cierto de Iker, diga qué días faltó y pregunte qué pasó.',
        correcta: true,
        justificacion:
          'Lo bueno muestra que la escuela conoce a su hijo, el dato informa sin juzgar y la pregunta lo invita a contestar. Es un mensaje que sí tiene respuesta.',
      },
      {
        texto: 'Uno que solo felicite a Iker, y deje el tema de las faltas para cuando haya confianza.',
        justificacion:
          'La confianza también se gana hablando claro. Callar las faltas retrasa la ayuda y después se siente como un engaño.',
      },
    ],
  },
  {
    id: 'm1_q25',
    contexto: 'Sentido de pertenencia',
    casuistica:
      'Un plantel quiere que quienes acaban de entrar se sientan parte de la escuela, y puede sostener una sola medida.',
    pregunta: '¿Cuál ayuda más?',
    opciones: [
      {
        texto: 'Un festival de bienvenida en el que todos los grupos se conozcan el mismo día.',
        justificacion: 'El festival se disfruta y se termina. La pertenencia necesita que algo se repita cada semana.',
      },
      {
        texto: 'Una plática de cada docente sobre los valores y la historia de su plantel.',
        justificacion:
          'Conocer la historia de un lugar no es tener un lugar en él. Nadie se siente parte porque se lo expliquen.',
      },
      {
        texto: 'Un encargo semanal para cada estudiante, del que dependa algo en su grupo.',
        correcta: true,
        justificacion:
          'La pertenencia se construye cuando a uno lo necesitan y se nota si falta. Un encargo pequeño lo consigue todas las semanas, sin discursos.',
      },
    ],
  },
  {
    id: 'm1_q26',
    contexto: 'Costo de estudiar',
    casuistica:
      'Fernanda falta los viernes porque a esas alturas de la semana ya no hay para el pasaje. La beca que pidió tarda tres meses.',
    pregunta: '¿Qué conviene hacer mientras llega la beca?',
    opciones: [
      {
        texto: 'Quitarle gastos que decide la escuela, como copias y materiales, para que alcance el pasaje.',
        correcta: true,
        justificacion:
          'La escuela no paga el pasaje, pero sí decide buena parte de lo que Fernanda gasta en la semana. Lo que deja de gastar en copias paga el camión del viernes.',
      },
      {
        texto: 'Justificarle las faltas de los viernes, para que no le afecten cuando revisen su solicitud.',
        justificacion:
          'El registro se vería mejor, pero ella seguiría perdiendo una clase de cada cinco durante tres meses.',
      },
      {
        texto: 'Dejarle el trabajo del viernes desde el lunes, para que ese día no necesite venir a clases.',
        justificacion:
          'Así la falta se vuelve parte del plan. Las entregas ayudan cuando no hay otra salida, y aquí la hay.',
      },
    ],
  },
  {
    id: 'm1_q27',
    contexto: 'Género',
    casuistica:
      'Al separar las faltas de un grupo, se ve que las muchachas faltan más cuando hay alguien enfermo en casa, y los muchachos, en temporada de cosecha.',
    pregunta: '¿Qué conclusión le sirve más a quien da la tutoría?',
    opciones: [
      {
        texto: 'Que a ellas les hace falta apoyo con los cuidados, y a ellos con el trabajo.',
        justificacion:
          'La tendencia del grupo no dice qué le pasa a cada quien: también hay muchachos que cuidan y muchachas que cosechan.',
      },
      {
        texto: 'Que una misma causa pesa distinto, y que a cada quien se le pregunta la suya.',
        correcta: true,
        justificacion:
          'Separar los datos muestra cargas que el promedio esconde. La tendencia orienta la pregunta; la respuesta es de cada estudiante.',
      },
      {
        texto: 'Que las diferencias se compensan, y que basta con revisar el total del grupo.',
        justificacion:
          'El total puede verse normal mientras la mitad del grupo falta en unas semanas y la otra mitad en otras.',
      },
    ],
  },
  {
    id: 'm1_q28',
    contexto: 'Acreditación del módulo',
    casuistica: 'Una docente termina el examen de este módulo con 15 aciertos de 20 y pregunta qué sigue.',
    pregunta: '¿Qué respuesta es correcta?',
    opciones: [
      {
        texto: 'Acreditó las 8 horas, porque 15 aciertos son 75% y el mínimo del curso es de 70%.',
        justificacion: 'El mínimo es de 80%, es decir, 16 aciertos de 20.',
      },
      {
        texto: 'Aún puede acreditar las 8 horas, porque el examen se repite al terminar la revisión.',
        justificacion: 'La revisión muestra las razones de cada respuesta, pero el examen tiene un solo intento.',
      },
      {
        texto: 'No acreditó las 8 horas, porque se piden 16 aciertos y el examen tiene un solo intento.',
        correcta: true,
        justificacion:
          'Las 8 horas se acreditan con 80% o más: 16 aciertos de 20, en un solo intento. Por eso conviene presentarlo después de leer todas las unidades.',
      },
    ],
  },
  {
    id: 'm1_q29',
    contexto: 'Matriz de diagnóstico',
    casuistica:
      'En la Parte A de la unidad 4, un docente escribe la acción que hará en su plantel y deja lo demás en blanco.',
    pregunta: '¿Qué le falta para completar la matriz?',
    opciones: [
      {
        texto: 'Un factor push y un factor pull de su plantel, a los que responda esa acción.',
        correcta: true,
        justificacion:
          'La matriz une un diagnóstico con una acción: qué empuja desde dentro, qué jala desde fuera y qué se hará al respecto en los próximos 60 días.',
      },
      {
        texto: 'Los nombres de los estudiantes en riesgo a los que va a dirigirse esa acción.',
        justificacion:
          'La matriz describe al plantel, no a personas. Los casos individuales se trabajan en el módulo 2.',
      },
      {
        texto: 'La tasa de abandono de su plantel y la meta que quiere alcanzar con esa acción.',
        justificacion:
          'Las cifras ayudan a elegir, pero la matriz no las pide: pide las causas a las que se va a responder.',
      },
    ],
  },
  {
    id: 'm1_q30',
    contexto: 'Del dato a la conversación',
    casuistica: 'El registro avisa que Héctor faltó los últimos tres viernes. Su tutor va a hablar a solas con él.',
    pregunta: '¿Qué forma de empezar sigue el protocolo de respuesta temprana?',
    opciones: [
      {
        texto: '«Sé que trabajas los viernes. ¿Cómo le hacemos para que no faltes?»',
        justificacion:
          'Da por hecha una causa que el dato no dice. Si es otra, a Héctor le resulta más fácil asentir que corregirlo.',
      },
      {
        texto: '«No viniste los últimos tres viernes. ¿Qué pasa ese día?»',
        correcta: true,
        justificacion:
          'Primero el dato, sin juicio, y después una pregunta abierta. Así Héctor puede contar lo que pasa, y no lo que el tutor espera oír.',
      },
      {
        texto: '«Me preocupa tu futuro. ¿Ya pensaste lo que pierdes al faltar?»',
        justificacion:
          'Es una preocupación sincera que se oye como regaño, y la respuesta será un «sí, profe» que no explica nada.',
      },
    ],
  },
];
