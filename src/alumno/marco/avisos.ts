import { crearContador } from '../../shell/avisos/contador';
import { CUENTA_DE_AVISOS } from '../comun/datos/avisos';

export const INSIGNIAS = '#alumno-notif-badge, #nav-alumno-notif-badge';

/** The student's unread notices, on the bell and in the menu. */
export const { actualizar: actualizarBadgeNotificaciones, repetir: repetirConteo } = crearContador({
  direccion: CUENTA_DE_AVISOS,
  insignias: INSIGNIAS,
  cada: 30_000,
});
