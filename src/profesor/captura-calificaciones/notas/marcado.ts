import { html } from '../../../pages/html';

/** The place for the students' marks, with what the keyboard does there. */
export const lugarDeNotas = (id: string) => html`
<p id="${id}-teclas" class="teclas-de-notas">Con el teclado: Tab o ↓ para la siguiente calificación, → para los comentarios del alumno.</p>
<div id="${id}" class="tesmor-room" role="group" aria-label="Calificaciones" aria-describedby="${id}-teclas"></div>`;
