import type { Menu, Opcion } from './opciones';
import { llevaA } from './ruta';

/** Every entry of a menu, those of its groups too. */
export const entradasDe = (menu: Menu): Opcion[] => menu.flatMap((una) => ('opciones' in una ? una.opciones : una));

/** What the menu asks of who opens this page. */
export const permisoDe = (menu: Menu, ruta: string): string | undefined =>
  entradasDe(menu).find(({ href }) => llevaA(href, ruta))?.permiso;
