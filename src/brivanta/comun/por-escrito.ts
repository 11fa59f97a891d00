import { html, type Markup } from '../../pages/html';

/** An exercise in writing, with what every choice leads to: the exam also asks about choices that nobody made. */
export const porEscrito = (titulo: string, contenido: Markup): Markup => html`
<details class="curso-tarjeta max-w-176">
<summary class="-m-4 p-4 font-semibold">${titulo}</summary>
<div class="curso-texto">${contenido}
</div>
</details>`;

export const conSigno = (puntos: number): string => (puntos > 0 ? `+${puntos}` : `−${-puntos}`);
