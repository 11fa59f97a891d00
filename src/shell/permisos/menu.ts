import { CLAVE } from '../../runtime/sesion/claves';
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

const selectorDe = ({ dataset: { permission, permissionGroup } }: HTMLElement) =>
  permissionGroup ? `[data-permission-group="${permissionGroup}"]` : `#sidebar [data-permission="${permission}"]`;

/** Remembers what is hidden now: the next page of this tab leaves it out before it has asked the server. */
export function recordarMenu(): void {
  const entradas = document.querySelectorAll<HTMLElement>('#sidebar :is([data-permission], [data-permission-group])');
  const ocultas = [...entradas].filter(({ style }) => style.display === 'none');
  sessionStorage.setItem(CLAVE.menuOculto, [...new Set(ocultas.map(selectorDe))].join(', '));
}

/** Forgets what was hidden: from here on the server's answer counts, or the whole menu where there is none. */
export function soltarMenuRecordado(): void {
  document.getElementById('tesmor-menu-oculto')?.remove();
  sessionStorage.removeItem(CLAVE.menuOculto);
}
