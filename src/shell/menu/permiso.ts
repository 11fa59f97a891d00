import { FUERA_DEL_MENU } from './fuera-del-menu';
import { MENU_PERSONAL, type Menu, type Opcion } from './opciones';
import { llevaA } from './ruta';

/** Gives every entry of a menu, those of its groups too. */
export const entradasDe = (menu: Menu): Opcion[] => menu.flatMap((una) => ('opciones' in una ? una.opciones : una));

/** Gives the permission that the menu asks of who opens this page. */
export const permisoDe = (menu: Menu, ruta: string): string | undefined =>
  entradasDe(menu).find(({ href }) => llevaA(href, ruta))?.permiso;

/** Gives the permission that a staff page asks of who opens it. */
export const permisoDelPersonal = (ruta: string): string | undefined =>
  FUERA_DEL_MENU[ruta] ?? permisoDe(MENU_PERSONAL, ruta);
