import type { Pantalla } from '../../pages/page';
import { menuLateral, paginaConMarco } from '../../shell/marco-de-pagina';
import { MENU_TUTOR } from './menu';

/** A guardian's page. */
export const paginaTutor = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'tutor',
      manifest: '/manifest-tutor.webmanifest',
      menu: menuLateral(MENU_TUTOR, pantalla.path),
      scripts: ['/js/tesmor-utils.js', '/js/lib/tesmor-bridge.js', '/js/layout-common.js'],
    },
    pantalla,
  );
