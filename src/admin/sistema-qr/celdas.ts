import { insignia } from '../../runtime/insignia';

export const situacion = (activo: boolean) => (activo ? insignia('Activo', 'ok') : insignia('Inactivo'));
