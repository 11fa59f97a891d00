/*
 * Builds the section that walks through one school day as fixed markup. The same list is mapped
 * twice, into cards and into hour buttons, so both share one index. The starting state is written
 * into the markup too.
 */
import { html } from '../../../pages/html';

const JORNADA = [
  ['06:50', 'Puerta', 'El alumno muestra su credencial y entra. Su familia recibe el aviso.'],
  ['07:00', 'Primera clase', 'El docente abre la lista, que ya sabe quién entró al plantel y quién no.'],
  ['09:40', 'Un permiso', 'Un alumno sale al sanitario y su tiempo fuera del salón corre a la vista.'],
  ['11:00', 'Dirección', 'La alerta temprana señala a quien empieza a faltar, antes de que deje de venir.'],
  ['12:40', 'Calificaciones', 'El docente captura la actividad del día y el promedio se calcula solo.'],
  ['14:00', 'Caja y salida', 'La caja hace su corte, los alumnos salen y las familias lo saben.'],
] as const;

/**
 * Counts from the start of the list: indexes 0, 1 and 2, the cards of 06:50, 07:00 and 09:40, get
 * the class visible.
 */
const VISIBLES = 3;

/**
 * data-index ties a button to its card: 2 is the button 09:40 and the third card.
 */
export const jornada = html`
<section id="jornada" class="sitio-renglon sitio-seccion">
<header data-aos><h2>Un día de clases con Tesmor</h2></header>
<div id="trajectoryCarousel">
<ol id="trajectoryTrack">${JORNADA.map(
  ([hora, titulo, texto], i) =>
    html`<li class="trajectory-card${i < VISIBLES && ' visible'}"><span class="hora num">${hora}</span><h3>${titulo}</h3><p>${texto}</p></li>`,
)}</ol>
<div class="horas" role="group" aria-label="Hora del día">${JORNADA.map(
  ([hora], i) =>
    html`<button type="button" class="trajectory-dot num${i === 0 && ' active'}" data-index="${i}" aria-pressed="${String(i === 0)}">${hora}</button>`,
)}</div>
</div>
</section>`;
