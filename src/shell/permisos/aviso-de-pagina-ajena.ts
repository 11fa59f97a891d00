import { html, nothing, render } from 'lit-html';
import { icono } from '../../runtime/icono';

/** The notice has a title of its own, since the page's is hidden with the rest. */
const aviso = (inicio?: string) => html`
  <div class="tesmor-empty">
    ${icono('lock')}
    <h1>Esta sección no está disponible para tu cuenta</h1>
    <p class="text-sm">Si la necesitas para tu trabajo, pide el permiso a la administración de tu plantel.</p>
    ${inicio ? html`<a class="tesmor-btn is-primary" href=${inicio}>Ir al inicio</a>` : nothing}
  </div>`;

/**
 * Puts a notice in place of a page that somebody has opened by its address without being allowed to use it. `inicio`:
 * the page on which they may begin.
 */
export function cerrarPaginaAjena(inicio?: string): void {
  const pagina = document.querySelector('main');
  for (const parte of pagina?.querySelectorAll<HTMLElement>(':scope > :not(#tesmor-top-panel)') ?? [])
    parte.style.display = 'none';
  const lugar = document.createElement('section');
  lugar.className = 'tesmor-card';
  render(aviso(inicio), lugar);
  pagina?.append(lugar);
}
