// Notices from the school to somebody. The inboxes of all portals get the same records.
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../registro';

export interface Aviso {
  id: string;
  tipo: string;
  titulo: string;
  mensaje: string;
  /** Moment at which it was sent, else at which it happened. */
  fecha: string;
  leida: boolean;
  /** Role of the sender: `DIRECTIVO`, `PROFESOR`, `TUTOR`, `ALUMNO`; anything else is the system. */
  rol: string;
  /** `critical`, `high`; anything else is normal. */
  prioridad: string;
  /** Name of an icon, where the notice brings its own. */
  icono: string;
  /** The page that it leads to. It may be anything: see `enlaceSeguro`. */
  url: string;
  /** Id of the child whom a guardian's notice is about; empty where that is nobody in particular. */
  alumno?: string;
  /** The child's name, where its reader would not know. */
  sobre?: string;
}

/** The category that leaves nothing out. */
export const TODAS = 'all';

export const POR_PAGINA = 20;

export interface PaginaDeAvisos<Uno = Aviso> {
  avisos: Uno[];
  total: number;
  /** Number of unread notices, whatever their category. */
  sinLeer: number;
}

export interface FiltrosDeAvisos {
  limit: number;
  offset?: number;
  categoria?: string;
}

export const leerAviso = (crudo: Registro): Aviso => ({
  id: idDe(crudo.Id),
  tipo: texto(crudo, 'Tipo'),
  titulo: texto(crudo, 'Titulo'),
  mensaje: texto(crudo, 'Mensaje'),
  fecha: texto(crudo, 'FechaEnvio', 'FechaEvento'),
  leida: siNo(crudo, 'Leida'),
  rol: texto(crudo, 'Origen_Rol'),
  prioridad: texto(crudo, 'Prioridad'),
  icono: texto(crudo, 'Icono'),
  url: texto(crudo, 'Url'),
});

/** Reads a page of notices, the newest first. */
export const leerPaginaDeAvisos = (respuesta: Registro, leer = leerAviso): PaginaDeAvisos => ({
  avisos: listaDe(respuesta.notificaciones ?? respuesta.notifications, leer),
  total: numero(respuesta, 'total') ?? 0,
  sinLeer: numero(respuesta, 'unreadCount') ?? 0,
});
