import type { Pantalla } from '../../pages/page';
import { menuLateral, paginaConMarco } from '../../shell/marco-de-pagina';
import { MENU_PROFESOR } from '../../shell/menu/opciones';

export const paginaProfesor = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'profesor',
      manifest: '/manifest.json',
      menu: menuLateral(MENU_PROFESOR, pantalla.path),
      scripts: [
        '/js/tesmor-utils.js',
        '/js/lib/tesmor-bridge.js',
        '/js/profesor/tesmor-offline-profesor.js', // before the frame's: its database takes a moment to open
        '/js/layout-common.js',
      ],
    },
    { ...pantalla, styles: ['/css/profesor/offline-mobile.css', ...(pantalla.styles ?? [])] },
  );
