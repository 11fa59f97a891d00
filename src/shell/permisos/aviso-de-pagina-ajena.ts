import { html, render } from 'lit-html';
import { icono } from '../../runtime/icono';
import { inicioDelPortal } from '../inicio-del-portal';

/** The notice has a title of its own, since the page's is hidden with the rest. */
const aviso = () => html`
  <div class="tesmor-empty">
    ${icono('lock')}
    <h1>Esta sección no está disponible para tu cuenta</h1>
    <p class="text-sm">Si la necesitas para tu trabajo, pide el permiso a la administración de tu plantel.</p>
    <a class="tesmor-btn is-primary" href=${inicioDelPortal()}>Ir al inicio</a>
  </div>`;

/** Puts a notice in place of a page that somebody has opened by its address without being allowed to use it. */
export function cerrarPaginaAjena(): void {
  const pagina = document.querySelector('main');
  for (const parte of pagina?.querySelectorAll<HTMLElement>(':scope > :not(#tesmor-top-panel)') ?? [])
    parte.style.display = 'none';
  const lugar = document.createElement('section');
  lugar.className = 'tesmor-card';
  render(aviso(), lugar);
  pagina?.append(lugar);
}
