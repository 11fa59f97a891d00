import { menuLateral, paginaConMarco } from '../../pages/marco';
import type { Pantalla } from '../../pages/page';

/** A teacher's page. */
export const paginaProfesor = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'profesor',
      manifest: '/manifest.json',
      menu: menuLateral,
      scripts: ['/js/tesmor-utils.js', '/js/lib/tesmor-bridge.js'],
    },
    pantalla,
  );
