import { html, type Markup } from '../../pages/html';
import type { Page } from '../../pages/page';
import { AULA } from './modulos';

interface PaginaDelCurso extends Pick<Page, 'path' | 'title' | 'scripts' | 'bodyClass'> {
  /** Buttons at the bar's end. */
  acciones?: Markup;
  contenido: Markup;
}

/** A page of the course behind its sign-in. */
export const paginaDelCurso = ({ acciones, contenido, ...pagina }: PaginaDelCurso): Page => ({
  ...pagina,
  portal: 'brivanta',
  styles: ['/brivanta/css/brivanta-theme.css'],
  body: html`
<header class="curso-barra">
<div class="curso-ancho">
<a class="marca" href="${AULA}"><img src="/IMG/LOGO.png" alt="" width="36" height="36">Brivanta</a>
${acciones}
</div>
</header>
<main class="curso-ancho">${contenido}
</main>`,
});
