import { html, type Markup } from './html';
import type { Page, Pantalla } from './page';

interface Marco extends Pick<Page, 'portal' | 'manifest' | 'scripts'> {
  /** Where the portal's menu goes. */
  menu: Markup;
}

/** A page inside its portal's frame. The menu and the top panel have their room here; the frame's scripts fill them. */
export const paginaConMarco = (marco: Marco, pantalla: Pantalla): Page => ({
  path: pantalla.path,
  title: pantalla.title,
  portal: marco.portal,
  manifest: marco.manifest,
  scripts: [...marco.scripts, ...(pantalla.scripts ?? [])],
  styles: ['/css/tesmor-floating-ui.css', ...(pantalla.styles ?? [])],
  body: html`
${marco.menu}
<main class="tesmor-main">
<div id="tesmor-top-panel" class="tesmor-top-panel tesmor-hero-top-strip"></div>
${pantalla.contenido}
</main>`,
});

/** The menu of staff and teacher pages, with the layer behind its drawer. */
export const menuLateral = html`
<aside id="sidebar" class="tesmor-sidebar" aria-label="Menú principal"></aside>
<div id="sidebar-overlay" class="sidebar-overlay"></div>`;
