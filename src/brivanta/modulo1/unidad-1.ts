import { html } from '../../pages/html';
import { reactivoFormativo } from '../comun/reactivo-formativo';

export const UNIDAD_1 = {
  titulo: 'Nadie se va de un día para otro',
  contenido: html`
<div class="curso-texto">
<p>En este módulo vas a aprender a ver el abandono antes de que ocurra: qué señales lo anuncian, qué lo empuja desde la escuela, qué lo jala desde fuera y qué puedes hacer tú en los días que siguen a la primera señal.</p>

<h3>El abandono es un proceso</h3>
<p>La baja se firma en un día, pero se prepara durante semanas. Si le preguntas a alguien por qué dejó la escuela, te dará la última razón: «conseguí trabajo», «reprobé Matemáticas». Antes de esa razón hubo casi siempre cuatro pasos que alguien pudo ver:</p>
<ol>
<li><strong>Se desconecta en clase.</strong> Sigue viniendo, pero deja de participar, de preguntar y de entregar.</li>
<li><strong>Falta por partes.</strong> Llega tarde, se salta una materia o un mismo día de la semana.</li>
<li><strong>Falta días enteros.</strong> Dos o tres seguidos. Cuando vuelve no entiende la clase, y eso le da una razón más para faltar.</li>
<li><strong>Deja de venir.</strong> El trámite de baja solo registra lo que ya pasó.</li>
</ol>
<p>Cada paso hace más difícil el regreso. En el primero basta a menudo una plática; en el tercero hay que recuperar además materias, hábitos y confianza. Por eso no conviene esperar a las faltas: el primer aviso es que alguien que participaba dejó de hacerlo.</p>

<h3>Qué dicen las cifras</h3>
<p>En el ciclo 2022-2023 dejó sus estudios 11.2% de los estudiantes de educación media superior del país; un ciclo antes había sido 10.2% (SEP, <cite>Principales cifras del Sistema Educativo Nacional 2023-2024</cite>).</p>
<p>Para entender un porcentaje, conviértelo en personas. En un plantel de 900 estudiantes, 11.2% son unos 100: dos grupos completos de 40 y medio grupo más que en agosto estaban y al terminar el ciclo ya no.</p>
<p>Un promedio tampoco dice dónde ocurre. Por eso la cifra más útil para ti es la del <strong>primer semestre</strong>: de quienes entraron, cuántos no llegaron al segundo. Si entraron 300 y pasaron 258, se fueron 42, es decir, 14%. Compáralos después con todas las bajas del plantel en el ciclo: si fueron 60, siete de cada diez salieron del primer semestre, y ahí es donde más rinde una hora de tutoría.</p>

<h3>La ventana crítica: los primeros 60 días</h3>
<p>Llamamos ventana crítica a los primeros 60 días de clases de quien acaba de entrar. En esas semanas se forman los hábitos de asistencia y los lazos con los demás, y cada estudiante contesta en silencio dos preguntas: si puede con esta escuela y si tiene un lugar en ella. Lo que se atiende entonces no hay que repararlo después.</p>
<ul>
<li><strong>Semana 1.</strong> Apréndete sus nombres, y cuida que cada quien tenga con quién sentarse y a quién pedirle los apuntes.</li>
<li><strong>Semanas 2 y 3.</strong> Dales un <strong>éxito temprano</strong>: una tarea corta que cueste trabajo, que se pueda lograr y que regreses con comentarios. Un examen muy difícil les muestra lo que no saben; un diez regalado no les prueba nada. Lo que buscas es que comprueben, antes del primer parcial, que su esfuerzo da resultado.</li>
<li><strong>Día 30.</strong> Revisa tu lista: quién ha faltado tres veces, quién no entrega, quién trabaja siempre aparte.</li>
<li><strong>Antes del día 60.</strong> Habla con cada una de esas personas, cuando todavía tienen tiempo de recuperarse.</li>
</ul>
</div>
${reactivoFormativo({
  id: 'm1_ultima_razon',
  pregunta: 'Un estudiante deja la escuela y explica que «consiguió trabajo». ¿Qué es lo más probable?',
  opciones: [
    'Que el trabajo sea la única causa, y que sin esa oferta hubiera terminado el semestre.',
    'Que el trabajo sea la última de varias causas, y que antes hubiera señales en clase.',
    'Que el trabajo sea un pretexto, y que la verdadera causa sean sus calificaciones.',
  ],
  correcta: 1,
})}
<div class="curso-texto">
<h3>Por qué alguien se queda</h3>
<p>Para cuidar la permanencia no basta saber por qué se van. Dos modelos explican por qué alguien se queda, y cada uno sirve para algo distinto.</p>
<p><strong>El modelo de integración</strong> te dice dónde mirar. Un estudiante permanece cuando está integrado en dos planos: el académico (entiende, avanza, sus docentes lo conocen) y el social (tiene compañeros, un equipo, alguien que lo espera). Un plano no sustituye al otro. Quien tiene nueve de promedio y come solo todos los días también está en riesgo, y sus calificaciones hacen que nadie lo note. La escuela influye en los dos: decide quién se sienta con quién, qué equipos se forman y cuánto duran.</p>
<p><strong>El modelo de participación e identificación</strong> te dice por dónde empezar. Describe un ciclo: participar trae pequeños logros, los logros hacen que uno se sienta parte de la escuela, y quien se siente parte participa más. El ciclo también gira al revés. Empieza siempre por la participación, porque es lo que puedes provocar mañana con un encargo breve; sentirse parte viene después, y no se consigue con discursos.</p>
<p><strong>El sentido de pertenencia</strong> crece cuando a uno lo necesitan y se nota si falta. Un festival de bienvenida se disfruta y se termina. En cambio, un encargo semanal del que dependa algo en el grupo, como llevar la bitácora del laboratorio o recibir a quien faltó, lo construye todas las semanas.</p>
</div>
${reactivoFormativo({
  id: 'm1_dos_planos',
  pregunta: 'Sofía tiene buenas calificaciones y quiere cambiarse de escuela. ¿Qué revisarías primero?',
  opciones: [
    'Si las materias le quedan fáciles, porque quien se aburre busca otra escuela.',
    'Si su familia piensa mudarse, porque con buenas notas la causa está fuera.',
    'Si tiene con quién estar, porque las calificaciones muestran uno de dos planos.',
  ],
  correcta: 2,
})}`,
};
