import { conModulo } from '../../runtime/con-modulo';
import { pedirPermisos } from '../../runtime/datos/permisos';
import { recordarMenu, soltarMenuRecordado } from './menu-recordado';
import { Permisos } from './permisos';

const ENTRADAS = '.sidebar-nav-item[data-permission], .tesmor-hero-session-bar [data-permission]';

const mostrar = (elemento: HTMLElement, visible: boolean) => {
  elemento.style.display = visible ? '' : 'none';
  return visible;
};

const permite = (permisos: Permisos, { dataset }: HTMLElement) => permisos.hasAlguno(dataset.permission ?? '');

function filtrarMenu(permisos: Permisos) {
  for (const entrada of document.querySelectorAll<HTMLElement>(ENTRADAS)) mostrar(entrada, permite(permisos, entrada));
  for (const grupo of document.querySelectorAll<HTMLElement>('.sidebar-dropdown')) {
    const opciones = [...grupo.querySelectorAll<HTMLElement>('.sidebar-dropdown-item[data-permission]')];
    const visibles = opciones.filter((opcion) => mostrar(opcion, permite(permisos, opcion)));
    if (opciones.length) mostrar(grupo, visibles.length > 0);
  }
}

/** Controls of the page itself are the enforcer's concern; roles with full access never need it. */
function cargarCumplimiento() {
  if (document.querySelector('script[src*="tesmor-permissions"]')) return;
  const script = document.createElement('script');
  script.src = '/js/tesmor-permissions.js';
  document.head.append(script);
}

const cerrarPagina = conModulo(
  () => import('./pagina-ajena'),
  ({ cerrarPaginaAjena }) => cerrarPaginaAjena(),
);

/** Pages without an entry in the menu name what they need. */
const esAjena = (permisos: Permisos) => {
  const pagina = document.querySelector<HTMLElement>('main[data-permiso]');
  return pagina !== null && !permisos.hasAlguno(pagina.dataset.permiso ?? '');
};

async function traerPermisos(): Promise<Permisos | undefined> {
  try {
    const suyos = await pedirPermisos();
    return suyos && new Permisos(suyos.roleId, suyos.permissions);
  } catch (error) {
    console.warn(
      'RBAC: No se pudieron cargar permisos, mostrando sidebar completo:',
      error instanceof Error ? error.message : error,
    );
    return undefined;
  }
}

function aplicar(permisos: Permisos) {
  window.TesmorPermissions = permisos;
  if (permisos.todos) {
    console.log('[RBAC] Acceso completo (Rol 1)');
    return;
  }
  const { roleId, permissions } = permisos;
  console.log('[RBAC] Aplicando permisos para rol', roleId);
  filtrarMenu(permisos);
  recordarMenu();
  document.dispatchEvent(new CustomEvent('tesmor:permissions-loaded', { detail: { roleId, permissions } }));
  cargarCumplimiento();
}

/**
 * Shows of the menu what the person's role may use, and tells the page. Without an answer the whole menu stays:
 * the server refuses what is forbidden, the menu only spares people the way there.
 */
export async function applySidebarPermissions(): Promise<void> {
  if (!/^\/(admin|profesor)\//.test(location.pathname)) return;
  const permisos = await traerPermisos();
  soltarMenuRecordado();
  if (permisos) aplicar(permisos);
  if (permisos && esAjena(permisos)) await cerrarPagina();
  document.dispatchEvent(new Event('tesmor:permissions-settled'));
}
