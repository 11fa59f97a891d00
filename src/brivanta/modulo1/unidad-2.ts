import { html } from '../../pages/html';
import { ACIERTOS, MINIMO, REACTIVOS } from '../comun/modulos';
import { reactivoFormativo } from '../comun/reactivo-formativo';

export const UNIDAD_2 = {
  titulo: 'Lo que empuja, lo que jala y qué hacer',
  contenido: html`
<div class="curso-texto">
<h3>Dos tipos de causas</h3>
<p><strong>Los factores push empujan desde dentro de la escuela:</strong> el clima del grupo, las reglas, la forma de enseñar y de evaluar. <strong>Los factores pull jalan desde fuera:</strong> el trabajo, los gastos, el cuidado de un familiar.</p>
<p>Para distinguirlos no preguntes de quién es la culpa, sino dónde nace la causa. Importa porque se atienden de manera distinta: un factor push lo puede cambiar el plantel por decisión propia; un factor pull no lo puede quitar, pero sí puede hacer que pese menos.</p>

<h3>Lo que empuja desde dentro</h3>
<p><strong>Reglas rígidas.</strong> Una regla es rígida cuando responde igual a causas distintas. Si la puerta se cierra a las 7:10, un retardo de dos minutos cuesta un día entero, y cerrarla más tarde no cambia eso. Conserva el propósito y cambia la respuesta: quien llega tarde entra, el retardo se anota y, al tercero, alguien pregunta qué lo está causando.</p>
<p><strong>Disciplina que aleja.</strong> Suspender tres días a quien ya falta mucho es quitarle tres días más. Dejar pasar la falta tampoco ayuda. Una consecuencia que sirve repara el daño, se cumple dentro del plantel y no cuesta clases.</p>
<p><strong>Fracasar sin ayuda.</strong> Una mala calificación sin comentarios se lee como un «no puedes». La <strong>tutoría entre pares</strong> la convierte en un «todavía no»: un compañero que domina el tema lo explica con palabras más cercanas, y los dos salen ganando. Funciona con tres condiciones: tú formas las parejas, hay un horario fijo y cada sesión tiene un solo tema. Si depende de las amistades o del tiempo libre, se queda sin ayuda justo quien más la necesita.</p>

<h3>Lo que jala desde fuera</h3>
<p><strong>El trabajo.</strong> Muchos estudiantes trabajan y siguen en la escuela. Lo que los saca es que los dos horarios choquen. Pregunta por el horario concreto: a veces basta mover una hora.</p>
<p><strong>El costo de estudiar.</strong> Hay faltas que son falta de pasaje. Una beca tarda meses y el camión se paga mañana; mientras llega, quita los gastos que decide la escuela, como copias y materiales. Justificar las faltas mejora el registro, pero no devuelve las clases.</p>
<p><strong>Las tareas de cuidado.</strong> Cuidar a un hermano o a una abuela no es falta de interés. Acuerda entregas para esos días: así una ausencia no se convierte en una materia perdida. Una baja temporal, en cambio, rompe la rutina y los lazos que sostienen a esa persona.</p>
<p><strong>El género.</strong> Una misma causa no pesa igual en todos. A las muchachas se les suele pedir que cuiden, y a los muchachos, que ganen dinero pronto. Separa tus datos para ver cargas que el promedio esconde, pero no des nada por hecho: la tendencia orienta la pregunta y la respuesta es de cada quien.</p>

<h3>La familia es parte de la solución</h3>
<p>Si la escuela solo llama cuando hay problemas, la familia aprende a no contestar. Un buen primer mensaje tiene tres partes: algo bueno y cierto de su hija o hijo, el dato sin juicio y una pregunta.</p>
<blockquote>Regina explicó muy bien su maqueta el lunes. No vino miércoles ni viernes. ¿Pasó algo en lo que podamos ayudar?</blockquote>

<h3>Casi nunca es una sola causa</h3>
<p>Brenda lleva a su hermana a la primaria antes de entrar a clases (pull). Llega a las 7:15 y encuentra la puerta cerrada (push). Pierde dos exámenes, reprueba y nadie le explica qué le faltó (push). En la papelería de la esquina le ofrecen trabajo (pull), y en noviembre deja de venir. Dirá que se fue a trabajar.</p>
<p>Las causas forman una cadena, y no hace falta romper todos los eslabones. Busca el que esté más cerca de ti.</p>
</div>
${reactivoFormativo({
  id: 'm1_cadena',
  pregunta: '¿Dónde pudo actuar primero la escuela de Brenda?',
  opciones: [
    'En la puerta: dejarla entrar con retardo y preguntarle por qué llega a esa hora.',
    'En la papelería: hablar con el dueño para que le ofreciera el trabajo más adelante.',
    'En su casa: pedir a la familia que otra persona llevara a su hermana a la primaria.',
  ],
  correcta: 0,
})}
<div class="curso-texto">
<h3>Leer la asistencia</h3>
<p>La <strong>telemetría de asistencia</strong> es el registro de cada entrada al plantel y de cada clase con su hora. Su valor no está en el total, sino en las fechas. Ocho faltas seguidas por una operación tienen causa conocida y terminan; ocho lunes sin venir son un patrón, aunque el total sea el mismo.</p>
<p>Estos son los patrones más comunes, con una pregunta para cada uno:</p>
<ul>
<li><strong>El mismo día cada semana.</strong> Algo ocurre ese día: un trabajo, un cuidado, un gasto. «¿Qué pasa los jueves?»</li>
<li><strong>La misma clase, aunque está en el plantel.</strong> Algo de esa clase lo aleja: la materia, el trato, alguien del grupo. «¿Cómo te sientes en Química?»</li>
<li><strong>Retardos cada vez más largos.</strong> El traslado, el sueño o un horario de trabajo. «¿Cómo es tu mañana antes de llegar?»</li>
<li><strong>Varios días seguidos sin aviso.</strong> Una crisis, o alguien que ya se está yendo. «Te extrañamos. ¿Qué pasó?»</li>
</ul>
<p>Un patrón dice qué preguntar, no cuál es la causa. Esa solo la da la conversación.</p>

<h3>El protocolo de respuesta temprana</h3>
<ol>
<li><strong>El mismo día</strong> de una falta sin aviso se escribe a la familia. El mensaje informa y pregunta.</li>
<li><strong>En 48 horas</strong>, si hay dos faltas seguidas o un patrón que se repite, alguien habla a solas con el estudiante durante diez minutos. Si no ha vuelto, por teléfono.</li>
<li><strong>Al terminar la plática</strong> se acuerda por escrito una sola medida: qué se hará, quién y desde cuándo.</li>
<li><strong>A los diez días de clase</strong> se revisa. Si funcionó, se le dice. Si las dos partes cumplieron y no bastó, el caso pasa a orientación o al comité de permanencia, con el acuerdo y lo que ya se intentó, para que nadie empiece de cero.</li>
</ol>
<p>La conversación empieza por el dato y sigue con una pregunta abierta: «Faltaste los dos últimos miércoles. ¿Qué pasa ese día?». Si empiezas por una causa que supones, te dirá que sí para terminar pronto. Si empiezas por su futuro, oirá un regaño.</p>
</div>
${reactivoFormativo({
  id: 'm1_mismo_patron',
  pregunta: 'Tres estudiantes de tu grupo faltan los lunes. ¿Qué puedes concluir?',
  opciones: [
    'Que comparten la causa, y que una sola medida para los tres será la más justa.',
    'Que comparten el patrón, y que hay que preguntar a cada quien por su causa.',
    'Que comparten el desinterés, y que el grupo necesita una plática sobre sus metas.',
  ],
  correcta: 1,
})}
<div class="curso-texto">
<h3>Cómo se acredita este módulo</h3>
<p>En la unidad 3 practicas con cuatro casos; ahí nada se califica. En la unidad 4 llenas la Parte A, la <strong>matriz de diagnóstico institucional</strong>: un factor push y un factor pull de tu plantel, y la acción con la que vas a responder en los próximos 60 días. Después presentas el examen: ${REACTIVOS} preguntas, un solo intento y un mínimo de ${MINIMO}%, es decir, ${ACIERTOS} aciertos. Con eso acreditas las 8 horas.</p>
</div>`,
};
