import { traer } from '../../../runtime/peticiones/pedir';
import { Env } from '../entorno';

const PLAZO_MS = 60_000;
/** A week of classes and students takes a weak line a while. */
const PLAZO_DEL_PAQUETE_MS = 120_000;

/**
 * Asks for something that the device is to keep. Teachers do so where the signal is about to end: each request has its
 * own long time, and goes out as the engine knows the teacher.
 */
export const pedirParaGuardar = (direccion: string, plazo = PLAZO_MS): Promise<Response> =>
  traer(Env.resolveApiUrl(direccion), { cabeceras: Env.getAuthHeaders({ Accept: 'application/json' }), plazo });

/** The teacher's whole week, as the server sends it. */
export const pedirPaquete = () =>
  pedirParaGuardar('/api/profesor-asistencia/offline-sync-package', PLAZO_DEL_PAQUETE_MS);
