import type { ReactivoDeBanco } from '../comun/banco';

/** Questions on the module's written units. Each begins with its number. */
export const BANCO_REACTIVOS_MODULO3: ReactivoDeBanco[] = [
  {
    id: 'm3_q1',
    pregunta: '1. De cada 100 estudiantes, ¿a cuántos debería bastarles el nivel universal de apoyo?',
    opciones: [
      {
        texto: 'A unos 80: con buenas clases, reglas claras y tutoría grupal van bien.',
        correcta: true,
        justificacion:
          'Es la base de la pirámide. Si les basta a muchos menos, lo que hay que revisar es lo que reciben todos, no a cada estudiante.',
      },
      {
        texto: 'A unos 50: la otra mitad va a necesitar siempre una ayuda adicional.',
        justificacion:
          'Ningún plantel puede dar ayuda adicional a la mitad de sus estudiantes. Si la mitad la necesita, está fallando el nivel universal.',
      },
      {
        texto: 'A los 100: si el nivel universal es bueno, nadie va a necesitar más.',
        justificacion:
          'Aun con buenas clases hay quien enfrenta un duelo, un trabajo o una materia que se le cierra. Para eso existen los otros dos niveles.',
      },
    ],
  },
  {
    id: 'm3_q2',
    pregunta: '2. Un plantel tiene 400 estudiantes. ¿Cuántos cabe esperar que necesiten apoyo focalizado?',
    opciones: [
      {
        texto: 'Unos 60, con una ayuda breve para una dificultad concreta.',
        correcta: true,
        justificacion:
          'Son 15 de cada 100. El número sirve para prepararse: cuántos compañeros tutores y cuántas horas de seguimiento harán falta.',
      },
      {
        texto: 'Unos 20, con un plan propio que coordina el comité.',
        justificacion: 'Veinte son 5 de cada 100, que es lo esperable en el nivel intensivo.',
      },
      {
        texto: 'Unos 320, con una tutoría grupal fija cada semana.',
        justificacion: 'Son 80 de cada 100: a ellos les basta el nivel universal, que reciben todos.',
      },
    ],
  },
  {
    id: 'm3_q3',
    pregunta: '3. ¿Qué parte de un plantel cabe esperar que necesite apoyo intensivo?',
    opciones: [
      {
        texto: 'Unos 5 de cada 100, porque cada plan ocupa a varias personas.',
        correcta: true,
        justificacion:
          'El apoyo intensivo funciona cuando es para pocos: un responsable, una revisión semanal y un comité que sí tiene tiempo para cada caso.',
      },
      {
        texto: 'Unos 25 de cada 100, porque en cada grupo hay casos de riesgo.',
        justificacion:
          'Riesgo hay en todos los grupos, pero la mayor parte se atiende bien con una ayuda breve y focalizada.',
      },
      {
        texto: 'Unos 15 de cada 100, porque incluye también los casos moderados.',
        justificacion: 'Quince de cada 100 es lo esperable en el nivel focalizado, que es el de los casos moderados.',
      },
    ],
  },
  {
    id: 'm3_q4',
    pregunta: '4. Un comité que puede acompañar bien a 10 estudiantes recibe a 40. ¿Cuál es la consecuencia más grave?',
    opciones: [
      {
        texto: 'Que a quien está por irse le toca muy poco tiempo y no nota la ayuda.',
        correcta: true,
        justificacion:
          'La atención se reparte entre todos, y deja de alcanzarle justo a quien no puede esperar. Por eso no conviene mandar todo al nivel intensivo.',
      },
      {
        texto: 'Que los informes se retrasan y la dirección no conoce el avance a tiempo.',
        justificacion:
          'Un informe tarde se entrega la semana siguiente. Un estudiante que se fue ya no está ahí para recibir la ayuda.',
      },
      {
        texto: 'Que el comité se reúne más veces y sus integrantes descuidan otras tareas.',
        justificacion:
          'También ocurre, pero reunirse más no multiplica las horas: el problema es lo poco que le toca a cada estudiante.',
      },
    ],
  },
  {
    id: 'm3_q5',
    pregunta:
      '5. Nadia tiene 95% de asistencia, 8.8 de promedio y buenas amigas en su grupo. ¿Qué apoyo le corresponde?',
    opciones: [
      {
        texto: 'El universal: la tutoría de su grupo, como a todos sus compañeros.',
        correcta: true,
        justificacion:
          'Va bien en lo académico y en lo social. Lo que reciben todos es lo que la mantiene así, y ahí se notaría si algo cambia.',
      },
      {
        texto: 'El focalizado: un compañero tutor, para que pase de 9 de promedio.',
        justificacion:
          'El nivel focalizado es para una dificultad concreta, y Nadia no tiene ninguna. Ese compañero le hace falta a otra persona.',
      },
      {
        texto: 'Ninguno: la tutoría grupal se reserva para quienes tienen problemas.',
        justificacion:
          'El nivel universal es de todos. Si solo se convoca a quienes van mal, la tutoría se vuelve un castigo.',
      },
    ],
  },
  {
    id: 'm3_q6',
    pregunta:
      '6. Rodrigo va bien en todo menos en Física: reprobó el parcial y ya evita esa clase. ¿Qué apoyo le corresponde?',
    opciones: [
      {
        texto: 'El focalizado: un compañero tutor y alguien que medie con su docente.',
        correcta: true,
        justificacion:
          'Es una dificultad concreta y reciente. Con los temas al corriente y la puerta abierta, puede volver a la clase sin pena.',
      },
      {
        texto: 'El intensivo: una reunión del comité y un citatorio para su familia.',
        justificacion: 'Es demasiado para una sola materia, y ocupa el lugar de alguien cuyo caso no puede esperar.',
      },
      {
        texto: 'El universal: la tutoría grupal, mientras llega el siguiente parcial.',
        justificacion:
          'Ya evita la clase. Si nadie hace nada hasta el siguiente parcial, va a llegar a él con más temas perdidos.',
      },
    ],
  },
  {
    id: 'm3_q7',
    pregunta:
      '7. Gael lleva ocho días sin venir y su familia no contesta. Su puntaje en TESMOR es de 94. ¿Qué corresponde hacer?',
    opciones: [
      {
        texto: 'Convocar al comité de permanencia y enviar a trabajo social a su casa.',
        correcta: true,
        justificacion:
          'Está en rojo, nadie sabe qué pasó y el teléfono ya no sirvió. Hay que ir a buscarlo, y el comité coordina quién y cuándo.',
      },
      {
        texto: 'Asignarle un compañero tutor que le explique los temas cuando regrese.',
        justificacion:
          'Le hará falta si vuelve, y de eso se trata primero. Un compañero no puede averiguar por qué nadie contesta en su casa.',
      },
      {
        texto: 'Seguir llamando a su familia dos veces por semana hasta que conteste.',
        justificacion:
          'Ocho días sin respuesta ya son una respuesta. Seguir llamando es dejar que el caso se cierre solo.',
      },
    ],
  },
  {
    id: 'm3_q8',
    pregunta: '8. ¿Cada cuánto conviene revisar un apoyo focalizado?',
    opciones: [
      {
        texto: 'Cada 15 días, cuando ya hay algo que medir y aún se puede corregir.',
        correcta: true,
        justificacion:
          'Dos semanas bastan para ver si fue a clase o entregó, y si no está funcionando queda tiempo para cambiarlo.',
      },
      {
        texto: 'Cada parcial, cuando la calificación ya muestra si el apoyo sirvió.',
        justificacion: 'Para entonces habrán pasado seis semanas o más. Si el apoyo no servía, nadie lo supo a tiempo.',
      },
      {
        texto: 'Cada día, para que el estudiante sienta que alguien está pendiente.',
        justificacion:
          'De un día a otro no hay cambio que medir, y tanta vigilancia cansa a los dos. El plan intensivo se revisa cada semana.',
      },
    ],
  },
  {
    id: 'm3_q9',
    pregunta: '9. ¿Qué nota sirve más en la bitácora de intervenciones de TESMOR después de una revisión?',
    opciones: [
      {
        texto: '«Fue a 5 de 6 clases de Física. La siguiente revisión es el día 14».',
        correcta: true,
        justificacion:
          'Tiene un dato de la meta y una fecha. Cualquiera que la lea sabe cómo va y cuándo hay que volver a mirar.',
      },
      {
        texto: '«Le está echando muchas ganas. Ojalá que siga así el próximo mes».',
        justificacion:
          'Es una impresión amable que no se puede comparar con la siguiente. Falta qué hizo y cuándo se revisa.',
      },
      {
        texto: '«Es un muchacho difícil. Su familia tampoco ha querido cooperar».',
        justificacion:
          'Describe a la persona en vez de lo que ocurrió. Quien reciba el caso empezará con un prejuicio y sin un dato.',
      },
    ],
  },
  {
    id: 'm3_q10',
    pregunta: '10. ¿Cuándo deja un estudiante el apoyo focalizado?',
    opciones: [
      {
        texto: 'Cuando cumple su meta en dos revisiones seguidas.',
        correcta: true,
        justificacion:
          'Dos quincenas muestran que el cambio se sostiene. El criterio se acuerda al empezar, y así todos saben hacia dónde van.',
      },
      {
        texto: 'Cuando tiene una quincena buena y pide terminarlo.',
        justificacion:
          'Una quincena buena es una gran noticia y puede ser suerte. Se espera a la siguiente revisión para confirmarlo.',
      },
      {
        texto: 'Cuando termina el semestre y se cierran las actas.',
        justificacion:
          'El apoyo dura lo que hace falta, no lo que dura el semestre. Alargarlo ocupa el lugar de otra persona.',
      },
    ],
  },
  {
    id: 'm3_q11',
    pregunta: '11. ¿Para qué se revisan en fechas fijas los puntajes de todo el plantel en TESMOR?',
    opciones: [
      {
        texto: 'Para encontrar también a quien necesita ayuda y no la pide ni llama la atención.',
        correcta: true,
        justificacion:
          'Es el tamizaje universal. Sin él, la ayuda les llega a quienes hacen ruido y a quienes se atreven a pedirla.',
      },
      {
        texto: 'Para comparar a los grupos entre sí y reconocer al que tenga menos casos en rojo.',
        justificacion:
          'Un premio así invita a esconder los casos. Los puntajes sirven para ayudar a personas, no para calificar grupos.',
      },
      {
        texto: 'Para informar a cada familia del puntaje y del color que su hija o hijo tiene ese mes.',
        justificacion:
          'A la familia se le dice qué pasó y en qué se le puede ayudar. El puntaje orienta a quien atiende el caso.',
      },
    ],
  },
  {
    id: 'm3_q12',
    pregunta: '12. ¿A quién conviene elegir como compañero tutor de Matemáticas?',
    opciones: [
      {
        texto: 'A quien explica con paciencia, aunque a él también le haya costado la materia.',
        correcta: true,
        justificacion:
          'Quien pasó por la misma dificultad sabe dónde se atora uno, y demuestra que se puede salir de ahí.',
      },
      {
        texto: 'A quien tiene el promedio más alto del grupo, aunque prefiera trabajar a solas.',
        justificacion: 'Saber mucho no es saber explicar. Sin paciencia, la sesión le confirma al otro que no puede.',
      },
      {
        texto: 'A quien es su mejor amigo, aunque los dos tengan dudas sobre los mismos temas.',
        justificacion: 'La confianza ayuda, pero alguno de los dos tiene que dominar el tema de la sesión.',
      },
    ],
  },
  {
    id: 'm3_q13',
    pregunta:
      '13. Un plan individual de apoyo tiene diez acciones y ningún responsable. ¿Qué hay que corregir primero?',
    opciones: [
      {
        texto: 'Nombrar a una persona responsable, en la que el estudiante confíe.',
        correcta: true,
        justificacion:
          'Lo que es de todos no lo hace nadie. Con un responsable, el plan se revisa cada semana y el estudiante sabe a quién buscar.',
      },
      {
        texto: 'Ponerle una fecha a cada acción, y pedir que la familia lo firme.',
        justificacion:
          'Diez fechas y una firma no hacen que alguien empiece. Además, diez acciones son demasiadas para un mes.',
      },
      {
        texto: 'Repartir las acciones entre sus docentes, para que todos cooperen.',
        justificacion:
          'Así habría diez personas con una parte y ninguna que mire el conjunto. Alguien tiene que coordinar.',
      },
    ],
  },
  {
    id: 'm3_q14',
    pregunta: '14. En una plática, Sara le dice a su tutora que ya no quiere vivir. ¿Qué hace la tutora?',
    opciones: [
      {
        texto: 'Se queda con ella, la escucha y avisa enseguida a la dirección y a su familia.',
        correcta: true,
        justificacion:
          'No dejarla a solas es lo primero. Después se le canaliza ese mismo día; la Línea de la Vida orienta a toda hora en el 800 911 2000.',
      },
      {
        texto: 'Le promete guardar el secreto y le pide que vuelvan a platicar al día siguiente.',
        justificacion:
          'Ese secreto no se puede guardar, y un día es demasiado. Lo que sí puede prometerle es que no la va a dejar sola.',
      },
      {
        texto: 'Le da el teléfono de un servicio de salud y la deja descansar un rato a solas.',
        justificacion:
          'El teléfono sirve, pero no sustituye la compañía. Quien habla de no querer vivir no debe quedarse a solas.',
      },
    ],
  },
  {
    id: 'm3_q15',
    pregunta:
      '15. Tomás viene a diario, copia lo del pizarrón y nunca pregunta. ¿Por qué no lo señala el puntaje de TESMOR?',
    opciones: [
      {
        texto: 'Porque su desconexión es pasiva: no genera faltas, reportes ni materias reprobadas.',
        correcta: true,
        justificacion:
          'El puntaje suma lo que queda registrado, y Tomás no deja huella. Solo puede verlo quien le da clase, y por eso conviene anotarlo.',
      },
      {
        texto: 'Porque su trayectoria es regular: viene, aprueba y no causa problemas en la clase.',
        justificacion:
          'Cumplir con lo mínimo y no preguntar nunca también es alejarse. Que no cause problemas hace que nadie se fije en él.',
      },
      {
        texto: 'Porque sus datos están incompletos: alguien olvidó capturar sus participaciones.',
        justificacion:
          'No falta ningún dato. La participación no forma parte del puntaje, y por eso hace falta la mirada de sus docentes.',
      },
    ],
  },
  {
    id: 'm3_q16',
    pregunta:
      '16. Los docentes de un grupo se reúnen a revisar los datos de TESMOR. ¿Con qué debería terminar la junta?',
    opciones: [
      {
        texto: 'Con una acción para cada caso, el nombre de quien la hará y una fecha.',
        correcta: true,
        justificacion:
          'Es la tercera pregunta de la junta: quién lo hará y para cuándo. Sin eso, todos salen enterados y nada cambia.',
      },
      {
        texto: 'Con un diagnóstico del grupo que explique todas las causas de su rezago.',
        justificacion:
          'Explicarlo todo lleva meses. En media hora alcanza para decidir qué se va a intentar con cinco estudiantes.',
      },
      {
        texto: 'Con una lista de los estudiantes difíciles, para que todos los vigilen.',
        justificacion: 'Vigilar no es ayudar, y una lista así se vuelve una etiqueta que los sigue de salón en salón.',
      },
    ],
  },
  {
    id: 'm3_q17',
    pregunta: '17. ¿Qué mejora más el clima escolar de un plantel?',
    opciones: [
      {
        texto: 'Que las reglas sean iguales para todos y un adulto actúe ante las burlas.',
        correcta: true,
        justificacion:
          'El clima se forma con lo que se repite a diario. Un trato justo y un adulto que interviene se notan todos los días.',
      },
      {
        texto: 'Que haya una semana del respeto, con carteles, concursos y conferencias.',
        justificacion:
          'La semana se disfruta y se termina. Lo que se siente en la escuela depende de las otras treinta y tantas.',
      },
      {
        texto: 'Que se vigile mejor el patio y que cada falta tenga una sanción más alta.',
        justificacion:
          'Con más vigilancia puede haber menos pleitos a la vista, pero nadie se siente mejor recibido por eso.',
      },
    ],
  },
  {
    id: 'm3_q18',
    pregunta:
      '18. Una estudiante con apoyo intensivo sostuvo sus metas cuatro semanas. ¿Cómo conviene cerrar su caso en TESMOR?',
    opciones: [
      {
        texto: 'Con el resultado anotado, y un apoyo focalizado que se revisa a los 15 días.',
        correcta: true,
        justificacion:
          'No se pasa de todo a nada. Baja un nivel, sabe a quién acudir, y le abre un lugar en el comité a otra persona.',
      },
      {
        texto: 'Con el resultado anotado, y sin más apoyos, para que no dependa de la escuela.',
        justificacion:
          'Quitar todo el mismo día pone a prueba lo que apenas se sostiene. Una revisión a los 15 días cuesta muy poco.',
      },
      {
        texto: 'Con el mismo plan abierto hasta fin de año, para prevenir que tenga recaídas.',
        justificacion:
          'Ya cumplió. Seguir igual le dice que nadie lo notó, y ocupa un lugar que otro estudiante necesita.',
      },
    ],
  },
  {
    id: 'm3_q19',
    pregunta: '19. En un grupo de 40, 24 estudiantes reprobaron Química. ¿Por dónde conviene empezar?',
    opciones: [
      {
        texto: 'Por revisar lo que recibe todo el grupo: cómo se explica, se practica y se evalúa.',
        correcta: true,
        justificacion:
          'Cuando más de la mitad tropieza en el mismo lugar, la causa está en el nivel universal. Corregirlo ayuda a los 24 a la vez.',
      },
      {
        texto: 'Por buscar un compañero tutor para cada uno de los 24 estudiantes que reprobaron.',
        justificacion:
          'Quedan 16 que aprobaron, y ninguno puede atender a dos. El apoyo focalizado es para pocos, con una dificultad propia.',
      },
      {
        texto: 'Por enviar a los 24 al comité de permanencia, porque son más de la mitad del grupo.',
        justificacion: 'El comité se quedaría sin tiempo para los casos graves, y el siguiente grupo reprobaría igual.',
      },
    ],
  },
  {
    id: 'm3_q20',
    pregunta:
      '20. Mariana tiene 18 puntos en TESMOR y semáforo verde. Hoy contó que en su casa la golpean. ¿Qué nivel le corresponde?',
    opciones: [
      {
        texto: 'El intensivo, desde hoy: si peligra su seguridad, el puntaje no decide.',
        correcta: true,
        justificacion:
          'Es la primera de las tres preguntas, y se contesta antes de mirar el semáforo. El puntaje no sabe lo que pasa en su casa.',
      },
      {
        texto: 'El universal, por ahora: el verde indica que su trayectoria es regular.',
        justificacion:
          'Su trayectoria escolar es regular y su situación no lo es. Esperar a que bajen sus calificaciones sería abandonarla.',
      },
      {
        texto: 'El focalizado, por 15 días: se sube un nivel para no exagerar el caso.',
        justificacion:
          'El apoyo más ligero es la regla cuando no hay peligro. Aquí lo hay, y quince días son demasiados.',
      },
    ],
  },
  {
    id: 'm3_q21',
    pregunta: '21. Una orientadora sabe que un estudiante sufre violencia en su casa. ¿Qué debe hacer el plantel?',
    opciones: [
      {
        texto: 'Avisar ese mismo día a la Procuraduría de Protección de Niñas, Niños y Adolescentes.',
        correcta: true,
        justificacion:
          'Es la autoridad que puede protegerlo. A la escuela le toca avisar y acompañarlo, no comprobar lo que ocurrió.',
      },
      {
        texto: 'Citar a su familia, para escuchar a todas las partes antes de dar aviso a la autoridad.',
        justificacion:
          'Entre quienes reciben el citatorio puede estar el agresor, y el estudiante regresa esa tarde a la misma casa.',
      },
      {
        texto: 'Reunir pruebas durante una semana, para que el aviso a la autoridad esté bien fundado.',
        justificacion:
          'Investigar le toca a la autoridad. Cada día de espera es un día más de peligro para el estudiante.',
      },
    ],
  },
  {
    id: 'm3_q22',
    pregunta:
      '22. Fabián trabaja hasta la medianoche y llega tarde a diario. Su semáforo en TESMOR es naranja. ¿Qué apoyo responde a su caso?',
    opciones: [
      {
        texto: 'Un contrato de permanencia, con tolerancia para llegar y metas a 15 días.',
        correcta: true,
        justificacion:
          'Lo que falla es un horario. El contrato lo reconoce, reparte compromisos entre los tres y se revisa pronto.',
      },
      {
        texto: 'Una carta de advertencia, con el número de retardos que aún se le permiten.',
        justificacion: 'Fabián ya sabe que llega tarde. La carta no cambia la hora a la que se duerme.',
      },
      {
        texto: 'Una baja temporal, con la promesa de guardarle su lugar hasta que regrese.',
        justificacion: 'Todavía viene todos los días. Sacarlo rompe la rutina y los lazos que lo mantienen ahí.',
      },
    ],
  },
  {
    id: 'm3_q23',
    pregunta: '23. ¿Qué distingue a un contrato de permanencia y corresponsabilidad de una carta de advertencia?',
    opciones: [
      {
        texto: 'Que el plantel y la familia también se comprometen a hacer algo.',
        correcta: true,
        justificacion:
          'Corresponsabilidad quiere decir eso: cada parte responde por lo suyo. Si solo obliga al estudiante, es una advertencia.',
      },
      {
        texto: 'Que lleva más firmas y se guarda en el expediente del estudiante.',
        justificacion:
          'Una advertencia también puede llevar tres firmas. Lo que cuenta es a qué se compromete cada quien.',
      },
      {
        texto: 'Que describe con detalle las sanciones para cada incumplimiento.',
        justificacion:
          'Eso es justo lo que hace una advertencia. El contrato dice qué se hará para que el estudiante pueda cumplir.',
      },
    ],
  },
  {
    id: 'm3_q24',
    pregunta:
      '24. Beto no ha mejorado en un mes. En TESMOR se ve que solo tuvo 2 de 8 sesiones con su compañero tutor. ¿Qué sigue?',
    opciones: [
      {
        texto: 'Lograr que las sesiones ocurran, porque el apoyo todavía no ha empezado.',
        correcta: true,
        justificacion:
          'Antes de cambiar un apoyo hay que saber si se dio. Con dos sesiones nadie puede decir si funciona.',
      },
      {
        texto: 'Pasar su caso al nivel intensivo, porque el focalizado no le funcionó.',
        justificacion:
          'No se sabe si le funcionaría. Subir de nivel costaría mucho más y dejaría sin resolver por qué no se reunieron.',
      },
      {
        texto: 'Cerrar el apoyo, porque a Beto no le interesa y otro lo aprovecharía.',
        justificacion:
          'El registro dice que las sesiones no ocurrieron, no de quién fue la causa. Primero hay que preguntarlo.',
      },
    ],
  },
  {
    id: 'm3_q25',
    pregunta: '25. Un estudiante empieza a recibir apoyo intensivo. ¿Qué pasa con la tutoría de su grupo?',
    opciones: [
      {
        texto: 'La conserva, porque los niveles se suman y uno no sustituye a otro.',
        correcta: true,
        justificacion:
          'La tutoría lo mantiene cerca de sus compañeros, y a esos lazos va a volver cuando el plan termine.',
      },
      {
        texto: 'La deja, porque su plan individual ya cubre todo lo que necesita.',
        justificacion:
          'El plan atiende lo que le pasa a él solo. Sacarlo de la tutoría lo aleja del grupo cuando más falta le hace.',
      },
      {
        texto: 'La cambia por asesorías, porque lo urgente es que recupere materias.',
        justificacion:
          'Las asesorías pueden formar parte del plan, pero no a cambio de la hora que comparte con su grupo.',
      },
    ],
  },
  {
    id: 'm3_q26',
    pregunta: '26. En la sala de maestros alguien dice: «Diego es de nivel 3». ¿Qué conviene aclarar?',
    opciones: [
      {
        texto: 'Que el nivel describe el apoyo que recibe ahora, y no a Diego.',
        correcta: true,
        justificacion:
          'Los niveles cambian en unas semanas; las etiquetas se quedan. Decirlo bien ayuda a que lo traten como a cualquiera.',
      },
      {
        texto: 'Que el nivel lo calcula el puntaje, y no la opinión de alguien.',
        justificacion:
          'El puntaje propone, pero son personas quienes deciden el nivel. Y el problema de la frase es otro.',
      },
      {
        texto: 'Que el nivel solo puede mencionarse con las iniciales de Diego.',
        justificacion:
          'Con iniciales o sin ellas, la frase lo reduce a un número. Además, en un plantel las iniciales bastan para saber quién es.',
      },
    ],
  },
  {
    id: 'm3_q27',
    pregunta: '27. Un compañero tutor se entera de que Karen, a quien ayuda, consume drogas. ¿Qué debe hacer?',
    opciones: [
      {
        texto: 'Decírselo a su docente, porque lo grave no se guarda ni lo resuelve él.',
        correcta: true,
        justificacion:
          'Es la regla que se le da al empezar. Lo protege a él de una carga que no le toca, y a Karen le consigue ayuda de verdad.',
      },
      {
        texto: 'Aconsejarla en cada sesión, porque ella confía más en alguien de su edad.',
        justificacion:
          'La confianza es real, y por eso se lo contó. Pero un consumo necesita atención de salud, no consejos entre compañeros.',
      },
      {
        texto: 'Dejar de ayudarla, porque ese problema no tiene que ver con la materia.',
        justificacion:
          'Perdería también ese apoyo. Puede seguir explicándole los temas mientras un adulto se ocupa de lo demás.',
      },
    ],
  },
  {
    id: 'm3_q28',
    pregunta: '28. Un caso rebasa lo que la escuela puede atender. ¿Qué significa canalizarlo bien?',
    opciones: [
      {
        texto: 'Llevarlo en privado a quien puede atenderlo, y seguir cerca del estudiante.',
        correcta: true,
        justificacion:
          'Alguien del plantel acompaña el primer contacto y pregunta después cómo va. Canalizar no es deshacerse del caso.',
      },
      {
        texto: 'Dar a la familia una lista de servicios, y cerrar el caso dentro del plantel.',
        justificacion:
          'Muchas familias no llegan a hacer la primera llamada. Sin nadie que acompañe, la lista se queda en un cajón.',
      },
      {
        texto: 'Pedir al orientador que dé la terapia, y evitar que el caso salga del plantel.',
        justificacion: 'Un orientador escucha y acompaña, pero el tratamiento le toca a un servicio de salud.',
      },
    ],
  },
  {
    id: 'm3_q29',
    pregunta:
      '29. Una orientadora recibe el caso de Lucio, que lleva dos meses con apoyo. ¿Para qué le sirven las intervenciones registradas en TESMOR?',
    opciones: [
      {
        texto: 'Para saber qué se intentó y qué resultó, y no empezar de cero.',
        correcta: true,
        justificacion: 'Lucio no tiene que contar todo otra vez, y ella no repite lo que ya se vio que no funciona.',
      },
      {
        texto: 'Para saber quién se equivocó, y pedirle cuentas en la junta.',
        justificacion:
          'La bitácora sirve para decidir el siguiente paso. Si se usa para buscar culpables, nadie vuelve a escribir en ella.',
      },
      {
        texto: 'Para saber cuánto puede faltar, y advertírselo a su familia.',
        justificacion:
          'El límite de faltas está en el reglamento. Lo que la bitácora aporta es la historia de la ayuda.',
      },
    ],
  },
  {
    id: 'm3_q30',
    pregunta:
      '30. Aurora pasó a amarillo en TESMOR por cinco faltas seguidas. Fue una operación, trajo justificante y ya está al corriente. ¿Qué conviene hacer?',
    opciones: [
      {
        texto: 'Dejarla en el nivel universal, porque la causa se conoce y ya terminó.',
        correcta: true,
        justificacion:
          'El puntaje propone y las personas deciden. Quien conoce el caso sabe que la racha se cerró y no dejó nada pendiente.',
      },
      {
        texto: 'Pasarla al nivel focalizado, porque es el que le toca a su semáforo.',
        justificacion:
          'El amarillo apunta al nivel 2, pero falta la tercera pregunta: qué sabe quien la conoce. Aquí no hay dificultad que atender.',
      },
      {
        texto: 'Llevar su caso al comité, porque fueron varios días seguidos de falta.',
        justificacion: 'Una racha es urgente mientras nadie sabe la causa. La de Aurora se conoce, y ella ya volvió.',
      },
    ],
  },
];
