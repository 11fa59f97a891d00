export const SUPERVISION = 'vista-supervision';
export const ACCESOS = 'vista-torniquetes';
