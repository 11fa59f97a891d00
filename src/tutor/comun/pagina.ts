import type { Pantalla } from '../../pages/page';
import { lugarDelMenu, paginaConMarco } from '../../shell/marco-de-pagina';

export const paginaTutor = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'tutor',
      manifest: '/manifest-tutor.webmanifest',
      menu: lugarDelMenu('tutor-sidebar-container'),
      scripts: [
        '/js/tesmor-utils.js',
        '/js/lib/tesmor-bridge.js',
        '/js/layout-common.js',
        '/js/tutor/tutor-layout.js',
        '/js/tutor/notifications-manager.js',
      ],
    },
    pantalla,
  );
