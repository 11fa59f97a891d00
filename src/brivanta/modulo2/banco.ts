import type { ReactivoDeBanco } from '../comun/banco';

/** Questions on the module's units and files. They restate figures of `EXPEDIENTES_SANDBOX`, `PESOS` and `BANDAS`. */
export const BANCO_REACTIVOS_MODULO2: ReactivoDeBanco[] = [
  {
    id: 'm2_q1',
    contexto: 'Modelo ABC',
    casuistica:
      'Una tutora revisa tres datos de Marcos: faltó cuatro veces en el mes, tiene dos reportes y reprobó Química.',
    pregunta: '¿Qué está revisando, según el modelo ABC?',
    opciones: [
      {
        texto: 'Asistencia, conducta y calificaciones: juntas avisan mejor que cualquiera por separado.',
        correcta: true,
        justificacion:
          'Son las tres señales del modelo. Una falta o una mala nota le pasa a cualquiera; cuando las tres cambian a la vez, casi siempre hay algo detrás.',
      },
      {
        texto: 'Ambiente, bienestar y carrera: las tres áreas que explican por qué alguien se desanima.',
        justificacion:
          'Importan para entender a Marcos, pero no son lo que el modelo mide. Eso sale en la conversación.',
      },
      {
        texto: 'Aptitud, bases y constancia: los tres rasgos que permiten calcular su promedio final.',
        justificacion:
          'El modelo no mide cómo es un estudiante ni predice su promedio. Registra lo que está cambiando en él.',
      },
    ],
  },
  {
    id: 'm2_q2',
    contexto: 'Listas en papel',
    casuistica:
      'En un plantel, las listas en papel se entregan el viernes y se capturan el lunes siguiente. Lucía empezó a faltar un martes.',
    pregunta: '¿Cuál es el mayor problema de esa forma de trabajar?',
    opciones: [
      {
        texto: 'Que el plantel se entera seis días después, cuando ya puede haber una racha.',
        correcta: true,
        justificacion:
          'De martes a lunes pasan seis días en los que nadie pregunta. La falta que se atiende el mismo día cuesta una llamada; la racha, semanas.',
      },
      {
        texto: 'Que al capturar hay errores, y una falta mal anotada molesta a la familia.',
        justificacion:
          'Un error se corrige con una disculpa. Los seis días sin que nadie busque a Lucía no se recuperan.',
      },
      {
        texto: 'Que pasar lista en papel tarda, y se pierden minutos de todas las clases.',
        justificacion:
          'Los minutos importan, pero Lucía no está en riesgo por ellos, sino porque nadie sabe que falta.',
      },
    ],
  },
  {
    id: 'm2_q3',
    contexto: 'Asistencia de doble capa',
    casuistica: 'El torniquete registró la entrada de Saúl a las 6:55. A la segunda hora, su maestra le pone falta.',
    pregunta: '¿Qué dicen juntas las dos capas?',
    opciones: [
      {
        texto: 'Que está en el plantel y no en el aula: se le puede buscar ahí mismo y hoy.',
        correcta: true,
        justificacion:
          'La primera capa dice que llegó y la segunda que no entró. Ninguna sola lo mostraría, y juntas permiten encontrarlo antes de la salida.',
      },
      {
        texto: 'Que uno de los dos registros falló: se corrige antes de molestar a Saúl.',
        justificacion: 'Los dos pueden ser ciertos a la vez. Tratar la diferencia como un error borra justo el aviso.',
      },
      {
        texto: 'Que llegó tarde a esa clase: se le cambia la falta por un retardo.',
        justificacion: 'Entró al plantel antes de las siete y la clase es la segunda. No le faltó tiempo para llegar.',
      },
    ],
  },
  {
    id: 'm2_q4',
    contexto: 'Ausentismo selectivo STEM',
    casuistica: 'Karla tiene 95% de asistencia en Inglés y en Ética, 52% en Física y 48% en Cálculo.',
    pregunta: '¿Qué conviene hacer primero?',
    opciones: [
      {
        texto: 'Preguntarle en qué punto se perdió, porque evita esas clases y no la escuela.',
        correcta: true,
        justificacion:
          'El ausentismo selectivo suele empezar en un tema que no se entendió. Encontrar ese punto permite ayudarla antes de que empiece a faltar días completos.',
      },
      {
        texto: 'Avisar a su familia que no va a la escuela, porque su asistencia general bajó.',
        justificacion: 'Karla sí va a la escuela. El aviso sería inexacto y la pondría a la defensiva en casa.',
      },
      {
        texto: 'Proponerle otra carrera, porque sus faltas muestran que no le gustan los números.',
        justificacion:
          'Evitar una clase suele venir de la frustración, no del gusto. Cambiarla de carrera no responde a lo que no entendió.',
      },
    ],
  },
  {
    id: 'm2_q5',
    contexto: 'Rachas de inasistencia',
    casuistica:
      'Inés y Joel tienen cinco faltas en el mes. Las de Inés están repartidas; las de Joel son los últimos cinco días.',
    pregunta: '¿Por qué es más urgente el caso de Joel?',
    opciones: [
      {
        texto: 'Porque cada día seguido le hace más difícil volver, y la racha sigue abierta.',
        correcta: true,
        justificacion:
          'Inés regresó cinco veces; Joel todavía no regresa. En una racha se acumulan temas, pena y explicaciones pendientes, y cada día pesa más que el anterior.',
      },
      {
        texto: 'Porque las faltas seguidas bajan más el porcentaje de asistencia del mes.',
        justificacion:
          'Cinco faltas bajan lo mismo el porcentaje en cualquier orden. Por eso el porcentaje solo no basta.',
      },
      {
        texto: 'Porque cinco faltas seguidas son motivo de baja en cualquier reglamento.',
        justificacion:
          'La urgencia no viene de una sanción, sino de que Joel se está alejando y aún se le puede alcanzar.',
      },
    ],
  },
  {
    id: 'm2_q6',
    contexto: 'Semáforo rojo (80-100)',
    casuistica: 'El miércoles, un expediente sube de 76 a 83 puntos.',
    pregunta: '¿Qué corresponde hacer?',
    opciones: [
      {
        texto: 'Activar el comité de permanencia y citar a la familia con urgencia.',
        correcta: true,
        justificacion:
          'Con 83 puntos ya es rojo, y en rojo no se espera a la siguiente revisión: el comité se activa en cuanto cambia el semáforo.',
      },
      {
        texto: 'Avisar con prioridad al tutor legal y firmar un acuerdo de asistencia.',
        justificacion:
          'Es lo que corresponde al naranja, donde estaba con 76 puntos. Al pasar de 80 hace falta más que un acuerdo.',
      },
      {
        texto: 'Enviar el caso a tutoría académica y revisarlo cada quince días.',
        justificacion:
          'Es la respuesta del semáforo amarillo. En quince días, un caso en rojo puede estar ya fuera de la escuela.',
      },
    ],
  },
  {
    id: 'm2_q7',
    contexto: 'Semáforo naranja (60-79)',
    casuistica: 'Un expediente tiene exactamente 60 puntos.',
    pregunta: '¿Qué corresponde hacer?',
    opciones: [
      {
        texto: 'Avisar con prioridad al tutor legal y acordar la asistencia: 60 ya es naranja.',
        correcta: true,
        justificacion:
          'El puntaje que cae en un límite pertenece al semáforo más alto. Con 60 puntos el riesgo es alto, y la familia debe saberlo.',
      },
      {
        texto: 'Enviar a tutoría académica y revisar cada quince días: 60 todavía es amarillo.',
        justificacion:
          'El amarillo termina en 59. Tratar el límite como si fuera el semáforo de abajo retrasa la llamada a la familia.',
      },
      {
        texto: 'Activar el comité de permanencia ese mismo día: desde 60 el riesgo es crítico.',
        justificacion:
          'El riesgo crítico empieza en 80. Si el comité atiende todo desde 60, no le queda tiempo para los casos en rojo.',
      },
    ],
  },
  {
    id: 'm2_q8',
    contexto: 'Semáforo amarillo (30-59)',
    casuistica: 'Un expediente tiene 45 puntos: una materia reprobada y algunas faltas en lunes.',
    pregunta: '¿Qué corresponde hacer?',
    opciones: [
      {
        texto: 'Enviarlo a tutoría académica de nivel 2 y revisar su avance cada quince días.',
        correcta: true,
        justificacion:
          'El riesgo moderado responde bien a un apoyo breve y dirigido. La revisión quincenal dice pronto si hace falta más.',
      },
      {
        texto: 'Convocar al comité de permanencia y mandar a su familia un citatorio urgente.',
        justificacion:
          'Es la respuesta del rojo. Usarla aquí alarma a la familia y gasta el recurso que necesitan otros.',
      },
      {
        texto: 'Mantener el seguimiento preventivo que recibe todo el grupo, sin nada adicional.',
        justificacion:
          'Eso corresponde al verde. Con 45 puntos ya hay dos señales, y atenderlas ahora es lo más sencillo.',
      },
    ],
  },
  {
    id: 'm2_q9',
    contexto: 'Semáforo verde (0-29)',
    casuistica: 'Un expediente tiene 12 puntos.',
    pregunta: '¿Qué significa mantener el monitoreo preventivo?',
    opciones: [
      {
        texto: 'Seguir leyendo sus datos como los de todo el grupo, porque el semáforo cambia.',
        correcta: true,
        justificacion:
          'Verde es una trayectoria regular hoy, no una garantía. El monitoreo universal no le cuesta tiempo a nadie y avisa si algo cambia.',
      },
      {
        texto: 'Sacarlo del registro este semestre, para dar ese tiempo a quienes están en rojo.',
        justificacion: 'Leer sus datos no quita tiempo, y dejar de hacerlo impediría ver una desconexión abrupta.',
      },
      {
        texto: 'Citarlo a tutoría cada quince días, para asegurar que su puntaje no aumente.',
        justificacion:
          'El seguimiento quincenal es para el amarillo. Citar a quien va bien deja sin lugar a quien lo necesita.',
      },
    ],
  },
  {
    id: 'm2_q10',
    contexto: 'Retraso en la atención',
    casuistica:
      'Noé falta por primera vez el lunes 3. La falta se captura el jueves 6, y su tutor habla con él el lunes 10.',
    pregunta: '¿Cuánto mide el retraso en la atención?',
    opciones: [
      {
        texto: 'Siete días: cuenta desde la falta hasta que alguien habla con él.',
        correcta: true,
        justificacion:
          'Del 3 al 10 pasan siete días. Lo que ayuda a Noé es la conversación; mientras no ocurre, el reloj sigue corriendo.',
      },
      {
        texto: 'Tres días: cuenta desde la falta hasta que queda capturada.',
        justificacion: 'Eso mide el trámite. Un dato capturado que nadie usa no ha cambiado nada para Noé.',
      },
      {
        texto: 'Cuatro días: cuenta desde la captura hasta que alguien habla.',
        justificacion: 'Así desaparecen los tres días en que nadie sabía de la falta, que son parte del problema.',
      },
    ],
  },
  {
    id: 'm2_q11',
    contexto: 'Puntaje ponderado',
    casuistica:
      'Iván reprobó cuatro materias y no tiene reportes. Rosa no ha reprobado y tiene cuatro reportes de conducta.',
    pregunta: '¿A quién le suma más puntos esa situación?',
    opciones: [
      {
        texto: 'A Iván: sus cuatro materias suman 25 puntos, y la conducta suma 5 como máximo.',
        correcta: true,
        justificacion:
          'Cada factor pesa distinto: 30 la inasistencia, 25 las faltas STEM, 25 las materias reprobadas, 15 los días seguidos y 5 la conducta.',
      },
      {
        texto: 'A Rosa: sus cuatro reportes suman 20 puntos, y las materias suman 15 como máximo.',
        justificacion: 'Los reportes son el factor que menos pesa: con tres ya llegan a su máximo, que son 5 puntos.',
      },
      {
        texto: 'A los dos igual: cada uno de los cinco factores suma 20 puntos como máximo.',
        justificacion:
          'Si todos pesaran igual, un reporte contaría lo mismo que faltar una semana. Por eso el puntaje es ponderado.',
      },
    ],
  },
  {
    id: 'm2_q12',
    contexto: 'Expediente 1: Emiliano Robles',
    casuistica:
      'Emiliano tiene 88 puntos y semáforo rojo. Su asistencia es de 40% en Álgebra y de 82% en Lengua y comunicación.',
    pregunta: '¿Qué ocurrió, según su ficha?',
    opciones: [
      {
        texto: 'Estaba en el plantel y evitaba Álgebra; ahora lleva 6 días sin venir.',
        correcta: true,
        justificacion:
          'Empezó como ausentismo selectivo y terminó en una racha. Es el camino que se corta cuando alguien pregunta por la primera clase que evita.',
      },
      {
        texto: 'Trabajaba por las tardes; ahora lleva 6 días cubriendo otro turno.',
        justificacion: 'Su ficha no habla de trabajo. Quien dejó de venir por un empleo es Brandon, el expediente 3.',
      },
      {
        texto: 'Llegaba tarde a Álgebra; ahora cumple 6 días de suspensión.',
        justificacion:
          'Tiene un solo reporte y ninguna suspensión. No llegaba tarde: estaba en la escuela y no entraba.',
      },
    ],
  },
  {
    id: 'm2_q13',
    contexto: 'Expediente 2: Valeria Montes',
    casuistica: 'Valeria tiene 85 puntos, semáforo rojo y 3 días sin asistir. Su patrón es una desconexión abrupta.',
    pregunta: '¿Qué datos de su ficha explican ese nombre?',
    opciones: [
      {
        texto: 'Casi no faltaba y tenía nueve de promedio; en un mes bajó a 54% de asistencia.',
        correcta: true,
        justificacion:
          'Lo abrupto es el cambio, no el puntaje. Cuando alguien que iba bien cae de un mes a otro, casi siempre ocurrió algo concreto; aquí, la separación de sus papás.',
      },
      {
        texto: 'Empezó a faltar en primer semestre; cada mes ha perdido un poco de asistencia.',
        justificacion: 'Eso sería un alejamiento gradual. Su ficha dice lo contrario: casi no faltaba.',
      },
      {
        texto: 'Dejó de entrar a Geometría analítica; en lo demás conserva su asistencia.',
        justificacion:
          'Su asistencia bajó a menos de 60% en las cinco materias. No evita una clase, se alejó de todas.',
      },
    ],
  },
  {
    id: 'm2_q14',
    contexto: 'Expediente 3: Brandon Lucero',
    casuistica: 'Brandon tiene 86 puntos, semáforo rojo y 45% de asistencia en Álgebra. Avisó que faltaría dos días.',
    pregunta: '¿Qué medida responde a lo que dice su ficha?',
    opciones: [
      {
        texto: 'Buscar con él un horario en el taller que le permita volver: ya lleva 7 días.',
        correcta: true,
        justificacion:
          'La causa es el trabajo y lo urgente es la racha. Si el taller y la escuela caben en el mismo día, Brandon no tiene que escoger.',
      },
      {
        texto: 'Esperar a que termine el trabajo: avisó que faltaría, así que piensa volver.',
        justificacion:
          'Avisó dos días y lleva siete. Con cada uno se acostumbra más al taller y se atrasa más en clase.',
      },
      {
        texto: 'Ofrecerle asesorías de Álgebra: es la materia en la que más ha faltado.',
        justificacion: 'Le harán falta cuando vuelva. Por ahora no puede ir a ninguna clase, y tampoco a una asesoría.',
      },
    ],
  },
  {
    id: 'm2_q15',
    contexto: 'Expediente 4: Abril Sandoval',
    casuistica: 'Abril tiene 82 puntos, semáforo rojo y 4 días sin asistir. En Inglés tiene 8.2 de calificación.',
    pregunta: '¿Qué explica mejor su riesgo, según su ficha?',
    opciones: [
      {
        texto: 'Reprobó un examen de Cálculo integral y dejó de entrar; ahí tiene 4.0.',
        correcta: true,
        justificacion:
          'Un primer fracaso sin apoyo la alejó de la clase, y sin clase la calificación no puede subir. Su 8.2 en Inglés muestra que no es falta de interés.',
      },
      {
        texto: 'Se cambió de carrera en quinto semestre y le faltan bases; por eso tiene 4.0.',
        justificacion: 'Su ficha no menciona un cambio de carrera. Sus dificultades empezaron con un examen concreto.',
      },
      {
        texto: 'Dedica su tiempo a Inglés y descuida lo demás; en todo lo otro tiene 4.0.',
        justificacion: 'También va bien en Ciencia y sociedad. Lo que evita son las materias con números.',
      },
    ],
  },
  {
    id: 'm2_q16',
    contexto: 'Efecto del día de la semana',
    casuistica: 'La asistencia de un plantel es de 91% en el mes, pero los lunes baja a 78%.',
    pregunta: '¿Qué conviene hacer con ese dato?',
    opciones: [
      {
        texto: 'Averiguar qué pasa los lunes, porque el promedio esconde el problema de un día.',
        correcta: true,
        justificacion:
          'Más de uno de cada cinco estudiantes falta los lunes. Puede ser el transporte, el trabajo de fin de semana o el propio horario de ese día.',
      },
      {
        texto: 'Pasar los exámenes al lunes, porque así todos tendrían un motivo para venir.',
        justificacion:
          'Quien no puede venir los lunes seguiría sin poder, y además reprobaría. Primero hay que saber la causa.',
      },
      {
        texto: 'Dejarlo como está, porque los demás días compensan y el 91% es un buen dato.',
        justificacion:
          'El promedio compensa los números, no las clases. Quienes faltan cada lunes pierden siempre las mismas.',
      },
    ],
  },
  {
    id: 'm2_q17',
    contexto: 'Código rotativo en el aula',
    casuistica:
      'Un grupo registra su asistencia con un código que cambia cada pocos segundos en la pantalla del salón. Alguien propone usar uno fijo.',
    pregunta: '¿Qué se perdería con el código fijo?',
    opciones: [
      {
        texto: 'La certeza de que quien se registra está en el salón: uno fijo se comparte.',
        correcta: true,
        justificacion:
          'Una foto del código fijo sirve todo el semestre desde cualquier lugar. El que cambia solo funciona para quien lo está viendo en ese momento.',
      },
      {
        texto: 'La hora exacta de cada registro: uno fijo solo guarda el día de la clase.',
        justificacion:
          'La hora la pone el sistema con cualquier código. Lo que no podría saber es dónde estaba la persona.',
      },
      {
        texto: 'La privacidad del grupo: uno fijo muestra la lista a quien lo escanee.',
        justificacion:
          'El código no contiene la lista en ningún caso. La diferencia está en si prueba o no la presencia.',
      },
    ],
  },
  {
    id: 'm2_q18',
    contexto: 'Distribución del riesgo',
    casuistica:
      'Los 30 expedientes del laboratorio se reparten en 5 rojos, 5 naranjas, 10 amarillos y 10 verdes. Una tutora tiene cuatro horas esta semana.',
    pregunta: '¿Cómo las aprovecha mejor?',
    opciones: [
      {
        texto: 'Con los 5 rojos primero, y con una llamada a las familias de los 5 naranjas.',
        correcta: true,
        justificacion:
          'El semáforo sirve para repartir un tiempo que no alcanza para todos. Diez personas necesitan a alguien esta semana; las otras veinte tienen apoyos que no dependen de esas horas.',
      },
      {
        texto: 'Con ocho minutos para cada uno de los 30, porque todos merecen la misma atención.',
        justificacion:
          'Ocho minutos sobran para un verde y no alcanzan para un rojo. Dar lo mismo a todos no es atenderlos igual.',
      },
      {
        texto: 'Con los 10 amarillos primero, porque son más y a ellos todavía se les puede ayudar.',
        justificacion:
          'Los amarillos tienen tutoría y revisión quincenal. A los rojos también se les puede ayudar, pero no por mucho tiempo.',
      },
    ],
  },
  {
    id: 'm2_q19',
    contexto: 'Componente de conducta',
    casuistica: 'Sergio nunca ha tenido un reporte. Desde hace un mes se sienta hasta atrás y no habla con nadie.',
    pregunta: '¿Cómo se registra en el componente de conducta?',
    opciones: [
      {
        texto: 'Con una nota sobre el cambio: aislarse también es conducta, aunque no moleste.',
        correcta: true,
        justificacion:
          'El puntaje solo suma reportes, y el silencio no genera ninguno. La nota de quien lo ve a diario es la única manera de que la señal llegue al expediente.',
      },
      {
        texto: 'Como un dato a su favor: sin reportes, la conducta baja su nivel de riesgo.',
        justificacion: 'No tener reportes deja en cero ese factor; no resta puntos ni dice que Sergio esté bien.',
      },
      {
        texto: 'De ninguna manera: la conducta solo registra faltas al reglamento escolar.',
        justificacion:
          'Así el sistema vería a quien molesta y no a quien se apaga. Los dos cambios pueden anunciar un abandono.',
      },
    ],
  },
  {
    id: 'm2_q20',
    contexto: 'Contacto con la familia',
    casuistica: 'El expediente de Alma pasa a rojo el jueves a las once de la mañana. Su familia no sabe nada.',
    pregunta: '¿En qué plazo hay que comunicarse con ella?',
    opciones: [
      {
        texto: 'En 24 horas, y por teléfono si no contesta el mensaje.',
        correcta: true,
        justificacion:
          'El plazo es de 24 horas desde que cambia el semáforo. Un mensaje sin respuesta no cuenta como contacto: hay que llamar.',
      },
      {
        texto: 'En una semana, cuando el comité tenga listo su informe.',
        justificacion:
          'El informe puede esperar y Alma no. La familia suele saber lo que al comité le falta averiguar.',
      },
      {
        texto: 'En la próxima junta, para poder hablarlo con calma.',
        justificacion: 'Puede faltar un mes para esa junta, y ahí no hay privacidad para tratar un caso.',
      },
    ],
  },
  {
    id: 'm2_q21',
    contexto: 'Expediente 9: Guadalupe Escamilla',
    casuistica: 'Guadalupe tiene 72 puntos, semáforo naranja y 3 días sin asistir. Estudia Contabilidad.',
    pregunta: '¿Qué plan responde a su ficha?',
    opciones: [
      {
        texto: 'Resolver el pasaje del final de quincena mientras se aprueba su beca.',
        correcta: true,
        justificacion:
          'Falta cuando no alcanza para el pasaje, y la beca está en trámite. El plan tiene que cubrir justo esos días hasta que llegue.',
      },
      {
        texto: 'Inscribirla en asesorías de Álgebra hasta que mejore su promedio.',
        justificacion:
          'Reprobó Álgebra porque falta. Mientras no pueda pagar el camión, tampoco llegará a la asesoría.',
      },
      {
        texto: 'Justificar sus faltas hasta que se conozca la respuesta de la beca.',
        justificacion: 'Sus faltas dejarían de contar, pero seguiría perdiendo clases cada quincena.',
      },
    ],
  },
  {
    id: 'm2_q22',
    contexto: 'Riesgo multidimensional',
    casuistica:
      'El filtro «Riesgo multidimensional» del laboratorio deja un solo expediente: 96 puntos, 7 días sin asistir, tres reportes y tres materias reprobadas.',
    pregunta: '¿Qué indica ese patrón?',
    opciones: [
      {
        texto: 'Que las tres señales fallan a la vez, y que una sola medida no va a alcanzar.',
        correcta: true,
        justificacion:
          'Asistencia, conducta y calificaciones se alimentan entre sí. Hace falta que varias personas actúen de manera coordinada, y eso lo organiza el comité.',
      },
      {
        texto: 'Que su puntaje pasa de 95, y que le corresponde el nivel más alto del semáforo.',
        justificacion:
          'El patrón no depende del puntaje: describe qué está fallando. El nivel más alto es el rojo, desde 80.',
      },
      {
        texto: 'Que reprobó varias materias, y que necesita una asesoría para cada una de ellas.',
        justificacion:
          'Es una parte. Las asesorías no sirven de mucho a quien lleva siete días sin venir y tres reportes.',
      },
    ],
  },
  {
    id: 'm2_q23',
    contexto: 'Umbral de asistencia de 85%',
    casuistica:
      'El semestre tiene 100 días de clases y el reglamento pide 85% de asistencia. En el día 50, Elena lleva 10 faltas.',
    pregunta: '¿Qué conviene concluir?',
    opciones: [
      {
        texto: 'Que a ese ritmo terminará con 20 faltas, cinco más de las que se admiten: hay que actuar.',
        correcta: true,
        justificacion:
          'El umbral admite 15 faltas en 100 días. Todavía no las alcanza, y por eso es el momento: cuando las rebase ya no habrá nada que prevenir.',
      },
      {
        texto: 'Que todavía le quedan cinco faltas antes del límite: basta con avisarle cuando lleve 14.',
        justificacion:
          'A su ritmo llegaría a 14 en veinte días, y quedaría un día de margen. Un umbral sirve para actuar antes, no al llegar.',
      },
      {
        texto: 'Que ya perdió el derecho a examen: 10 faltas en 50 días son menos de 85% de asistencia.',
        justificacion: 'El porcentaje se calcula sobre todo el semestre. Si deja de faltar, terminará con 90%.',
      },
    ],
  },
  {
    id: 'm2_q24',
    contexto: 'Avisos a las familias',
    casuistica: 'El plantel envía un mensaje automático a la familia cuando un estudiante no llega a la primera hora.',
    pregunta: '¿Qué texto es el más adecuado?',
    opciones: [
      {
        texto: '«Leo no llegó hoy a la primera hora. ¿Está todo bien? Puede responder por aquí».',
        correcta: true,
        justificacion:
          'Da el dato del día, pregunta sin juzgar y dice cómo contestar. Es todo lo que un mensaje automático debe hacer.',
      },
      {
        texto: '«Leo está en semáforo rojo con 84 puntos. Preséntese mañana en Orientación».',
        justificacion:
          'El puntaje es para quien atiende el caso. A la familia la asusta, y no le dice qué ocurrió hoy.',
      },
      {
        texto: '«Leo faltó de nuevo. La asistencia de sus hijos es responsabilidad de la familia».',
        justificacion: 'Es un reproche sin pregunta. La siguiente vez, el mensaje se queda sin leer.',
      },
    ],
  },
  {
    id: 'm2_q25',
    contexto: 'Privacidad de las listas',
    casuistica:
      'Un docente propone publicar la lista de estudiantes en rojo en el grupo de mensajes de todo el personal.',
    pregunta: '¿Qué corresponde hacer?',
    opciones: [
      {
        texto: 'Dar a conocer cada caso solo a quienes van a atenderlo, por los medios del plantel.',
        correcta: true,
        justificacion:
          'El expediente guarda datos personales de menores de edad. Lo necesita quien va a ayudar; para los demás solo sería una etiqueta.',
      },
      {
        texto: 'Publicarla con iniciales y grupo, para que todo el personal pueda estar pendiente.',
        justificacion:
          'Con iniciales y grupo, cualquiera del plantel sabe quién es. El dato queda además en teléfonos personales.',
      },
      {
        texto: 'Publicarla completa, porque todo el personal es responsable de la permanencia.',
        justificacion:
          'Compartir la responsabilidad no exige compartir el expediente. Una lista así se reenvía y ya no se puede retirar.',
      },
    ],
  },
  {
    id: 'm2_q26',
    contexto: 'Factor STEM de la calculadora',
    casuistica: 'Raúl acumula 12 horas de falta en materias STEM.',
    pregunta: '¿Cuánto suma ese factor a su puntaje?',
    opciones: [
      {
        texto: 'Suma 25 puntos, porque cuenta horas y llega a su máximo con 10.',
        correcta: true,
        justificacion: 'Cada hora suma 2.5 puntos hasta la décima. De ahí en adelante el factor ya cuenta completo.',
      },
      {
        texto: 'Suma 30 puntos, porque cuenta horas y cada una vale 2.5.',
        justificacion: 'Cada hora sí vale 2.5, pero solo hasta la décima: el factor no pasa de 25 puntos.',
      },
      {
        texto: 'Suma 3 puntos, porque cuenta un porcentaje y 12% de 25 son 3.',
        justificacion:
          'El factor cuenta horas de falta, no un porcentaje. El que se mide en porcentaje es la inasistencia general.',
      },
    ],
  },
  {
    id: 'm2_q27',
    contexto: 'Ventana de 48 horas',
    casuistica:
      'Un expediente pasa a naranja el lunes a las nueve. La ventana de intervención se cierra el miércoles a la misma hora.',
    pregunta: '¿Qué debe haber ocurrido para entonces?',
    opciones: [
      {
        texto: 'Que alguien hablara con el estudiante y empezara una primera medida.',
        correcta: true,
        justificacion:
          'En 48 horas no se resuelve un caso, pero sí puede empezar. Lo que cuenta es una conversación y algo concreto, con responsable.',
      },
      {
        texto: 'Que el comité terminara un diagnóstico completo con todos sus docentes.',
        justificacion: 'Un diagnóstico así tarda semanas, y mientras tanto nadie habría hablado con el estudiante.',
      },
      {
        texto: 'Que su asistencia mejorara y su expediente saliera del semáforo naranja.',
        justificacion:
          'El puntaje tarda en bajar aunque la ayuda funcione. La ventana mide lo que hace la escuela, no lo que logra el estudiante.',
      },
    ],
  },
  {
    id: 'm2_q28',
    contexto: 'Los dos casos más urgentes',
    casuistica:
      'Cuatro expedientes: A tiene 91 puntos y 1 día sin asistir; B, 84 puntos y 6 días; C, 78 puntos y 8 días; D, 88 puntos y 7 días.',
    pregunta: '¿Cuáles eliges para tu reporte de auditoría?',
    opciones: [
      {
        texto: 'B y D, que están en rojo y llevan más días seguidos sin venir.',
        correcta: true,
        justificacion:
          'Primero se mira el semáforo, y entre los rojos, la racha. A lleva un solo día fuera y una llamada puede bastar; a B y a D hay que ir a buscarlos.',
      },
      {
        texto: 'A y D, que están en rojo y tienen los puntajes más altos.',
        justificacion: 'Tres puntos de diferencia entre dos rojos dicen poco. Seis días sin venir dicen mucho más.',
      },
      {
        texto: 'C y D, que son los que llevan más días seguidos sin venir.',
        justificacion:
          'C está en naranja y ya le corresponde una llamada a su familia. El semáforo se mira antes que la racha.',
      },
    ],
  },
  {
    id: 'm2_q29',
    contexto: 'Reporte técnico de auditoría',
    casuistica: 'Una docente va a llenar la Parte A de este módulo.',
    pregunta: '¿Qué contiene el reporte?',
    opciones: [
      {
        texto: 'Dos casos críticos, la justificación con sus datos y el protocolo a seguir.',
        correcta: true,
        justificacion:
          'El reporte lleva de los datos a una decisión: a quién, por qué y qué se hará en las próximas 48 horas.',
      },
      {
        texto: 'Los cinco casos en rojo, el puntaje de cada uno y la firma de su tutor.',
        justificacion: 'El laboratorio permite marcar cinco, pero el reporte pide escoger dos y explicar por qué.',
      },
      {
        texto: 'Un caso crítico, la opinión de sus docentes y el acuerdo con su familia.',
        justificacion:
          'La opinión y el acuerdo vienen después, cuando se atiende el caso. El reporte es el paso anterior.',
      },
    ],
  },
  {
    id: 'm2_q30',
    contexto: 'Acreditación del módulo',
    casuistica: 'Un docente que ya tiene acreditado el módulo 1 aprueba el examen del módulo 2.',
    pregunta: '¿Qué obtiene?',
    opciones: [
      {
        texto: 'Acredita 12 horas más y llega a 20 de las 50 horas del curso.',
        correcta: true,
        justificacion: 'El módulo 1 vale 8 horas y este vale 12. Las 30 restantes se reparten en los módulos 3, 4 y 5.',
      },
      {
        texto: 'Acredita 20 horas más y llega a 28 de las 50 horas del curso.',
        justificacion: 'Veinte es el total de los dos módulos, no lo que vale el segundo.',
      },
      {
        texto: 'Acredita 10 horas más y llega a 18 de las 50 horas del curso.',
        justificacion: 'Diez horas vale cada uno de los módulos 3, 4 y 5. Este vale 12.',
      },
    ],
  },
];
