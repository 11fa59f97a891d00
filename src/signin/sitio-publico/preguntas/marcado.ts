import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

const PREGUNTAS = [
  [
    '¿Qué equipo necesita la escuela?',
    'Un navegador actual. Los docentes y los alumnos pueden usar su propio celular. La entrada con huella necesita, además, un lector conectado a una computadora con Windows.',
  ],
  [
    '¿Funciona sin internet?',
    'El pase de lista, la bitácora y la captura de calificaciones se guardan en el celular del docente y se envían cuando vuelve la conexión. Las consultas muestran la última copia y dicen de cuándo es.',
  ],
  [
    '¿Tenemos que capturar de nuevo a todos los alumnos?',
    'No. Las listas de alumnos se importan desde una hoja de cálculo, y los horarios desde un documento.',
  ],
  [
    '¿Quién ve los datos de un alumno?',
    'El alumno, sus tutores vinculados, los docentes de sus clases y el personal con permiso para ello. El administrador general puede entrar al portal de otra persona para ayudarle.',
  ],
  [
    '¿Las familias tienen que instalar algo?',
    'No. El portal se abre en el navegador. Quien quiera recibir avisos como notificación los activa en su celular.',
  ],
] as const;

export const preguntas = html`
<section id="preguntas" class="sitio-renglon sitio-seccion">
<header data-aos><h2>Lo que suelen preguntar</h2></header>
<div class="sitio-lista">${PREGUNTAS.map(
  ([pregunta, respuesta], i) => html`
<div class="faq-item"><h3><button type="button" class="faq-question" aria-expanded="false" aria-controls="respuesta-${i}"><span class="sitio-clave num">${i + 1}</span><span class="flex-1">${pregunta}</span><span class="contents text-xl">${icono('keyboard_arrow_down')}</span></button></h3>
<div id="respuesta-${i}" class="faq-answer"><p>${respuesta}</p></div></div>`,
)}</div>
</section>`;
