// Alerts from the school to a teacher. The bell of every page and the inbox read the same ones.
import { pedir } from '../peticiones/pedir';
import { type FiltrosDeAvisos, leerPaginaDeAvisos } from './avisos';

export const pedirAlertas = (filtros: FiltrosDeAvisos) =>
  pedir('/api/profesor-alertas/inbox', { filtros: { ...filtros }, leer: leerPaginaDeAvisos });

/** Marks an alert as read, also when its link is followed in the same moment. */
export const marcarLeida = (id: string) =>
  pedir(`/api/profesor-alertas/${id}/leida`, { metodo: 'PUT', aunqueSeCierre: true });

export const marcarTodas = () => pedir('/api/profesor-alertas/leida', { metodo: 'PUT' });

/** Marks all as read at the address that the inbox uses. */
export const marcarTodasDelBuzon = () => pedir('/api/profesor-alertas/marcar-todas', { metodo: 'PUT' });
