/*
 * Holds the second reading unit: how to choose a level of support, review it, change it and close
 * it, ending with how the module is accredited. As in the first unit, a practice question splits
 * the prose, here between the part on level 2 and the part on level 3. The number of exam
 * questions and the pass mark are interpolated from the shared constants `REACTIVOS` and
 * `ACIERTOS`, so this text follows them when they change. The hours, deadlines and unit numbers
 * are written out, and need editing by hand if the course changes.
 */
import { html } from '../../pages/html';
import { ACIERTOS, REACTIVOS } from '../comun/modulos';
import { reactivoFormativo } from '../comun/reactivo-formativo';

/**
 * The three questions are an ordered rule: danger to life or safety means level 3 even with a
 * green light, otherwise the colour proposes a level, and what people know may raise or lower it.
 * The first one repeats the exception stated in `UNIDAD_1`, so the two texts must agree. In the
 * practice question, a month holds two reviews of 15 days, the point at which the text asks
 * whether the support took place. It did, without improvement, so the answer is `correcta: 1`,
 * counted from zero: change the support or move up. The closing total of 30 hours is 8 + 12 + 10.
 */
export const UNIDAD_2 = {
  titulo: 'Elegir, revisar y cerrar un apoyo',
  contenido: html`
<div class="curso-texto">
<h3>Tres preguntas para elegir el nivel</h3>
<ol>
<li><strong>¿Peligra su vida o su seguridad?</strong> Entonces es el nivel 3, hoy, aunque su semáforo esté en verde.</li>
<li><strong>¿De qué color es su semáforo?</strong> El verde apunta al nivel 1; el amarillo y el naranja, al 2; el rojo, al 3.</li>
<li><strong>¿Qué sabe quien lo conoce?</strong> Una racha con justificante que ya terminó puede bajar el nivel. Algo que el puntaje no ve puede subirlo.</li>
</ol>
<p>El puntaje propone y las personas deciden.</p>

<h3>Nivel 2: breve, con meta y con fecha</h3>
<p><strong>El compañero tutor</strong> sirve cuando la dificultad es una materia. No busques el mejor promedio, sino a quien explica con paciencia; muchas veces es alguien a quien también le costó. Dale un tema por sesión y una regla: si su compañero le cuenta algo grave, no se lo guarda ni intenta resolverlo, te lo dice a ti. Y si el estudiante ya evita la clase, alguien tiene que mediar con su docente para que pueda volver sin pena.</p>
<p><strong>El contrato de permanencia y corresponsabilidad</strong> sirve cuando su vida choca con el horario de la escuela, por ejemplo por un trabajo. Dice a qué se comprometen el estudiante, su familia y el plantel, cuánta tolerancia habrá y qué se debe lograr en 15 días. Si solo obliga al estudiante no es un contrato, es una advertencia.</p>

<h3>Revisar cada 15 días</h3>
<p>En dos semanas ya hay algo que medir, y todavía se puede corregir. Revisa con un dato de la meta, como «fue a 5 de 6 clases de Física», y no con una impresión, como «le está echando ganas».</p>
<p>Anótalo en la <strong>bitácora de intervenciones</strong>. En TESMOR está en el perfil de riesgo de cada estudiante, y guarda qué se hizo, por qué y cuándo toca el siguiente seguimiento. En cada revisión se marca si hubo mejoría, si sigue sin cambio o si hay deterioro. Así, cuando el caso pasa a otras manos, nadie empieza de cero.</p>

<h3>Cuándo termina, y qué hacer si no funciona</h3>
<p>La salida se decide desde el principio: deja el nivel 2 quien <strong>cumple su meta en dos revisiones seguidas</strong>. Una sola quincena buena puede ser suerte. Díselo, y retira el apoyo poco a poco.</p>
<p>Si en dos revisiones no hay mejoría, averigua primero si el apoyo ocurrió. Cuando el compañero tutor faltó a casi todas las sesiones, la ayuda no fracasó: no ha empezado. Si ocurrió y no alcanzó, cambia el apoyo o lleva el caso al nivel 3.</p>
</div>
${reactivoFormativo({
  id: 'm3_dosis',
  pregunta: 'Lalo y su compañero tutor se vieron todas las veces durante un mes, y Lalo sigue reprobando. ¿Qué sigue?',
  opciones: [
    'Continuar igual otro mes, porque los apoyos tardan en dar resultado.',
    'Cambiar el apoyo o subir de nivel, porque ocurrió y no alcanzó.',
    'Regresarlo al nivel 1, porque ya se vio que la ayuda no le sirve.',
  ],
  correcta: 1,
})}
<div class="curso-texto">
<h3>Nivel 3: un plan para una persona</h3>
<p>El comité de permanencia se reúne antes de 48 horas y escribe un <strong>plan individual de apoyo</strong> que cabe en una hoja:</p>
<ul>
<li>qué está pasando, contado también por el estudiante;</li>
<li>una o dos metas para el mes;</li>
<li>quién hace qué, con una sola persona responsable, en la que el estudiante confíe;</li>
<li>una revisión cada semana.</li>
</ul>
<p>Un plan con diez acciones y sin responsable no se cumple. Si la familia no contesta, trabajo social va a su domicilio: seguir llamando es dejar que el caso se cierre solo.</p>

<h3>Lo que la escuela no puede resolver sola</h3>
<p>Una crisis de salud mental, el consumo de drogas o la violencia rebasan a un plantel. <strong>Canalizar</strong> es llevar el caso, en privado y sin demora, a quien sí puede atenderlo, y seguir cerca: alguien de la escuela acompaña el primer contacto y pregunta después cómo va.</p>
<ul>
<li><strong>Si alguien habla de hacerse daño o de no querer vivir,</strong> no lo dejes a solas, escúchalo sin juzgar y avisa enseguida a la dirección y a su familia. La Línea de la Vida orienta gratis y a toda hora en el 800 911 2000. Si el peligro es inmediato, llama al 911.</li>
<li><strong>Si hay violencia en su casa,</strong> se avisa ese mismo día a la Procuraduría de Protección de Niñas, Niños y Adolescentes. No reúnas pruebas por tu cuenta ni cites a quien podría ser el agresor.</li>
</ul>
<p>No prometas guardar el secreto. Promete que no lo vas a dejar solo.</p>

<h3>La junta de datos</h3>
<p>Los docentes de un mismo grupo se reúnen media hora al mes con los datos de TESMOR a la vista. Hablan de cinco estudiantes como máximo y contestan tres preguntas sobre cada uno: qué vemos, qué vamos a intentar, y quién lo hará y para cuándo. Una junta que termina sin un nombre y una fecha fue solo una plática.</p>

<h3>Cerrar un apoyo intensivo</h3>
<p>Se cierra cuando las metas se sostienen cuatro semanas, y no se pasa de todo a nada: el caso baja al nivel 2, con una revisión a los 15 días. Platica con el estudiante qué le sirvió y a quién puede acudir si algo cambia, y registra el resultado en TESMOR. Cerrar a tiempo también le abre un lugar a otra persona.</p>

<h3>Cómo se acredita este módulo</h3>
<p>En la unidad 3 practicas con diez casos. En la unidad 4 llenas la Parte A, la <strong>ficha de diseño de intervención MTSS</strong>: lo que hará tu plantel en cada nivel. Después presentas el examen: ${REACTIVOS} preguntas, un solo intento y ${ACIERTOS} aciertos como mínimo. Con eso acreditas 10 horas y llegas a 30 de las 50 del curso.</p>
</div>`,
};
