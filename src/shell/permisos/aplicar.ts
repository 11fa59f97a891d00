import { pedirPermisos } from '../../runtime/datos/permisos';
import { filtrarMenu, recordarMenu, soltarMenuRecordado } from './menu';
import { cerrarSiEsAjena } from './pagina-ajena';
import { Permisos } from './permisos';

/** Loads the script for the page's own controls, which roles with full access never need. */
function cargarPermisosDeControles() {
  if (document.querySelector('script[src*="tesmor-permissions"]')) return;
  const script = document.createElement('script');
  script.src = '/js/tesmor-permissions.js';
  document.head.append(script);
}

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
  cargarPermisosDeControles();
}

/**
 * Applies what the person's role may use to the menu, the page and its controls. Without an answer all of it stays: the
 * server refuses what is forbidden, the menu only spares people the way there.
 */
export async function applySidebarPermissions(): Promise<void> {
  if (!/^\/(admin|profesor)\//.test(location.pathname)) return;
  const permisos = await traerPermisos();
  soltarMenuRecordado();
  if (permisos) {
    aplicar(permisos);
    await cerrarSiEsAjena(permisos);
  }
  document.dispatchEvent(new Event('tesmor:permissions-settled'));
}
