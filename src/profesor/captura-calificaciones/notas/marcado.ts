import { html } from '../../../pages/html';

/** Says what the keyboard does among the students' marks. */
export const teclasDeNotas = (id: string) => html`
<p id="${id}-teclas" class="teclas-de-notas">Con el teclado: Tab o ↓ para la siguiente calificación, → para los comentarios del alumno.</p>`;

/** The place for the students' marks. */
export const lugarDeNotas = (id: string) => html`
<div id="${id}" class="tesmor-room" role="group" aria-label="Calificaciones" aria-describedby="${id}-teclas"></div>`;
