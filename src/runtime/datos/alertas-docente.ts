// What the school tells a teacher: the bell of every page and the inbox read the same alerts.
import { pedir } from '../peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../registro';

export interface AlertaDocente {
  id: string;
  tipo: string;
  titulo: string;
  mensaje: string;
  /** When it was sent, else when it happened. */
  fecha: string;
  leida: boolean;
  /** Who sent it: `DIRECTIVO`, `TUTOR`, `ALUMNO`; anything else is the system. */
  rol: string;
  prioridad: string;
  /** Name of an icon, where the alert brings its own. */
  icono: string;
  /** The page that it leads to. It may be anything: see `enlaceSeguro`. */
  url: string;
}

const leerAlerta = (cruda: Registro): AlertaDocente => ({
  id: idDe(cruda.Id),
  tipo: texto(cruda, 'Tipo'),
  titulo: texto(cruda, 'Titulo'),
  mensaje: texto(cruda, 'Mensaje'),
  fecha: texto(cruda, 'FechaEnvio', 'FechaEvento'),
  leida: siNo(cruda, 'Leida'),
  rol: texto(cruda, 'Origen_Rol'),
  prioridad: texto(cruda, 'Prioridad'),
  icono: texto(cruda, 'Icono'),
  url: texto(cruda, 'Url'),
});

interface Filtros {
  limit: number;
  offset?: number;
  categoria?: string;
}

/** The alerts of a category in the server's order, how many it has, and how many are unread in all. */
export const pedirAlertas = (filtros: Filtros) =>
  pedir('/api/profesor-alertas/inbox', {
    filtros: { ...filtros },
    leer: (respuesta) => ({
      avisos: listaDe(respuesta.notificaciones, leerAlerta),
      total: numero(respuesta, 'total') ?? 0,
      sinLeer: numero(respuesta, 'unreadCount') ?? 0,
    }),
  });

/** It arrives also when the alert's link is followed in the same moment. */
export const marcarLeida = (id: string) =>
  pedir(`/api/profesor-alertas/${id}/leida`, { metodo: 'PUT', aunqueSeCierre: true });

export const marcarTodas = () => pedir('/api/profesor-alertas/leida', { metodo: 'PUT' });

/** The same, as the inbox asks for it. */
export const marcarTodasDelBuzon = () => pedir('/api/profesor-alertas/marcar-todas', { metodo: 'PUT' });
