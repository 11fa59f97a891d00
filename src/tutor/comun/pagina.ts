import { lugarDelMenu, paginaConMarco } from '../../pages/marco';
import type { Pantalla } from '../../pages/page';

/** A guardian's page. */
export const paginaTutor = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'tutor',
      manifest: '/manifest-tutor.webmanifest',
      menu: lugarDelMenu('tutor-sidebar-container'),
      scripts: ['/js/tesmor-utils.js'],
    },
    pantalla,
  );
