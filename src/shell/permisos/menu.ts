import type { Permisos } from './permisos';

const ENTRADAS = '.sidebar-nav-item[data-permission], .tesmor-hero-session-bar [data-permission]';

const mostrar = (elemento: HTMLElement, visible: boolean) => {
  elemento.style.display = visible ? '' : 'none';
  return visible;
};

const permite = (permisos: Permisos, { dataset }: HTMLElement) => permisos.hasAlguno(dataset.permission ?? '');

/** Leaves in the menu only what the person may use, and no group without an entry. */
export function filtrarMenu(permisos: Permisos) {
  for (const entrada of document.querySelectorAll<HTMLElement>(ENTRADAS)) mostrar(entrada, permite(permisos, entrada));
  for (const grupo of document.querySelectorAll<HTMLElement>('.sidebar-dropdown')) {
    const opciones = [...grupo.querySelectorAll<HTMLElement>('.sidebar-dropdown-item[data-permission]')];
    const visibles = opciones.filter((opcion) => mostrar(opcion, permite(permisos, opcion)));
    if (opciones.length) mostrar(grupo, visibles.length > 0);
  }
}
