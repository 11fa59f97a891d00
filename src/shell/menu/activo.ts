import { esEstrecha } from '../disposicion';
import { llevaA, sinExtension } from './ruta';

/** This page's entry; in the folded menu, and where the group was closed, the button of its group. */
const ACTUAL = '.sidebar-nav :is(.active, .has-active-child > .sidebar-dropdown-btn)';

/** Scrolls the menu, where it is long, until this page's entry is in view. */
export const mostrarPaginaActual = (): void => {
  requestAnimationFrame(() =>
    [...document.querySelectorAll(ACTUAL)]
      .filter((entrada) => entrada.getClientRects().length > 0)
      .at(-1)
      ?.scrollIntoView({ block: 'nearest' }),
  );
};

/** Marks every entry that leads to this page, opens the groups that hold one, and shows it. */
export function marcarPaginaActual(): void {
  const actual = location.pathname;
  for (const opcion of document.querySelectorAll('.sidebar-nav-item[href]'))
    opcion.classList.toggle('active', sinExtension(opcion.getAttribute('href') ?? '') === sinExtension(actual));
  for (const subopcion of document.querySelectorAll('.sidebar-dropdown-item[href]')) {
    if (!llevaA(subopcion.getAttribute('href') ?? '', actual)) continue;
    subopcion.classList.add('active');
    subopcion.closest('.sidebar-dropdown')?.classList.add('open', 'has-active-child');
  }
  if (!esEstrecha()) mostrarPaginaActual(); // a closed drawer shows it when it opens
}
