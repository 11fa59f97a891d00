/*
 * Holds the first reading unit as a title and an HTML fragment: the three levels of support, why
 * the lightest one comes first, and what protects the whole school. One practice question, built
 * by `reactivoFormativo`, is placed between two text blocks. It follows the passage on an
 * overloaded committee, which gives the reader the grounds for the answer. Nothing here is
 * interpolated except that question, so every figure in the prose is literal and has to be kept
 * consistent by hand.
 */
import { html } from '../../pages/html';
import { reactivoFormativo } from '../comun/reactivo-formativo';

/**
 * The figures depend on one another. The shares 80, 15 and 5 add up to 100, and for a school of
 * 600 they give 480, 90 and 30. A committee able to support 10 people that receives 40 leaves each
 * a quarter of the time, and 22 failing in a group of 40 is 55%, hence "more than half".
 * `correcta` counts from zero: 2 is the third option, taking the gravest cases and starting brief
 * support for the others, so reordering the options means changing it. The first text block is
 * closed before the question and a new one opened after it, which keeps the `div` elements
 * balanced.
 */
export const UNIDAD_1 = {
  titulo: 'A cada quien, el apoyo que necesita',
  contenido: html`
<div class="curso-texto">
<p>En el módulo 2 aprendiste a ver quién está en riesgo. Aquí vas a decidir cuánto apoyo necesita cada quien, para que el tiempo de tu plantel alcance y llegue a donde hace falta.</p>

<h3>La pirámide</h3>
<p>Muchas escuelas ordenan su ayuda en tres niveles. Al conjunto se le conoce por sus siglas en inglés, <strong>MTSS</strong>: un sistema de apoyos de varios niveles. De cada 100 estudiantes, cabe esperar que:</p>
<ul>
<li><strong>A unos 80 les baste el nivel 1, universal.</strong> Es lo que reciben todos: buenas clases, reglas claras y una tutoría grupal cada semana.</li>
<li><strong>Unos 15 necesiten además el nivel 2, focalizado.</strong> Es una ayuda breve para una dificultad concreta, con una meta y una fecha.</li>
<li><strong>Unos 5 necesiten el nivel 3, intensivo.</strong> Es un plan hecho para una sola persona, que coordina el comité de permanencia y ocupa a varias más.</li>
</ul>
<p>En un plantel de 600 son unos 480, 90 y 30. No son cuotas que haya que llenar, sino una referencia para saber si la ayuda está bien repartida.</p>
<p>Los niveles se suman: quien recibe apoyo intensivo sigue en la tutoría de su grupo. Y describen el apoyo, no a la persona. Nadie «es» de nivel 3; alguien recibe apoyo de nivel 3 durante unas semanas.</p>

<h3>Más apoyo no siempre es mejor</h3>
<p>Mandar a todos al nivel intensivo parece generoso, pero deja sin ayuda a quien más la necesita. Si un comité puede acompañar bien a 10 personas y recibe a 40, a cada una le toca la cuarta parte del tiempo, y quien estaba por irse no nota la diferencia. También le cuesta al estudiante: citatorios, entrevistas y horas fuera de clase por algo que un compañero le habría explicado en dos semanas.</p>
<p>Por eso se empieza con <strong>el apoyo más ligero que pueda funcionar</strong>, y se revisa pronto si alcanzó. Hay una excepción: cuando peligra la vida o la seguridad de alguien, se empieza por el nivel 3 y ese mismo día.</p>
</div>
${reactivoFormativo({
  id: 'm3_reparto',
  pregunta: 'Tu comité puede acompañar bien a 10 estudiantes, y este mes le proponen a 35. ¿Qué conviene hacer?',
  opciones: [
    'Atender a los 35 en sesiones más cortas, para que nadie se quede sin su lugar.',
    'Recibir a los 10 que llegaron primero, y a los demás conforme se abran lugares.',
    'Recibir a los más graves, y empezar con los demás un apoyo breve y focalizado.',
  ],
  correcta: 2,
})}
<div class="curso-texto">
<h3>Cuando la pirámide está al revés</h3>
<p>En un grupo de 40, 22 reprobaron Historia. Ningún plantel tiene 22 compañeros tutores para eso, y tampoco los necesita. Cuando más de la mitad tropieza en el mismo lugar, la causa está en lo que reciben todos. Antes de buscar apoyos para cada uno, revisa el nivel 1: cómo se explica, cuánto se practica y qué pide el examen.</p>

<h3>Lo que protege a todos</h3>
<p><strong>La tutoría grupal</strong> es una hora fija cada semana, siempre con la misma persona. Ahí se habla de lo que viene, y ahí se nota quién cambió.</p>
<p><strong>El clima escolar</strong> es lo que se siente al estar en la escuela: que te saluden por tu nombre, que las reglas sean iguales para todos, que un adulto actúe cuando hay burlas. No mejora con una campaña, sino con lo que se repite todos los días. Para conocerlo hay que preguntar: basta una encuesta breve y anónima dos veces por semestre.</p>
<p><strong>El tamizaje universal</strong> es revisar los datos de todos en fechas fijas, y no solo los de quienes llaman la atención. En TESMOR, el seguimiento ABC reúne el puntaje de todo el plantel. Sin esa revisión, la ayuda les llega a quienes hacen ruido y a quienes se atreven a pedirla.</p>

<h3>Quien está sin estar</h3>
<p>Hay quien viene a diario, copia lo que está en el pizarrón, entrega lo mínimo y nunca pregunta. Es la <strong>desconexión pasiva</strong>. Como no genera faltas, reportes ni materias reprobadas, ningún puntaje la señala: solo puede verla quien le da clase.</p>
<p>Si reconoces a alguien, dale un encargo breve, como viste en el módulo 1, y anota el cambio como observación en la bitácora conductual de TESMOR. Si en tres semanas sigue igual, pide para esa persona un apoyo focalizado.</p>
</div>`,
};
