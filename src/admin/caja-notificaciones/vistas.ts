/** Ids of the panels of the page's two tabs. */
export const SUPERVISION = 'vista-supervision';
export const ACCESOS = 'vista-torniquetes';
