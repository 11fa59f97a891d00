import type { ReactivoDeBanco } from '../comun/banco';

/** Questions on the module's written units. Each begins with its number. */
export const BANCO_REACTIVOS_MODULO5: ReactivoDeBanco[] = [
  {
    id: 'm5_q1',
    pregunta:
      '1. Un plantel inició el ciclo con 1,200 estudiantes. De ellos, 1,122 siguen inscritos al terminar. ¿Cuál es su tasa neta de retención?',
    opciones: [
      {
        texto: '93.5%',
        correcta: true,
        justificacion: '1,122 entre 1,200, por 100, da 93.5%. Se compara a quienes siguen con quienes empezaron.',
      },
      {
        texto: '93.0%',
        justificacion:
          'Es lo que resulta de comparar a quienes se fueron con quienes siguen, y no con quienes empezaron.',
      },
      {
        texto: '7.0%',
        justificacion:
          'Son los 78 que se fueron entre los 1,122 que siguen. No es la tasa de retención ni la de abandono.',
      },
      {
        texto: '6.5%',
        justificacion: 'Es la tasa de abandono: 78 de 1,200. La retención es lo que falta para llegar a 100%.',
      },
    ],
  },
  {
    id: 'm5_q2',
    pregunta:
      '2. En agosto entraron 500 estudiantes, y 450 de ellos siguen en julio. En enero llegaron otros 30 por traslado. ¿Cómo se calcula la tasa neta de retención?',
    opciones: [
      {
        texto: 'Con 450 de 500: es 90%, sin contar a quienes llegaron después.',
        correcta: true,
        justificacion: '450 entre 500, por 100, da 90%. La tasa neta sigue siempre al mismo grupo: el que empezó.',
      },
      {
        texto: 'Con 480 de 500: es 96%, porque en julio hay 480 inscritos.',
        justificacion: 'Los 30 que llegaron en enero taparían a 30 de los 50 que se fueron.',
      },
      {
        texto: 'Con 480 de 530: es 90.6%, porque todos pasaron por el plantel.',
        justificacion:
          'Mezcla a quienes empezaron con quienes llegaron a medio ciclo, y ya no dice qué pasó con el primer grupo.',
      },
      {
        texto: 'Con 450 de 530: es 84.9%, porque se cuenta a todo el que entró.',
        justificacion:
          'Suma a los 30 de enero entre quienes debían quedarse, y luego no los cuenta entre quienes se quedaron.',
      },
    ],
  },
  {
    id: 'm5_q3',
    pregunta:
      '3. En octubre hubo 80 alertas en un plantel, y el comité atendió 68. ¿Cuál es la tasa de cobertura de alertas, y cuántas siguen sin atender?',
    opciones: [
      {
        texto: '85%, y faltan 12',
        correcta: true,
        justificacion: '68 entre 80, por 100, da 85%. La meta es 100%, así que hay 12 alertas por atender.',
      },
      {
        texto: '85%, y faltan 15',
        justificacion:
          'El porcentaje es correcto, pero 15 es lo que falta para llegar a 100%, no el número de alertas.',
      },
      {
        texto: '68%, y faltan 12',
        justificacion: '68 son las alertas atendidas. Para tener la tasa hay que dividirlas entre las 80 que hubo.',
      },
      {
        texto: '15%, y faltan 68',
        justificacion: 'Es al revés: 15% es la parte que falta, y 68 son las que ya se atendieron.',
      },
    ],
  },
  {
    id: 'm5_q4',
    pregunta:
      '4. Un comité atiende 9 de cada 10 alertas, y propone dejar la meta de cobertura en 90%, porque «siempre se escapa alguna». ¿Qué conviene contestarle?',
    opciones: [
      {
        texto: 'Que la meta es 100%: cada alerta sin atender es alguien a quien nadie buscó.',
        correcta: true,
        justificacion:
          'La cobertura no mide si el estudiante mejoró, sino si alguien lo buscó. Eso depende del plantel en todos los casos.',
      },
      {
        texto: 'Que la meta es 90%: una que siempre se cumple mantiene contento al comité.',
        justificacion: 'Una meta que ya se cumple no obliga a cambiar nada, y deja fuera siempre a una de cada diez.',
      },
      {
        texto: 'Que la meta es 95%: hay que subirla poco a poco para no desanimar a nadie.',
        justificacion:
          'Eso sirve para la retención, que depende de muchas cosas. Buscar a alguien depende solo del plantel.',
      },
      {
        texto: 'Que la meta sobra: lo que importa es atender bien las alertas más graves.',
        justificacion:
          'Sin medir la cobertura, nadie nota a quién no se buscó. Las graves van primero, pero no son las únicas.',
      },
    ],
  },
  {
    id: 'm5_q5',
    pregunta:
      '5. Un comité habló con cuatro familias a las 4, 10, 16 y 34 horas de cada alerta. ¿Qué indica su tiempo medio de contacto?',
    opciones: [
      {
        texto: 'Que tarda 16 horas y cumple la meta, aunque una familia esperó de más.',
        correcta: true,
        justificacion:
          '4 + 10 + 16 + 34 son 64 horas; entre 4 da 16, menos de 24. El promedio esconde a quien esperó 34.',
      },
      {
        texto: 'Que tarda 34 horas y no cumple la meta, porque cuenta la mayor espera.',
        justificacion:
          '34 es la espera más larga. Conviene mirarla también, pero el tiempo medio es el promedio de todas.',
      },
      {
        texto: 'Que tarda 13 horas y cumple la meta, porque ese valor queda en medio.',
        justificacion: '13 es el punto medio entre 10 y 16. El tiempo medio suma todas las esperas y las reparte.',
      },
      {
        texto: 'Que tarda 64 horas y no cumple la meta, porque se suman las esperas.',
        justificacion: '64 es la suma. Falta dividirla entre las cuatro familias.',
      },
    ],
  },
  {
    id: 'm5_q6',
    pregunta:
      '6. En un semestre, 40 estudiantes terminaron un apoyo focalizado y 30 cumplieron su meta. Otros 10 apenas lo empiezan. ¿Cuál es la tasa de éxito de la intervención?',
    opciones: [
      {
        texto: '75%',
        correcta: true,
        justificacion: '30 entre 40, por 100, da 75%. Solo cuentan quienes ya terminaron el apoyo.',
      },
      {
        texto: '60%',
        justificacion: 'Divide entre 50. Los 10 que apenas empiezan todavía no han podido cumplir su meta.',
      },
      {
        texto: '80%',
        justificacion:
          'Son los 40 que terminaron entre los 50 que hay. Terminar el apoyo no es lo mismo que cumplir la meta.',
      },
      { texto: '25%', justificacion: 'Es la parte que no cumplió su meta: 10 de 40.' },
    ],
  },
  {
    id: 'm5_q7',
    pregunta:
      '7. En un plantel de 900 estudiantes, el abandono anual bajó de 14% a 10%. ¿Cuántos estudiantes conservó el plantel gracias a ese cambio?',
    opciones: [
      {
        texto: '36 estudiantes',
        correcta: true,
        justificacion: '14 menos 10 son 4 puntos, y 4% de 900 son 36 personas que siguen en la escuela.',
      },
      { texto: '90 estudiantes', justificacion: 'Es 10% de 900: quienes todavía se van.' },
      { texto: '126 estudiantes', justificacion: 'Es 14% de 900: quienes se iban antes.' },
      { texto: '40 estudiantes', justificacion: 'Son 4 puntos de 1,000 estudiantes. Aquí hay 900.' },
    ],
  },
  {
    id: 'm5_q8',
    pregunta:
      '8. En el turno matutino de un plantel abandona 7% de los estudiantes, y en el vespertino, 16%. ¿Cuál es la brecha, y qué conviene hacer con ella?',
    opciones: [
      {
        texto: 'Es de 9 puntos: hay que averiguar qué ocurre distinto en la tarde.',
        correcta: true,
        justificacion:
          '16 menos 7 son 9 puntos porcentuales. La brecha dice dónde mirar; la causa hay que buscarla ahí.',
      },
      {
        texto: 'Es de 9 puntos: hay que cambiar de turno a quienes están en riesgo.',
        justificacion: 'La cifra es correcta, pero cambiar a la gente de turno no cambia lo que ocurre en la tarde.',
      },
      {
        texto: 'Es de 23 puntos: hay que sumar los dos turnos y atenderlos juntos.',
        justificacion: 'La brecha es una resta. Además, juntar los turnos borra la diferencia que se quería ver.',
      },
      {
        texto: 'Es de 11.5 puntos: hay que usar ese dato para todo el plantel.',
        justificacion: '11.5 es el punto medio entre las dos tasas, y esconde que una es más del doble de la otra.',
      },
    ],
  },
  {
    id: 'm5_q9',
    pregunta:
      '9. Un plantel tiene asistencia de doble capa, tutores y buenos talleres. Las alertas llegan, pero nadie sabe a quién le toca contestarlas. ¿Qué eje le falta a su plan?',
    opciones: [
      {
        texto: 'Gobernanza: quién decide y quién responde.',
        correcta: true,
        justificacion:
          'Es el eje que sostiene a los demás. Sin él, los mejores registros producen alertas que nadie contesta.',
      },
      {
        texto: 'Telemetría: cómo se registra cada entrada.',
        justificacion: 'Ya la tiene. El problema empieza después, cuando la alerta llega y no es de nadie.',
      },
      {
        texto: 'Formación: qué sabe hacer cada docente.',
        justificacion: 'Los talleres son buenos. Saber qué hacer no basta si no se sabe a quién le toca.',
      },
      {
        texto: 'Seguimiento: qué se mide y cada cuándo.',
        justificacion: 'Medir mostraría que no se contestan, pero alguien tiene que ser responsable de contestarlas.',
      },
    ],
  },
  {
    id: 'm5_q10',
    pregunta:
      '10. Un plan dice: «La asistencia se revisará a fin de mes con las listas que entreguen los docentes». ¿Qué cambio lo acerca a la telemetría de doble capa?',
    opciones: [
      {
        texto: 'Cruzar cada día la entrada al plantel con la lista de cada clase.',
        correcta: true,
        justificacion:
          'Son las dos capas, y el mismo día. Así se ve a quien entró y no está en su salón, cuando aún se le puede buscar.',
      },
      {
        texto: 'Pedir que las listas se entreguen completas y firmadas cada viernes.',
        justificacion: 'Llegan antes, pero sigue siendo una sola capa, y alguien puede llevar cinco días sin venir.',
      },
      {
        texto: 'Sustituir las listas de clase por el registro de entrada al plantel.',
        justificacion: 'También es una sola capa. No se vería a quien entra a la escuela y evita una materia.',
      },
      {
        texto: 'Publicar cada mes qué grupo tuvo el mejor porcentaje de asistencia.',
        justificacion: 'Un promedio por grupo no dice quién falta, y llega cuando ya pasó el mes.',
      },
    ],
  },
  {
    id: 'm5_q11',
    pregunta:
      '11. Un plan ofrece a los 700 estudiantes del plantel una entrevista individual con orientación cada mes. ¿Qué eje conviene corregir, y cómo?',
    opciones: [
      {
        texto: 'La intervención por niveles: reservar las entrevistas a quien las necesita.',
        correcta: true,
        justificacion:
          'A la mayoría le basta el apoyo universal. Si todos reciben lo mismo, no queda tiempo para quien está por irse.',
      },
      {
        texto: 'La gobernanza: pedir que también la dirección se encargue de entrevistar.',
        justificacion:
          'La dirección consigue las condiciones para el trabajo. Con una persona más, 700 entrevistas siguen sin caber.',
      },
      {
        texto: 'El seguimiento: contar las entrevistas que se hacen y publicar el total.',
        justificacion: 'Contarlas no las hace posibles ni útiles. Mediría el esfuerzo y no el resultado.',
      },
      {
        texto: 'La formación: dar un curso para que cada entrevista dure la mitad de tiempo.',
        justificacion: 'Serían 700 pláticas apresuradas. Quien necesita más tiempo recibiría menos.',
      },
    ],
  },
  {
    id: 'm5_q12',
    pregunta:
      '12. En agosto los docentes tomaron una plática sobre señales de riesgo. En noviembre casi nadie anota lo que ve. ¿Qué propone el eje de formación y cultura escolar?',
    opciones: [
      {
        texto: 'Practicar un rato cada mes con casos del plantel, y que pedir ayuda sea normal.',
        correcta: true,
        justificacion:
          'Lo que se practica con casos propios se usa. Una plática al año se olvida, aunque haya sido buena.',
      },
      {
        texto: 'Repetir en enero la misma plática, y pasar lista para que nadie deje de asistir.',
        justificacion: 'Se olvidaría otra vez. Faltó práctica, no asistencia.',
      },
      {
        texto: 'Encargar las observaciones a orientación, para que los docentes solo den clase.',
        justificacion: 'Quien da clase es quien primero ve el cambio. Orientación no está en el salón.',
      },
      {
        texto: 'Anotar a quienes no registran nada, y tomarlo en cuenta al repartir horarios.',
        justificacion:
          'Un castigo produce registros para cumplir. La cultura que se busca es la contraria: poder decir «no sé qué hacer».',
      },
    ],
  },
  {
    id: 'm5_q13',
    pregunta:
      '13. Un comité atiende todas las alertas, pero solo 20% de quienes terminan un apoyo cumple su meta. ¿Qué indican los dos datos cuando se leen juntos?',
    opciones: [
      {
        texto: 'Que la ayuda llega a todos, y hay que cambiar en qué consiste.',
        correcta: true,
        justificacion: 'La cobertura es alta y el éxito es bajo. No hace falta más de lo mismo, sino otro apoyo.',
      },
      {
        texto: 'Que la ayuda funciona, y hay que llevarla a más estudiantes.',
        justificacion: 'Ya llega a todos. Con 20% de éxito, lo que falta es que sirva.',
      },
      {
        texto: 'Que las alertas sobran, y hay que emitir menos cada semana.',
        justificacion: 'Con menos alertas, el apoyo serviría igual de poco, y además habría gente a quien nadie busca.',
      },
      {
        texto: 'Que las metas estorban, y conviene dejar de pedirlas un año.',
        justificacion: 'Sin metas, el problema seguiría ahí y nadie lo vería.',
      },
    ],
  },
  {
    id: 'm5_q14',
    pregunta:
      '14. En un plantel, 90% de quienes terminan un apoyo cumple su meta, pero el comité solo atiende 4 de cada 10 alertas. ¿Qué conviene hacer primero?',
    opciones: [
      {
        texto: 'Dar más horas o más personas a un apoyo que ya funciona.',
        correcta: true,
        justificacion: 'El éxito es alto y la cobertura es baja. La ayuda sirve, y falta que llegue a los demás.',
      },
      {
        texto: 'Cambiar el apoyo por otro, porque le llega a muy pocos.',
        justificacion: 'Se perdería algo que funciona. Lo que falta es alcance.',
      },
      {
        texto: 'Bajar la meta de cobertura hasta la que sí se cumple.',
        justificacion: 'La cifra mejoraría, y seis de cada diez alertas seguirían sin que nadie las atienda.',
      },
      {
        texto: 'Elegir los casos más sencillos para atender a muchos.',
        justificacion: 'Subiría la cobertura a costa de quienes más necesitan la ayuda.',
      },
    ],
  },
  {
    id: 'm5_q15',
    pregunta:
      '15. Preparas el plan de un plantel de 1,200 estudiantes. Según la pirámide, ¿a cuántos les basta el apoyo universal, y cuántos necesitan además el focalizado o el intensivo?',
    opciones: [
      {
        texto: '960, 180 y 60',
        correcta: true,
        justificacion: 'Son 80%, 15% y 5% de 1,200. No son cuotas, sino una referencia para saber si el plan alcanza.',
      },
      {
        texto: '600, 400 y 200',
        justificacion:
          'Con esas cifras la mitad del plantel necesitaría más que el apoyo universal. Habría que revisar primero ese nivel.',
      },
      {
        texto: '1,080, 60 y 60',
        justificacion:
          'Son 90%, 5% y 5%. Se quedarían sin lugar dos terceras partes de quienes necesitan un apoyo breve.',
      },
      {
        texto: '60, 180 y 960',
        justificacion: 'Es la pirámide al revés: casi todos con un plan individual, que ningún comité puede sostener.',
      },
    ],
  },
  {
    id: 'm5_q16',
    pregunta:
      '16. Un plan prevé apoyo focalizado para 180 estudiantes. Cada tutor acompaña bien a 15, y el plantel tiene 6 tutores. ¿Qué debe hacer el comité antes de empezar?',
    opciones: [
      {
        texto: 'Conseguir otros 6 tutores, o ajustar el plan a los que tiene.',
        correcta: true,
        justificacion: '180 entre 15 son 12 tutores, y hay 6. En agosto todavía se puede resolver.',
      },
      {
        texto: 'Dar 30 estudiantes a cada tutor, para que alcancen los 6.',
        justificacion: 'Es el doble de lo que cada quien puede acompañar bien. Todos recibirían la mitad.',
      },
      {
        texto: 'Empezar con los 6 tutores, y ver en noviembre si alcanzan.',
        justificacion: 'La cuenta ya dice que no alcanzan. En noviembre, varios estudiantes se habrán ido.',
      },
      {
        texto: 'Pasar a 90 estudiantes al nivel intensivo, sin más tutores.',
        justificacion: 'El nivel intensivo ocupa a más personas por estudiante, no a menos.',
      },
    ],
  },
  {
    id: 'm5_q17',
    pregunta:
      '17. La directora quiere atender en persona a los estudiantes en rojo, y ya no le queda tiempo para las reuniones del comité. ¿Qué papel le toca en el plan?',
    opciones: [
      {
        texto: 'Conseguir horas, espacios y permisos para que el comité pueda trabajar.',
        correcta: true,
        justificacion:
          'Es el liderazgo habilitador. Nadie más puede dar esas condiciones; atender los casos sí pueden otros.',
      },
      {
        texto: 'Atender los casos más graves, porque tiene más autoridad que los demás.',
        justificacion:
          'Lo que ayuda en un caso grave es la confianza. Y mientras lo atiende, nadie consigue lo que el comité necesita.',
      },
      {
        texto: 'Recibir un informe al final del ciclo, y aprobar lo que se haya gastado.',
        justificacion: 'Para entonces ya no puede quitar ninguna traba. Su papel se juega durante el ciclo.',
      },
      {
        texto: 'Firmar las actas de cada reunión, y dejar que orientación decida todo.',
        justificacion: 'Orientación coordina, pero no puede mover horarios ni dar espacios por su cuenta.',
      },
    ],
  },
  {
    id: 'm5_q18',
    pregunta:
      '18. En el comité de permanencia de un plantel, ¿a quién le toca revisar el semáforo, proponer el nivel de apoyo de cada caso y convocar a los demás?',
    opciones: [
      {
        texto: 'A orientación, que lleva la coordinación operativa y el triaje.',
        correcta: true,
        justificacion: 'Ve todos los casos juntos, y por eso puede decir cuál va primero.',
      },
      {
        texto: 'A la dirección, que lleva el liderazgo habilitador del comité.',
        justificacion: 'La dirección consigue las condiciones para atender los casos. No los ordena.',
      },
      {
        texto: 'Al representante docente, que lleva el enlace con sus colegas.',
        justificacion: 'Su papel empieza después: organiza las tutorías y acuerda las entregas.',
      },
      {
        texto: 'Al representante de las familias, que conoce mejor los hogares.',
        justificacion: 'Participa en las reglas y no en los casos, así que no ve el semáforo de nadie.',
      },
    ],
  },
  {
    id: 'm5_q19',
    pregunta:
      '19. Una estudiante vuelve después de dos semanas en el hospital, y tiene que acordar entregas con seis docentes. ¿Quién del comité tiende ese puente?',
    opciones: [
      {
        texto: 'El representante docente, que es el enlace académico.',
        correcta: true,
        justificacion:
          'Habla con sus colegas de igual a igual, y así ella no tiene que explicar seis veces lo que le pasó.',
      },
      {
        texto: 'La representante de las familias, que conoce su caso.',
        justificacion: 'No conoce los casos. Ayuda a decidir horarios, avisos y apoyos para todos.',
      },
      {
        texto: 'La directora, que puede ordenar que la aprueben a ella.',
        justificacion: 'Una orden no le enseña lo que perdió. Hace falta acordar entregas que sí pueda cumplir.',
      },
      {
        texto: 'La propia estudiante, que así aprende a organizarse.',
        justificacion: 'Viene saliendo de un hospital. Dejarla sola con seis trámites es una razón más para no volver.',
      },
    ],
  },
  {
    id: 'm5_q20',
    pregunta:
      '20. La representante de las familias pide ver los expedientes en rojo, para visitar esos hogares y ayudarlos. ¿Qué conviene contestarle?',
    opciones: [
      {
        texto: 'Que su lugar está en decidir horarios, avisos y apoyos, y no en los casos.',
        correcta: true,
        justificacion:
          'Es la corresponsabilidad: las familias participan en las reglas. Un expediente lo conoce quien va a atenderlo.',
      },
      {
        texto: 'Que puede verlos si firma una carta en la que promete no comentar nada.',
        justificacion: 'La carta no cambia que son datos de menores, y que ella no va a atender los casos.',
      },
      {
        texto: 'Que puede ver solo las iniciales y el grupo, para no revelar los nombres.',
        justificacion: 'En un plantel, las iniciales y el grupo bastan para saber quién es.',
      },
      {
        texto: 'Que las familias reciben los acuerdos, y no participan en las decisiones.',
        justificacion: 'Sí participan. Sin ellas, el plan propone horarios y avisos que no le sirven a ninguna casa.',
      },
    ],
  },
  {
    id: 'm5_q21',
    pregunta:
      '21. Un plan dice: «La escuela dará seguimiento a todos los casos en riesgo». ¿Qué hay que agregarle para que alguien lo cumpla?',
    opciones: [
      {
        texto: 'El nombre de quien lo hará, el de su suplente y una fecha.',
        correcta: true,
        justificacion:
          '«La escuela» no es nadie. Con un nombre, un suplente y una fecha se puede preguntar si se hizo.',
      },
      {
        texto: 'La firma de todos los docentes y el sello de la dirección.',
        justificacion: 'Si firman todos, sigue sin saberse a quién le toca.',
      },
      {
        texto: 'Una explicación de por qué importa que nadie se vaya.',
        justificacion: 'Convence a quien lo lee, pero no reparte el trabajo.',
      },
      {
        texto: 'Una lista completa de los estudiantes que están en riesgo.',
        justificacion: 'Dice a quién hay que atender, y no quién lo hará. Además, expone datos personales.',
      },
    ],
  },
  {
    id: 'm5_q22',
    pregunta:
      '22. Un plantel retuvo a 88%, 89% y 90% de sus estudiantes en los tres últimos ciclos. ¿Qué meta le conviene escribir en su plan?',
    opciones: [
      {
        texto: 'Llegar a 92% en julio, y decir quién responde por ella.',
        correcta: true,
        justificacion:
          'Obliga a trabajar distinto y se puede alcanzar. Tiene punto de partida, cifra, fecha y responsable.',
      },
      {
        texto: 'Llegar a 100% en julio, porque todos los casos importan.',
        justificacion: 'Todos importan, pero nadie va a creer en esa meta, y el plan entero perderá seriedad.',
      },
      {
        texto: 'Llegar a 91% en julio, para estar seguros de cumplirla.',
        justificacion: 'El plantel ya sube un punto por año. Con esa meta no hace falta ningún plan.',
      },
      {
        texto: 'Llegar más alto que nunca, sin atarse a un porcentaje.',
        justificacion: 'Es un deseo. En julio nadie podrá decir si se cumplió.',
      },
    ],
  },
  {
    id: 'm5_q23',
    pregunta:
      '23. El plan de permanencia de un plantel costó 120,000 pesos en un año, y conservó a 40 estudiantes. ¿Cuál fue el costo por estudiante conservado?',
    opciones: [
      {
        texto: '3,000 pesos',
        correcta: true,
        justificacion: '120,000 entre 40 son 3,000 pesos. Es una cuenta que cualquiera puede comprobar.',
      },
      { texto: '4,000 pesos', justificacion: 'A ese precio, los 120,000 pesos habrían alcanzado para 30 estudiantes.' },
      { texto: '1,200 pesos', justificacion: 'Sería el costo si se hubiera conservado a 100 estudiantes.' },
      { texto: '30,000 pesos', justificacion: 'Es dividir entre 4. Se conservó a 40.' },
    ],
  },
  {
    id: 'm5_q24',
    pregunta:
      '24. Para pedir recursos, un comité quiere escribir que cada abandono «le cuesta millones al país», sin saber de dónde salió la cifra. ¿Qué le conviene presentar?',
    opciones: [
      {
        texto: 'Lo que cuesta su plan por cada estudiante que conserva.',
        correcta: true,
        justificacion: 'Es una cuenta propia que se puede comprobar, y dice qué se obtiene con el dinero que se pide.',
      },
      {
        texto: 'La misma cifra, pero dicha como una opinión del comité.',
        justificacion: 'Sigue sin fuente. A la primera pregunta, el comité pierde credibilidad.',
      },
      {
        texto: 'Una cifra más baja, para que resulte más fácil de creer.',
        justificacion: 'Sería inventada, y eso es peor que no saber de dónde salió.',
      },
      {
        texto: 'Ninguna cifra, porque la permanencia no tiene un precio.',
        justificacion: 'Es cierto que vale más que eso, pero quien reparte recursos necesita comparar.',
      },
    ],
  },
  {
    id: 'm5_q25',
    pregunta:
      '25. Para mejorar su tasa de retención, un plantel consulta el puntaje de riesgo de quienes piden inscribirse, y rechaza a quienes están en rojo. ¿Qué está mal?',
    opciones: [
      {
        texto: 'El puntaje sirve para ofrecer apoyo, y nunca para cerrar una puerta.',
        correcta: true,
        justificacion: 'Dice quién necesita ayuda primero. Usarlo para rechazar deja fuera justo a esas personas.',
      },
      {
        texto: 'El puntaje tiene que revisarse dos veces antes de rechazar a alguien.',
        justificacion: 'Revisarlo mejor no cambia para qué se usa.',
      },
      {
        texto: 'El puntaje debe explicársele a la familia cuando se le da la noticia.',
        justificacion: 'Una buena explicación no convierte el rechazo en apoyo.',
      },
      {
        texto: 'El puntaje de otra escuela no puede compararse con el de este plantel.',
        justificacion: 'Aunque se pudiera comparar, no sirve para decidir quién merece un lugar.',
      },
    ],
  },
  {
    id: 'm5_q26',
    pregunta:
      '26. La dirección anuncia que llamará la atención a los tutores con más alertas abiertas. Una semana después ya no queda ninguna. ¿Qué es lo más probable?',
    opciones: [
      {
        texto: 'Que muchas se cerraron sin que nadie hablara con el estudiante.',
        correcta: true,
        justificacion: 'Cuando un indicador se usa para castigar, la gente cuida el indicador y no a las personas.',
      },
      {
        texto: 'Que los tutores tenían tiempo y solo les hacía falta presión.',
        justificacion: 'Si el tiempo no cambió, atenderlas todas en una semana no es creíble.',
      },
      {
        texto: 'Que casi todas eran falsas, y por eso se cerraron tan pronto.',
        justificacion: 'Nada indica que lo fueran. Lo único que cambió fue el regaño.',
      },
      {
        texto: 'Que los estudiantes mejoraron al saber que alguien los mira.',
        justificacion: 'El anuncio fue para los tutores. Los estudiantes ni siquiera lo oyeron.',
      },
    ],
  },
  {
    id: 'm5_q27',
    pregunta:
      '27. Un comité propone reunirse una vez al mes, para no cargar a nadie de trabajo. ¿Por qué conviene que se reúna cada 15 días?',
    opciones: [
      {
        texto: 'Porque en un mes una racha de faltas puede terminar en una baja.',
        correcta: true,
        justificacion: 'Cada 15 días todavía se puede corregir, y coincide con la revisión de los apoyos.',
      },
      {
        texto: 'Porque con más reuniones se reparte mejor la culpa de cada caso.',
        justificacion: 'Las reuniones son para decidir qué se hará, no para buscar culpables.',
      },
      {
        texto: 'Porque en cada reunión se puede revisar a todos los estudiantes.',
        justificacion: 'En media hora no caben. Se ven las alertas sin atender y los apoyos que toca revisar.',
      },
      {
        texto: 'Porque así la dirección comprueba quién trabaja y quién no asiste.',
        justificacion: 'No es un control de asistencia del comité. Lo que se cuida es el tiempo del estudiante.',
      },
    ],
  },
  {
    id: 'm5_q28',
    pregunta:
      '28. La orientadora de un plantel se jubila en enero, y llevaba los acuerdos de veinte estudiantes. ¿Qué permite que quien llega no empiece de cero?',
    opciones: [
      {
        texto: 'Que cada acuerdo se haya registrado en TESMOR el día que se tomó.',
        correcta: true,
        justificacion:
          'Quien llega ve qué se intentó y qué sigue, y el estudiante no tiene que contar su historia otra vez.',
      },
      {
        texto: 'Que ella deje su teléfono, por si alguien tiene alguna pregunta.',
        justificacion: 'Dependería de su memoria y de que conteste. Un plan no puede depender de una persona.',
      },
      {
        texto: 'Que los estudiantes le cuenten su caso a la persona que la releva.',
        justificacion: 'Los obliga a repetir lo que más cuesta contar, y varios no lo harán.',
      },
      {
        texto: 'Que el comité espere al siguiente ciclo y escriba otro plan nuevo.',
        justificacion: 'Los veinte estudiantes se quedarían medio año sin seguimiento.',
      },
    ],
  },
  {
    id: 'm5_q29',
    pregunta:
      '29. En un plantel casi todas las bajas ocurren en el primer semestre, y el comité de permanencia se acaba de formar. ¿Cómo conviene empezar el plan?',
    opciones: [
      {
        texto: 'Con el primer semestre durante 60 días, y corregirlo antes de ampliarlo.',
        correcta: true,
        justificacion: 'Ahí es donde más se necesita, y los errores de un plan nuevo cuestan menos en pequeño.',
      },
      {
        texto: 'Con todos los semestres a la vez, para que nadie se quede sin el apoyo.',
        justificacion: 'Un comité nuevo con todo el plantel repite cada error en todos los grupos.',
      },
      {
        texto: 'Con el último semestre, porque a esos estudiantes ya les falta muy poco.',
        justificacion: 'Casi ninguno de ellos se va. El esfuerzo no cambiaría la cifra ni la vida de nadie.',
      },
      {
        texto: 'Con los grupos que lo pidan, y esperar a que los demás se interesen solos.',
        justificacion: 'Quien pide ayuda no siempre es quien más la necesita. Los datos ya dicen dónde empezar.',
      },
    ],
  },
  {
    id: 'm5_q30',
    pregunta:
      '30. Entregas en tu plantel el certificado de este curso, y la subdirectora lee su código QR con el teléfono. ¿Qué puede comprobar?',
    opciones: [
      {
        texto: 'Que está a tu nombre, que ampara 50 horas y cuál es su fecha.',
        correcta: true,
        justificacion: 'El código abre la página de verificación, con el nombre, las horas y la fecha. Nada más.',
      },
      {
        texto: 'Qué calificación tienes en los módulos y en qué días los hiciste.',
        justificacion: 'Las calificaciones no aparecen. Solo las ves tú, en tu aula virtual de Brivanta.',
      },
      {
        texto: 'Qué plan escribiste para tu plantel y quién forma parte de él.',
        justificacion: 'El plan es tuyo. No se envía ni se guarda con el certificado.',
      },
      {
        texto: 'Que trabajas en ese plantel y que tienes un grupo a tu cargo.',
        justificacion: 'El certificado habla del curso que acreditaste, no de tu puesto.',
      },
    ],
  },
];
