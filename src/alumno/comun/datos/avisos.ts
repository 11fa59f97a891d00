// The school's notices to a student.
import { prepararLecturas } from '../../../runtime/buzon/lecturas';
import { type FiltrosDeAvisos, leerPaginaDeAvisos, type PaginaDeAvisos } from '../../../runtime/datos/avisos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { duenoDeLaSesion } from './perfil';

const RAIZ = '/api/alumno/notificaciones';

/** Address that gives the number of unread notices. */
export const CUENTA_DE_AVISOS = `${RAIZ}/unread-count`;

/** Asks for notices as the server has them, which may not know yet what was read here. */
const preguntar = (filtros: FiltrosDeAvisos): Promise<PaginaDeAvisos> =>
  pedir(RAIZ, { filtros: { ...filtros }, leer: leerPaginaDeAvisos });

export const lecturas = prepararLecturas({
  nombre: 'lecturas',
  clave: 'tesmor_alumno_notif_pending_reads',
  dueno: duenoDeLaSesion,
  pedir: preguntar,
  marcar: (id) => ({ direccion: `${RAIZ}/${id}/leida`, metodo: 'PUT', aunqueSeCierre: true }),
  marcarTodas: () => ({ direccion: `${RAIZ}/marcar-todas`, metodo: 'PUT' }),
});

export const pedirAvisos = async (filtros: FiltrosDeAvisos): Promise<PaginaDeAvisos> =>
  lecturas.sobreponer(await preguntar(filtros));
