import { html } from '../../pages/html';
import { reactivoFormativo } from '../comun/reactivo-formativo';

export const UNIDAD_1 = {
  titulo: 'Las señales que avisan a tiempo',
  contenido: html`
<div class="curso-texto">
<p>En el módulo 1 viste que el abandono se anuncia. Aquí vas a aprender a leer esos anuncios en los datos que tu plantel ya tiene, a ponerles un peso y a decidir a quién atender primero.</p>

<h3>El modelo ABC</h3>
<p>Tres señales cambian antes de que alguien se vaya:</p>
<ul>
<li><strong>A, de asistencia.</strong> Suele ser la primera. Se mueve en días.</li>
<li><strong>B, de conducta</strong> (<span lang="en">behavior</span>, en inglés). No son solo los reportes: aislarse, dejar de hablar o cambiar de amistades también es conducta. El puntaje que verás después solo suma reportes, así que lo demás llega al expediente únicamente si tú lo anotas.</li>
<li><strong>C, de calificaciones.</strong> Es la más clara y la más lenta: para cuando reprueba, lleva semanas en problemas.</li>
</ul>
<p>Cada una por separado le puede pasar a cualquiera. Cuando cambian juntas, casi siempre hay algo detrás.</p>

<h3>Cuánto tarda la escuela en enterarse</h3>
<p>Con listas en papel que se entregan el viernes y se capturan el lunes, quien empieza a faltar un martes pasa seis días sin que nadie lo sepa. Cuando por fin aparece en el registro, ya puede ser una racha.</p>
<p>Mide el <strong>retraso en la atención</strong> de tu plantel: los días que pasan entre la primera falta sin aviso y el momento en que alguien habla con el estudiante. Capturar el dato no detiene el reloj; la conversación sí.</p>

<h3>Asistencia de doble capa</h3>
<p>La primera capa es la entrada al plantel, en el torniquete o con el prefecto. La segunda es la lista de cada clase. Juntas dicen algo que ninguna dice sola: si alguien entró a las 6:55 y no está en la segunda hora, los dos registros pueden ser correctos. Está en la escuela, fuera del aula, y se le puede buscar ahí mismo ese día.</p>
<p>Para que la segunda capa sea confiable, muchos salones muestran un <strong>código rotativo</strong> que cambia cada pocos segundos. Una foto de un código fijo se comparte y sirve desde cualquier lugar; el que cambia solo le sirve a quien lo está viendo.</p>
</div>
${reactivoFormativo({
  id: 'm2_dos_capas',
  pregunta: 'El torniquete no registró a Mónica, pero su maestro de la primera hora le puso asistencia. ¿Qué haces?',
  opciones: [
    'Le quitas la asistencia, porque el torniquete es la capa más confiable.',
    'Averiguas cómo entró, porque las dos capas juntas señalan algo que revisar.',
    'Lo dejas así, porque estuvo en clase y la entrada al plantel ya no importa.',
  ],
  correcta: 1,
})}
<div class="curso-texto">
<h3>Cuatro patrones que conviene reconocer</h3>
<p><strong>Ausentismo selectivo STEM.</strong> El estudiante viene, pero evita Matemáticas, Física o las materias con números. No es flojera ni falta de gusto: casi siempre hay un tema en el que se perdió y pena de preguntar. Si nadie encuentra ese punto, termina faltando días completos.</p>
<p><strong>Racha de inasistencia.</strong> Varios días seguidos sin venir. Cinco faltas repartidas y cinco seguidas dan el mismo porcentaje, pero quien falta a ratos regresó cada vez, y quien lleva una racha todavía no regresa. Cada día le pesa más que el anterior.</p>
<p><strong>Efecto del día de la semana.</strong> Un plantel con 91% de asistencia puede tener 78% los lunes. El promedio compensa los números, no las clases: quienes faltan cada lunes pierden siempre las mismas. Averigua qué pasa ese día antes de cambiar nada.</p>
<p><strong>Desconexión abrupta.</strong> Alguien que iba bien cae de un mes a otro en todas sus materias. Lo importante es el cambio, y suele tener una causa concreta y reciente.</p>

<h3>Umbrales: actuar antes del límite</h3>
<p>Muchos reglamentos piden 85% de asistencia. En un semestre de 100 días, eso admite 15 faltas. Un umbral no sirve para avisar que alguien lo rebasó, sino para ver hacia dónde va. Quien lleva 6 faltas en el día 30 todavía cumple, pero a ese ritmo terminará con 20. Ese es el momento de hablar, porque aún hay algo que prevenir.</p>
</div>
${reactivoFormativo({
  id: 'm2_umbral',
  pregunta: 'El reglamento admite 15 faltas. ¿Cuándo conviene que el sistema te avise de un estudiante?',
  opciones: [
    'Cuando a su ritmo vaya a pasar de 15, aunque todavía lleve pocas.',
    'Cuando cumpla 15 faltas, para no alarmar a nadie antes de tiempo.',
    'Cuando cierre el semestre, para tener su porcentaje completo y exacto.',
  ],
  correcta: 0,
})}`,
};
