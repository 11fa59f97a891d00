import { crearContador } from '../../shell/avisos/contador';

export const INSIGNIAS = '#alumno-notif-badge, #nav-alumno-notif-badge';

/** The student's unread notices, on the bell and in the menu. */
export const { actualizar: actualizarBadgeNotificaciones, repetir: repetirConteo } = crearContador({
  direccion: '/api/alumno/notificaciones/unread-count',
  insignias: INSIGNIAS,
  cada: 30_000,
});
