import type { Pantalla } from '../../pages/page';
import { menuLateral, paginaConMarco } from '../../shell/marco-de-pagina';
import { MENU_PERSONAL } from '../../shell/menu/opciones';
import { permisoDelPersonal } from '../../shell/menu/permiso';

/** Puts a staff screen into the portal's frame, with its menu, its permission and the common scripts. */
export const paginaPersonal = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'staff',
      manifest: '/manifest.json',
      menu: menuLateral(MENU_PERSONAL, pantalla.path),
      permiso: permisoDelPersonal(pantalla.path),
      scripts: ['/js/tesmor-utils.js', '/js/lib/tesmor-bridge.js', '/js/layout-common.js'],
    },
    pantalla,
  );

export const AL_PANEL = { href: '/admin/dashboard.html', ayuda: 'Volver al panel principal' };
