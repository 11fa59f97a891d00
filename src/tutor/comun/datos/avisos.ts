// Notices from the school to a guardian.
import { prepararLecturas } from '../../../runtime/buzon/lecturas';
import { leerAlumno } from '../../../runtime/datos/alumno';
import {
  type Aviso,
  type FiltrosDeAvisos,
  leerAviso,
  leerPaginaDeAvisos,
  type PaginaDeAvisos,
} from '../../../runtime/datos/avisos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { type Registro, texto } from '../../../runtime/registro';
import { idDelHijo } from '../hijo';
import { hijoEn, nombrarHijos, sobreElHijo } from '../hijo-del-aviso';
import { duenoDeLaSesion } from '../perfil-guardado';

const RAIZ = '/api/notifications';

/** Emojis, with the characters that join and colour them. */
const EMOJIS =
  /[\u{1F1E0}-\u{1F1FF}\u{1F300}-\u{1F64F}\u{1F680}-\u{1F6FF}\u{1F900}-\u{1F9FF}\u{1FA00}-\u{1FAFF}\u{2600}-\u{27BF}]|[\u{FE00}-\u{FE0F}]|\u{200D}|\u{20E3}/gu;

const sinEmojis = (escrito: string) => escrito.replace(EMOJIS, '').trim();

function prioridadDe({ tipo, prioridad }: Aviso): string {
  if (tipo === 'FALTA_LIMITE') return 'critical';
  return tipo === 'FALTA' && prioridad !== 'critical' ? 'high' : prioridad;
}

/** Reads a notice. Its date is the event's: parents want to know when it happened. */
export function leerAvisoDeTutor(crudo: Registro): Aviso {
  const aviso = leerAviso(crudo);
  const alumno = leerAlumno(crudo).id || hijoEn(aviso.url);
  return {
    ...aviso,
    alumno,
    url: sobreElHijo(aviso.url, alumno),
    titulo: sinEmojis(aviso.titulo),
    mensaje: sinEmojis(aviso.mensaje),
    fecha: texto(crudo, 'FechaEvento', 'FechaEnvio'),
    prioridad: prioridadDe(aviso),
  };
}

/** Asks for notices as the server has them: some that were read here may still be unread there. No child means all. */
async function preguntar(filtros: FiltrosDeAvisos & { unreadOnly?: 'true' }, idAlumnado = ''): Promise<PaginaDeAvisos> {
  const pagina = await pedir(RAIZ, {
    filtros: { ...filtros, idAlumnado },
    leer: (respuesta) => leerPaginaDeAvisos(respuesta, leerAvisoDeTutor),
  });
  return { ...pagina, avisos: await nombrarHijos(pagina.avisos) };
}

/** Asks for the latest notices, about every child. */
export const pedirUltimos = (): Promise<PaginaDeAvisos> => preguntar({ limit: 10 });
export const pedirSinLeer = (): Promise<PaginaDeAvisos> => preguntar({ limit: 10, unreadOnly: 'true' });

const marcar = (id: string) => ({ direccion: `${RAIZ}/${id}/read`, metodo: 'PUT', aunqueSeCierre: true }) as const;

const marcarTodas = () => ({ direccion: `${RAIZ}/read-all`, metodo: 'PUT' }) as const;

/** Keeps which notices of each child have been read. */
export const lecturas = prepararLecturas({
  nombre: 'lecturas-tutor',
  clave: 'tesmor_tutor_notif_pending_reads',
  dueno: duenoDeLaSesion,
  alumno: idDelHijo,
  pedir: preguntar,
  marcar,
  marcarTodas,
});

/** Asks for notices about the page's child. */
export const pedirAvisos = async (filtros: FiltrosDeAvisos): Promise<PaginaDeAvisos> =>
  lecturas.sobreponer(await preguntar(filtros, idDelHijo()));

/** Marks a notice as read, at once or not at all, whichever child it is about. */
export function marcarLeido(id: string) {
  const { direccion, ...envio } = marcar(id);
  return pedir(direccion, envio);
}

/** Marks all notices as read, of every child, at once or not at all. */
export function marcarTodosLeidos() {
  const { direccion, ...envio } = marcarTodas();
  return pedir(direccion, envio);
}

/** Has the school's notices sent to this browser from now on. */
export const registrarNavegador = (subscription: PushSubscription) =>
  pedir('/api/notifications/subscribe', { cuerpo: { subscription } });
