import { FUERA_DEL_MENU } from '../menu/fuera-del-menu';
import type { Permisos } from './permisos';

const SIN_PERMISO = 'No tienes permisos para esta acción';

function permitir(elemento: HTMLElement) {
  elemento.style.display = '';
  elemento.style.pointerEvents = '';
  elemento.classList.remove('tesmor-perm-disabled');
  if (elemento.title === SIN_PERMISO) elemento.removeAttribute('title');
  elemento.toggleAttribute('disabled', false);
}

function deshabilitar(elemento: HTMLElement) {
  elemento.toggleAttribute('disabled', true);
  elemento.classList.add('tesmor-perm-disabled');
  elemento.title = SIN_PERMISO;
  elemento.style.pointerEvents = 'none';
}

const estaEnElMenu = (elemento: Element) => elemento.closest('.tesmor-sidebar, #sidebar') !== null;

/** Hides links to pages that this person can't open, like their entries in the menu. */
function apartarEnlaces(permisos: Permisos) {
  const entradas = [...document.querySelectorAll<HTMLAnchorElement>('#sidebar a[data-permission]')];
  const paginas = entradas.map(({ pathname, dataset }) => [pathname, dataset.permission ?? ''] as const);
  const ajenas = new Set(
    [...paginas, ...Object.entries(FUERA_DEL_MENU)]
      .filter(([, permiso]) => !permisos.hasAlguno(permiso))
      .map(([pagina]) => pagina),
  );
  for (const enlace of document.querySelectorAll<HTMLAnchorElement>('a[href^="/"]'))
    if (!estaEnElMenu(enlace)) enlace.toggleAttribute('data-ajeno', ajenas.has(enlace.pathname));
}

/** Tells whether somebody has the control's one permission, or any of its `data-permission-any`. */
const permite = (permisos: Permisos, { dataset: { permission = '', permissionAny } }: HTMLElement) =>
  permissionAny ? permisos.hasAlguno(permissionAny) : permisos.has(permission);

/** Hides or disables what the person's role forbids on the page. Screens call it again after drawing new controls. */
export function aplicarPermisosALaPagina(): void {
  const permisos = window.TesmorPermissions;
  if (!permisos || permisos.todos) return;
  for (const elemento of document.querySelectorAll<HTMLElement>('[data-permission], [data-permission-any]')) {
    if (estaEnElMenu(elemento)) continue;
    if (permite(permisos, elemento)) permitir(elemento);
    else if (elemento.dataset.permissionAction === 'disable') deshabilitar(elemento);
    else elemento.style.display = 'none';
  }
  apartarEnlaces(permisos);
  console.log('[RBAC] Permisos aplicados a elementos de pagina');
}
