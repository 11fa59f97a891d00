/*
 * Holds the text of the second unit: five indicators with a worked case for each, how to read them
 * together, and how the module is passed. Unlike the first unit, it takes the numbers of
 * questions, right answers and hours from the course's shared module data, so those follow a
 * change there. The rest is written by hand and has to be kept in step with the page: the plan in
 * unit 3, the exam in unit 4 and the three declarations.
 */
import { html } from '../../pages/html';
import { ACIERTOS, HORAS_DEL_CURSO, MODULOS, REACTIVOS } from '../comun/modulos';

/**
 * Hours in the order of MODULOS. The closing paragraph takes the last entry as this module's own
 * and joins them all as a sum, so hours of 8 and 10 would read "8 + 10". This module must
 * therefore stay last in the list, and HORAS_DEL_CURSO must equal the total.
 */
const horas = MODULOS.map((modulo) => modulo.horas);

/**
 * Figures to recheck together when one is edited: 45 of 50 alerts is 90%; (6 + 12 + 30) / 3 is 16
 * hours, under the goal of 24 although one case took 30; 27 of 36 is 75%; 4 points of 800 students
 * is 32, the same 32 that divides 96,000 pesos into 3,000 each. The meeting every 15 days, the
 * coverage goal of 100% and the 24 hours are also written into the plan's fixed text, so a change
 * here needs the same change there.
 */
export const UNIDAD_2 = {
  titulo: 'Medir lo que cambia',
  contenido: html`
<div class="curso-texto">
<h3>Cinco indicadores que caben en una hoja</h3>
<ul>
<li><strong>Tasa neta de retención.</strong> De quienes empezaron el ciclo, qué porcentaje sigue inscrito. Si empezaron 1,200 y siguen 1,122, es 93.5%. No cuentes a quienes llegaron después, porque taparían a quienes se fueron.</li>
<li><strong>Tasa de cobertura de alertas.</strong> De las alertas que hubo, qué porcentaje atendió alguien. Si hubo 50 y se atendieron 45, es 90%. La meta es 100%: detrás de cada alerta sin atender hay alguien a quien nadie buscó.</li>
<li><strong>Tiempo medio de contacto.</strong> Cuántas horas pasan, en promedio, entre la alerta y la plática con la familia. Tres contactos a las 6, 12 y 30 horas dan 16. La meta es menos de 24, pero mira también el más lento: el promedio esconde a quien esperó 30.</li>
<li><strong>Tasa de éxito de la intervención.</strong> De quienes terminaron un apoyo, qué porcentaje cumplió su meta. Si terminaron 36 y la cumplieron 27, es 75%. Quien apenas empieza todavía no cuenta.</li>
<li><strong>Estudiantes conservados.</strong> Cuántos siguen en la escuela gracias a que bajó el abandono. Si de 800 se iba 15% y ahora se va 11%, son 4 puntos menos: 32 personas.</li>
</ul>
<p>La diferencia entre dos tasas se llama <strong>brecha</strong>, y se dice en puntos porcentuales. Si abandona 8% en la mañana y 14% en la tarde, la brecha es de 6 puntos. No se cierra cambiando a la gente de turno, sino averiguando qué ocurre distinto en la tarde.</p>

<h3>Un solo número puede engañar</h3>
<p>Léelos por parejas. Si la cobertura es alta y el éxito es bajo, la ayuda llega a todos y no les sirve: cambia el apoyo. Si la cobertura es baja y el éxito es alto, la ayuda funciona y llega a pocos: dale más horas o más personas.</p>

<h3>Media hora cada 15 días</h3>
<p>El comité se reúne cada quincena, porque en un mes una racha de faltas puede terminar en una baja. Siempre sigue el mismo orden: las alertas sin atender, los apoyos que toca revisar y una decisión, con nombre y fecha.</p>
<p>Lo acordado se registra en TESMOR ese mismo día. Así, cuando alguien se jubila o cambia de plantel, quien llega continúa donde se quedó, y el estudiante no tiene que contar su historia otra vez.</p>

<h3>Lo que cuesta que alguien se vaya</h3>
<p>Quien deja la escuela pierde opciones de trabajo para muchos años. Su familia pierde lo que invirtió, y el plantel, un lugar que ya estaba pagado. Todo eso es cierto y difícil de medir. Cuando pidas recursos, presenta una cuenta que puedas comprobar: el <strong>costo por estudiante conservado</strong>. Un plan que costó 96,000 pesos y conservó a 32 estudiantes costó 3,000 por cada uno. Una cifra impresionante y sin fuente te quita credibilidad con la primera pregunta.</p>

<h3>Números que cuidan a las personas</h3>
<ul>
<li><strong>El puntaje abre una conversación y nunca cierra una puerta.</strong> No se usa para negar una inscripción, un grupo o una beca.</li>
<li><strong>Un indicador no es un castigo.</strong> Si regañas a quien tiene más alertas abiertas, mañana aparecerán cerradas sin que nadie haya hablado con nadie.</li>
<li><strong>La cifra no se mejora sacando gente.</strong> Sugerirle a alguien en riesgo que se cambie de escuela es abandonarlo, aunque el porcentaje suba.</li>
<li><strong>En los informes van totales, sin nombres.</strong> Si un total es tan pequeño que se reconoce a alguien, no se publica.</li>
</ul>

<h3>Cómo se acredita este módulo</h3>
<p>En la unidad 3 escribes el plan maestro de tu plantel. Es tuyo: puedes imprimirlo, y no se califica. En la unidad 4 aceptas tres declaraciones y presentas el examen: ${REACTIVOS} preguntas, un solo intento y ${ACIERTOS} aciertos como mínimo.</p>
<p>Con estas ${horas.at(-1)} horas completas las ${HORAS_DEL_CURSO} del curso (${horas.join(' + ')}), obtienes la insignia «Gestor de permanencia escolar» y recibes tu certificado, con folio y código QR. Quien lea el código podrá comprobar a nombre de quién está, cuántas horas ampara y su fecha. Tus calificaciones no aparecen.</p>
</div>`,
};
