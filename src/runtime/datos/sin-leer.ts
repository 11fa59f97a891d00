// How many messages somebody has not read yet, for the bells of the frames.
import { intentar, pedir } from '../peticiones/pedir';
import { numero, type Registro } from '../registro';

/** Where it is asked for. */
export const BANDEJA = {
  personal: '/api/caja-notificaciones/admin-unread-count',
  profesor: '/api/profesor-alertas/unread-count',
};

const leerCuenta = (respuesta: Registro) =>
  respuesta.success === true ? (numero(respuesta, 'count') ?? 0) : undefined;

/** Nothing where the server does not say it. */
export const contarSinLeer = async (bandeja: string): Promise<number | undefined> =>
  (await intentar(bandeja, { leer: leerCuenta })).datos;

/** Has the server look for absences to warn teachers about: they count, too. */
export const evaluarInasistencias = () => pedir('/api/profesor-alertas/evaluar-inasistencias', { metodo: 'POST' });
