import { lugarDelMenu, paginaConMarco } from '../../pages/marco';
import type { Pantalla } from '../../pages/page';

/** A student's page. */
export const paginaAlumno = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'alumno',
      manifest: '/manifest-alumno.webmanifest',
      menu: lugarDelMenu('sidebar-container'),
      scripts: ['/js/tesmor-utils.js', '/js/lib/tesmor-bridge.js'],
    },
    pantalla,
  );
