import { html, render } from 'lit-html';
import { icono } from '../../runtime/icono';
import { inicioDelPortal } from '../inicio-del-portal';

/** In place of the page's own title, which is hidden with the rest. */
const aviso = () => html`
  <div class="tesmor-empty">
    ${icono('lock')}
    <h1>Esta sección no está disponible para tu cuenta</h1>
    <p class="text-sm">Si la necesitas para tu trabajo, pide el permiso a la administración de tu plantel.</p>
    <a class="tesmor-btn is-primary" href=${inicioDelPortal()}>Ir al inicio</a>
  </div>`;

/** Who opens a page by its address without being allowed to use it reads so in place of what the server refuses. */
export function cerrarPaginaAjena(): void {
  const pagina = document.querySelector('main');
  for (const parte of pagina?.querySelectorAll<HTMLElement>(':scope > :not(#tesmor-top-panel)') ?? [])
    parte.style.display = 'none';
  const lugar = document.createElement('section');
  lugar.className = 'tesmor-card';
  render(aviso(), lugar);
  pagina?.append(lugar);
}
