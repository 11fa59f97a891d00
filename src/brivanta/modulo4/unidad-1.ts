import { html } from '../../pages/html';
import { reactivoFormativo } from '../comun/reactivo-formativo';

export const UNIDAD_1 = {
  titulo: 'Con la persona, no contra ella',
  contenido: html`
<div class="curso-texto">
<p>Los datos te dicen con quién hablar, y los niveles de apoyo, cuánto ofrecer. Este módulo trata de lo que ocurre en medio: la conversación. De ella depende que la ayuda se acepte.</p>

<h3>Control y apoyo</h3>
<p>Toda respuesta a un problema tiene dos ingredientes. El <strong>control</strong> son los límites, los datos y las consecuencias. El <strong>apoyo</strong> es escuchar, explicar y ayudar. Según cuánto pongas de cada uno, respondes de una de estas cuatro maneras:</p>
<ul>
<li><strong>Punitiva, hacerle algo «A» la persona.</strong> Mucho control y poco apoyo. «Tres faltas más y estás fuera». Obedece mientras la miran y aprende a esconderse.</li>
<li><strong>Permisiva, hacerlo «PARA» ella.</strong> Poco control y mucho apoyo. «No te preocupes, yo te pongo la asistencia». Hoy descansa, y mañana tiene el mismo problema.</li>
<li><strong>Negligente, «NO» hacer nada.</strong> Ni control ni apoyo. «Ya está grande, él sabrá». Le dice, sin decirlo, que a nadie le importa.</li>
<li><strong>Restaurativa, hacerlo «CON» ella.</strong> Mucho control y mucho apoyo. «Faltaste seis veces y hay que resolverlo. ¿Qué está pasando, y qué podemos hacer?».</li>
</ul>
<p>No tienes que escoger entre ser firme y ser comprensivo. La respuesta restaurativa es las dos cosas: la falta cuenta y la persona también.</p>
</div>
${reactivoFormativo({
  id: 'm4_proyecto',
  pregunta:
    'Julián no entregó el proyecto final, y dice que de todos modos va a reprobar. ¿Qué respuesta es restaurativa?',
  opciones: [
    '«Es tu culpa por dejarlo al final. Que el grupo vea lo que le pasa a quien no trabaja».',
    '«Tu proyecto sí hace falta. ¿En qué parte te atoraste? Veamos cómo puedes terminarlo».',
    '«No te apures. Te repito la calificación del parcial pasado, y así ya no lo entregas».',
  ],
  correcta: 1,
})}
<div class="curso-texto">
<h3>Preguntas que reparan</h3>
<p>Cuando alguien rompe un acuerdo o lastima a otra persona solemos preguntar «¿por qué lo hiciste?». Casi siempre recibimos una excusa, porque esa pregunta busca un culpable. Las <strong>preguntas restaurativas</strong> buscan entender y reparar, y se hacen en este orden:</p>
<ol>
<li>¿Qué pasó, desde lo que tú viste?</li>
<li>¿Qué estabas pensando en ese momento?</li>
<li>¿A quién le afectó, y cómo?</li>
<li>¿Qué hace falta para repararlo?</li>
</ol>
<p>La tercera es la que más cambia las cosas: quien ve a las personas que hay detrás de una regla quiere reparar, no solo librarse del castigo. Si empiezas por la cuarta, te prometerá cualquier cosa para poder irse.</p>

<h3>Escuchar para que te cuenten</h3>
<ul>
<li><strong>Pregunta abierto.</strong> «¿Cómo ha sido tu semana?» invita a contar. «¿Verdad que todo va bien?» y «¿te quedaste dormido?» ya traen la respuesta.</li>
<li><strong>Aguanta el silencio.</strong> Después de preguntar, espera unos segundos. Quien calla suele estar buscando cómo decirlo, y otra pregunta se lo impide.</li>
<li><strong>Parafrasea.</strong> Di con tus palabras lo que entendiste y comprueba: «Entonces lo que más te preocupa son tus hermanos, ¿es así?». No es darle la razón ni un consejo.</li>
<li><strong>Nombra la emoción.</strong> «Veo que está muy molesta» baja el tono. «Cálmese» lo sube, y discutir el dato en ese momento también.</li>
<li><strong>Habla en primera persona.</strong> «Me preocupa que hayas faltado seis días» describe un hecho y lo que te provoca. «Yo creo que eres irresponsable» también empieza con «yo», pero juzga.</li>
<li><strong>Evita «siempre» y «nunca».</strong> Basta una excepción para que la otra persona discuta la frase, y no el problema.</li>
</ul>

<h3>El cuerpo habla primero</h3>
<p>Con una familia a la defensiva, siéntate del mismo lado del escritorio, a su altura y con las manos a la vista. De pie y con los brazos cruzados, la voz más amable suena a regaño. Detrás del escritorio y mirando la pantalla, les dices que su hijo es un trámite.</p>

<h3>Dónde, cuándo y por qué medio</h3>
<p>Habla en un lugar tranquilo, a la vista de otros, donde nadie más oiga. En el pasillo o frente al grupo, la persona cuida su imagen y no te cuenta nada. Si la plática sube de tono, propón una <strong>pausa</strong> y di a qué hora continúan. Una pausa sin hora parece una huida.</p>
<p>Los mensajes sirven para avisar y para citar, no para discutir, porque por escrito no se oye el tono. Si a las once de la noche te llega uno muy molesto, contéstalo al día siguiente con una llamada o una cita.</p>
</div>`,
};
