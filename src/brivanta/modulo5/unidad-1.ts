/*
 * Holds the text of the module's first unit: what makes a goal, the five axes of a plan, the four
 * roles of its committee and the tutors it takes. It is fixed markup with nothing computed, so its
 * figures agree only as long as they are edited together. The reader meets its terms again further
 * on: the four roles are the four fields for who answers in the plan's form, and the goal's
 * numbers return in the second unit's retention rate.
 */
import { html } from '../../pages/html';

/**
 * The sums behind the figures: 1,122 of 1,200 is 93.5%, and 1200 and 93.5 are also the examples in
 * the plan's fields, so the reader finds the same case there. At one point more each cycle, 88, 89
 * and 90 lead to 91 unaided, which makes 92 the first whole number that asks for more. The pyramid
 * splits 1,200 into 80, 15 and 5%, that is 960, 180 and 60, which add up to the whole. At 15
 * students per tutor, 180 / 15 makes 12 tutors; 4 would reach 60.
 */
export const UNIDAD_1 = {
  titulo: 'Un plan que alguien va a cumplir',
  contenido: html`
<div class="curso-texto">
<p>Ya sabes ver el riesgo, decidir cuánto apoyo hace falta y hablar con quien lo necesita. Falta que todo eso ocurra también la semana en que tú no estás. Para eso sirve un plan de permanencia: convierte la buena voluntad de unas personas en la manera de trabajar de un plantel.</p>

<h3>De un deseo a una meta</h3>
<p>«Vamos a bajar el abandono» es un deseo, porque nadie puede decir después si se cumplió. Una meta tiene cuatro datos: <strong>de dónde partes, a dónde quieres llegar, para cuándo y quién responde</strong>.</p>
<blockquote>En agosto entraron 1,200 estudiantes, y el ciclo pasado se quedó 91%. En julio seguirá 93.5%, es decir, 1,122. Responde la directora.</blockquote>
<p>Elige una meta que obligue a cambiar algo y que se pueda alcanzar. Mira tus tres últimos ciclos: si retuviste a 88%, 89% y 90%, vas subiendo un punto por año. Con 91% no tienes que hacer nada nuevo, y 100% le enseña a todo el mundo que las metas no van en serio. Con 92% hay que trabajar distinto, y se puede.</p>

<h3>Los cinco ejes</h3>
<ol>
<li><strong>Gobernanza.</strong> Quién decide, quién responde y cada cuánto se reúnen. Es el eje que sostiene a los demás.</li>
<li><strong>Telemetría de asistencia de doble capa.</strong> La entrada al plantel y la lista de cada clase, cruzadas el mismo día.</li>
<li><strong>Intervención por niveles.</strong> Qué se ofrece a todos, qué a algunos y qué a unos cuantos.</li>
<li><strong>Formación docente y cultura escolar.</strong> Que cada quien sepa qué hacer ante una señal, y que pedir ayuda sea normal. Una plática en agosto se olvida en octubre; practicar un rato cada mes con casos del plantel, no.</li>
<li><strong>Seguimiento e impacto.</strong> Qué se mide, cuándo, y qué se cambia si no funciona.</li>
</ol>
<p>Para revisar un plan, busca el eje que le falta. Un plantel con registros impecables y sin gobernanza produce alertas que nadie contesta.</p>

<h3>Cuatro papeles en el comité</h3>
<ul>
<li><strong>La dirección pone el liderazgo habilitador.</strong> No atiende los casos: consigue las horas, los espacios y los permisos para que otros los atiendan.</li>
<li><strong>Orientación lleva la coordinación operativa y el triaje.</strong> Revisa el semáforo, propone el nivel de apoyo y convoca al comité.</li>
<li><strong>Un representante docente es el enlace académico.</strong> Organiza la tutoría entre pares, y acuerda con sus colegas las entregas de quien vuelve.</li>
<li><strong>Las familias aportan la corresponsabilidad.</strong> Quien las representa ayuda a decidir horarios, avisos y apoyos que de verdad le sirvan a una casa. Participa en las reglas y no en los casos, así que no ve expedientes, tampoco con iniciales.</li>
</ul>
<p>«La escuela dará seguimiento» no obliga a nadie. Junto a cada tarea escribe <strong>un nombre, un suplente y una fecha</strong>.</p>

<h3>Haz la cuenta antes de empezar</h3>
<p>En un plantel de 1,200, la pirámide del módulo 3 anticipa unos 960 estudiantes a los que les basta el apoyo universal, 180 que necesitan además uno focalizado y 60 con apoyo intensivo. Si cada tutor acompaña bien a 15, para 180 hacen falta 12. Quizá tienes 4. Es mejor saberlo en agosto, cuando todavía puedes conseguir más tutores o ajustar el plan, que en noviembre.</p>

<h3>Empieza en pequeño</h3>
<p>Un plan nuevo tiene errores, y conviene que sean baratos. Pruébalo 60 días donde más se necesita, que suele ser el primer semestre. Corrige lo que estorbe, y después llévalo al resto del plantel.</p>
</div>`,
};
