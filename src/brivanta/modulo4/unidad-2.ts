/*
 * Holds one written lesson as static data: a title and a block of Spanish markup about difficult
 * conversations, restorative agreements and how the module is accredited. Nothing here runs on
 * request. The template is evaluated once, when the module is first imported, and the two imported
 * exam figures are put into the closing paragraph at that moment. The resulting object is what
 * importers share, so a change made to it at run time would be seen by all of them. The wording
 * also leans on material outside this lesson, namely module 3, the practice conversations of unit
 * 3 and the written task of unit 4.
 */
import { html } from '../../pages/html';
import { ACIERTOS, REACTIVOS } from '../comun/modulos';

/**
 * Only the question count and the pass mark in the last section come from the shared constants, so
 * editing those updates this text by itself. The other figures there are typed by hand and must
 * agree with each other: 10 hours from this module bring the total to 40, which means 30 were
 * earned before it, and 40 / 50 = 0.8 gives the 80% shown. Changing one means recalculating the
 * rest, and the 50-hour total is repeated in question m5_q30 of the module 5 bank. Inside the
 * template, an unescaped backtick would end the string, and a dollar sign followed by a brace
 * would start an expression.
 */
export const UNIDAD_2 = {
  titulo: 'De la conversación al acuerdo',
  contenido: html`
<div class="curso-texto">
<h3>Tres personas con las que cuesta hablar</h3>
<p><strong>La familia enojada.</strong> Detrás del enojo suele haber miedo por su hijo, o vergüenza. Reconócelo primero, da después el dato completo y pide ayuda para entenderlo. Si empiezas por repartir culpas, van a pasar la hora defendiéndose.</p>
<p><strong>El estudiante que ya decidió irse.</strong> No discutas su decisión ni la apruebes: pregunta qué la hace necesaria. Reconoce lo que carga y lo que ya logró, y busca con él un horario o unas entregas que sí pueda cumplir. «Es tu decisión» suena a respeto, y se oye como «da igual».</p>
<p><strong>El colega que se niega.</strong> No lo obligues ni cedas. Parte de lo que los dos quieren, que los estudiantes aprendan. Mantén la exigencia, quítale trabajo con un compañero tutor y pídele solo lo que nadie más puede hacer.</p>
<p>En el laboratorio vas a hablar con los tres.</p>

<h3>El dato abre la conversación</h3>
<p>El registro de asistencia de TESMOR muestra el día de cada falta. Velo junto con el estudiante y pregúntale por lo que se repite: «Aquí aparecen cuatro jueves. ¿Qué pasa los jueves?». Así los dos miran el problema, y no uno al otro. Si lo sacas al final, como una prueba, la plática se vuelve un juicio. Enséñale solo lo suyo: compararlo con sus compañeros lo avergüenza y descubre datos de otras personas.</p>

<h3>Ensayar antes</h3>
<p>En una <strong>simulación</strong> equivocarse no lastima a nadie, y se ve lo que provoca cada respuesta. No te da frases para repetir ni adivina lo que hará la otra persona: te entrena para notar desde dónde respondes.</p>
<p>Las conversaciones del laboratorio están escritas de antemano. Para preparar las tuyas puedes usar un asistente de inteligencia artificial. Pídele que haga de papá molesto, contéstale, y pregúntale después qué parte de lo que dijiste sonó a regaño. Cuéntale la situación <strong>sin nombres ni datos que permitan reconocer a alguien</strong>, y nunca le copies un expediente. La IA sirve para ensayar; la conversación y las decisiones son tuyas.</p>

<h3>La minuta de acuerdo restaurativo</h3>
<p>Una buena plática sin acuerdo se olvida el lunes. La minuta cabe en media hoja:</p>
<ul>
<li><strong>Tres compromisos:</strong> el del estudiante, el de su familia y el del plantel. Cada uno se tiene que poder comprobar. «Llego a las siete los martes y los jueves» se comprueba; «le voy a echar ganas» y «voy a cambiar de actitud», no.</li>
<li><strong>Una fecha de seguimiento,</strong> a los 15 días. Sin un día para revisarla, nadie sabe si se cumplió.</li>
<li><strong>Tres firmas,</strong> porque los tres se comprometen. Cada quien se lleva una copia.</li>
</ul>
<p><strong>Si un docente no la respeta,</strong> quien la coordinó habla con él en privado y revisan juntos qué le impide cumplirla. Al estudiante no le toca reclamarle. Se evita casi siempre si conoce el acuerdo antes de que se firme.</p>
<p><strong>Cuando ya se cumplió, se cierra</strong> en una reunión breve en la que se dice qué se logró. Una minuta que se queda abierta «por si acaso» se convierte en una amenaza.</p>

<h3>Reparar entre dos</h3>
<p>Ante un pleito o un rumor, habla primero con cada quien por separado, y reúnelos solo si los dos quieren. Una disculpa obligada no repara nada. Pregunta a quien salió lastimado qué necesita, y acuerden algo entre los dos.</p>
<p>Hay un límite: <strong>donde hay violencia, acoso o amenazas no se media.</strong> Sentar a alguien frente a quien le hace daño lo pone en más peligro. Primero se le protege y se da aviso a las autoridades, como viste en el módulo 3.</p>

<h3>Recibir a quien vuelve</h3>
<p>El primer minuto decide si habrá un segundo día. «Milagro que vienes» le cobra la ausencia delante de todos. «Pide los apuntes, que ya vamos adelante» lo deja solo con ella. Prueba con «qué bueno verte, al rato vemos cómo te pones al corriente».</p>

<h3>Cómo se acredita este módulo</h3>
<p>En la unidad 3 practicas con tres conversaciones, y el examen también pregunta por ellas. En la unidad 4 escribes la Parte A, una <strong>minuta de acuerdo restaurativo</strong>. Después presentas el examen: ${REACTIVOS} preguntas, un solo intento y ${ACIERTOS} aciertos como mínimo. Con eso acreditas 10 horas, llegas a 40 de las 50 del curso (80%) y obtienes la insignia «Mediador restaurativo con IA».</p>
</div>`,
};
