// Counts the messages that somebody has not read yet, for the bells of the frames.
import { type Envio, intentar, pedir } from '../peticiones/pedir';
import { numero, type Registro } from '../registro';

/** Addresses that tell the count, by who asks. */
export const BANDEJA_DEL_PERSONAL = '/api/caja-notificaciones/admin-unread-count';
export const BANDEJA_DEL_PROFESOR = '/api/profesor-alertas/unread-count';
export const BANDEJA_DEL_TUTOR = '/api/notifications/unread-count';

export interface SinLeer {
  cuenta: number;
  /** The newest notice, read or not; 0 where the server doesn't name it. */
  ultimo: number;
}

const leerCuenta = (respuesta: Registro): SinLeer | undefined =>
  respuesta.success === true
    ? { cuenta: numero(respuesta, 'unreadCount', 'count') ?? 0, ultimo: numero(respuesta, 'lastId') ?? 0 }
    : undefined;

/** Asks how many are unread. Gives nothing where the server does not say it. */
export const contarSinLeer = async (bandeja: string, filtros?: Envio['filtros']): Promise<SinLeer | undefined> =>
  (await intentar(bandeja, { filtros, leer: leerCuenta })).datos;

/** Has the server look for absences to warn teachers about, which count as unread, too. */
export const evaluarInasistencias = () => pedir('/api/profesor-alertas/evaluar-inasistencias', { metodo: 'POST' });
