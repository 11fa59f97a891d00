import { llevaA, sinExtension } from './ruta';

/** Marks every entry that leads to this page and opens the groups that hold one. */
export function marcarPaginaActual(): void {
  const actual = location.pathname;
  for (const opcion of document.querySelectorAll('.sidebar-nav-item[href]'))
    opcion.classList.toggle('active', sinExtension(opcion.getAttribute('href') ?? '') === sinExtension(actual));
  for (const subopcion of document.querySelectorAll('.sidebar-dropdown-item[href]')) {
    if (!llevaA(subopcion.getAttribute('href') ?? '', actual)) continue;
    subopcion.classList.add('active');
    subopcion.closest('.sidebar-dropdown')?.classList.add('open', 'has-active-child');
  }
}
