import { crearContador } from '../../shell/avisos/contador';
import { CUENTA_DE_AVISOS, lecturas } from '../comun/datos/avisos';
import { INSIGNIAS } from '../comun/insignias';

/** Shows the number of unread notices on the bell and in the menu. */
export const { actualizar: actualizarBadgeNotificaciones, repetir: repetirConteo } = crearContador({
  direccion: CUENTA_DE_AVISOS,
  insignias: INSIGNIAS,
  cada: 30_000,
  descontar: lecturas.descontar,
  anunciar: ({ cuenta }) =>
    dispatchEvent(new CustomEvent('tesmor:alumno-unread-count', { detail: { unreadCount: cuenta } })),
});
