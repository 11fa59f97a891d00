import { menuLateral, paginaConMarco } from '../../pages/marco';
import type { Pantalla } from '../../pages/page';

/** A staff page. */
export const paginaPersonal = (pantalla: Pantalla) =>
  paginaConMarco(
    { portal: 'staff', manifest: '/manifest.json', menu: menuLateral, scripts: ['/js/tesmor-utils.js'] },
    pantalla,
  );
