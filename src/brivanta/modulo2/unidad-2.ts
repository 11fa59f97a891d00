import { html } from '../../pages/html';
import { ACIERTOS, REACTIVOS } from '../comun/modulos';
import { reactivoFormativo } from '../comun/reactivo-formativo';
import { CONTROLES } from './controles';
import { BANDAS, PESOS } from './puntaje';

const factores = PESOS.map(({ factor, tope, puntos }) => {
  const control = CONTROLES.find((uno) => uno.factor === factor);
  return html`
<li><strong>${control?.nombre}:</strong> hasta ${puntos} puntos, que se alcanzan con ${tope}${control?.unidad}</li>`;
});

const semaforos = BANDAS.map(
  ({ semaforo, desde, accion }, lugar) => html`
<li><strong>${semaforo[0]}${semaforo.slice(1).toLowerCase()}, de ${desde} a ${(BANDAS[lugar - 1]?.desde ?? 101) - 1}.</strong> ${accion}</li>`,
);

export const UNIDAD_2 = {
  titulo: 'Del puntaje a la acción',
  contenido: html`
<div class="curso-texto">
<h3>Un puntaje que pesa cada señal</h3>
<p>No todas las señales dicen lo mismo. Por eso el puntaje de riesgo es ponderado: suma cinco factores, cada uno con un máximo distinto, y va de 0 a 100.</p>
<ul>${factores}
</ul>
<p>Cada factor crece de manera pareja hasta su máximo. Cada hora de falta en materias STEM suma 2.5 puntos, y de la décima en adelante ya no suma más. Fíjate en que ese factor cuenta horas, y la inasistencia general, un porcentaje.</p>
<p>Un ejemplo: 20% de inasistencia (15 puntos), 4 horas STEM (10) y 2 materias reprobadas (12.5) dan 37.5, que se redondea a 38.</p>

<h3>Cuatro semáforos, cuatro respuestas</h3>
<ul>${semaforos}
</ul>
<p>Un puntaje que cae justo en el límite pertenece al semáforo más alto: 60 ya es naranja. El verde tampoco es una garantía. Significa que hoy todo va bien, y por eso sus datos se siguen leyendo como los de todos.</p>
<p>El semáforo sirve para repartir un tiempo que no alcanza para todos. Dar lo mismo a cada quien deja sin ayuda suficiente a quien más la necesita. Empieza por los rojos, llama a las familias de los naranjas y apóyate en la tutoría para los amarillos.</p>
</div>
${reactivoFormativo({
  id: 'm2_pesos',
  pregunta: 'Bruno sube de 55 a 62 puntos porque faltó tres días seguidos. ¿Qué cambia?',
  opciones: [
    'Nada todavía: siete puntos son una variación normal de una semana a otra.',
    'Pasa a rojo: con tres días seguidos de falta se activa el comité de permanencia.',
    'Pasa a naranja: hay que avisar con prioridad a su tutor legal y acordar su asistencia.',
  ],
  correcta: 2,
})}
<div class="curso-texto">
<h3>Los plazos: 24 y 48 horas</h3>
<ol>
<li><strong>En 24 horas</strong> desde que un expediente pasa a naranja o a rojo, la familia lo sabe. Un mensaje sin respuesta no cuenta como contacto: hay que llamar.</li>
<li><strong>En 48 horas</strong> alguien ya habló con el estudiante y empezó una primera medida, con responsable. Es la ventana de intervención. No mide si el estudiante mejoró, sino si la escuela reaccionó.</li>
</ol>

<h3>A quién primero</h3>
<p>Mira antes que nada el semáforo. Entre varios rojos, empieza por quien lleva más días seguidos sin venir, aunque otro tenga unos puntos más: a quien vino ayer lo encuentras en clase, y a quien lleva una semana fuera hay que ir a buscarlo.</p>
<p>Cuando fallan a la vez asistencia, conducta y calificaciones, el riesgo es <strong>multidimensional</strong>. Ninguna medida sola va a alcanzar, porque las tres señales se alimentan entre sí. Es el caso típico para el comité, que coordina a varias personas.</p>

<h3>Avisar sin asustar</h3>
<p>Muchos planteles envían avisos automáticos por un servicio de mensajería. Un buen aviso dice qué pasó hoy, pregunta y explica cómo contestar. No lleva el puntaje ni el semáforo, que a la familia no le dicen qué hacer, y no regaña.</p>

<h3>Cuidar los datos</h3>
<p>Un expediente de riesgo contiene datos personales, casi siempre de menores de edad. Cada caso lo conoce quien va a atenderlo, por los medios del plantel. Las listas no se pegan en la pared ni se mandan a grupos de mensajes, tampoco con iniciales: en un plantel, las iniciales y el grupo bastan para saber quién es. Para quien no va a ayudar, el semáforo solo es una etiqueta.</p>

<h3>Cómo se acredita este módulo</h3>
<p>En la unidad 3 auditas 30 expedientes ficticios. En la unidad 4 escribes la Parte A, un <strong>reporte técnico de auditoría</strong>: dos casos críticos, la justificación con sus datos y el protocolo que seguirías. Después presentas el examen, que también pregunta por algunos de esos expedientes: ${REACTIVOS} preguntas, un solo intento y ${ACIERTOS} aciertos como mínimo. Con eso acreditas 12 horas, que con las 8 del módulo 1 suman 20 de las 50 del curso.</p>
</div>`,
};
