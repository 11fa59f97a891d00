// State of the gate's feed, and what follows from each answer.
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { dosCifras } from '../../../runtime/formato/texto';
import { type Entrada, type PaginaDeEntradas, POR_PAGINA } from '../../comun/datos/accesos-en-vivo';

export interface Feed {
  dia: string;
  /** Number of the latest request for the list. Answers to earlier ones don't count. */
  pregunta: number;
  estaLeido: boolean;
  /** Events, the newest first. */
  entradas: readonly Entrada[];
  total: number;
  /** Number of events before the next page. */
  siguiente: number;
  /** Time of the newest event of all kinds; nothing while nobody has asked for all of them. */
  hasta?: string;
  /** Keys of all events seen today, also under other filters. */
  vistas: ReadonlySet<string>;
  /** Events that came in since the list was asked for: the answer may lack them. */
  recientes: readonly Entrada[];
  /** Absences that have left the list. They come back once a class misses the student. */
  desmentidas: readonly Entrada[];
}

const MEDIANOCHE = '00:00:00';
/** Hour at which a school day begins: nobody comes earlier, even with clocks that are two hours apart. */
const EMPIEZA_A_LAS = 3;

/** Gives the school day by the device's clock. */
export function diaEscolar(ahora: Date): string {
  const inicio = new Date(ahora);
  inicio.setHours(ahora.getHours() - EMPIEZA_A_LAS);
  return formatearFechaInput(inicio);
}

/** Begins the feed of a day. Answers to requests before `pregunta` belong to another day. */
export const nuevoFeed = (dia: string, pregunta = 0): Feed => ({
  dia,
  pregunta,
  estaLeido: false,
  entradas: [],
  total: 0,
  siguiente: 0,
  vistas: new Set(),
  recientes: [],
  desmentidas: [],
});

/** Tells events from each other: they have no id. */
export const claveDe = ({ control, alumno, tipo, hora }: Entrada): string => [control || alumno, tipo, hora].join('|');

const sin = (entradas: readonly Entrada[], otras: readonly Entrada[]): Entrada[] => {
  const claves = new Set(otras.map(claveDe));
  return entradas.filter((una) => !claves.has(claveDe(una)));
};

const masTarde = (hasta = MEDIANOCHE, entradas: readonly Entrada[] = []): string =>
  [hasta, ...entradas.map(({ hora }) => hora)].sort().at(-1) ?? hasta;

const conVistas = ({ vistas }: Feed, entradas: readonly Entrada[]) => new Set([...vistas, ...entradas.map(claveDe)]);

/** Notes that the list is being asked for, from its first page on. */
export const alPedir = (feed: Feed): Feed => ({ ...feed, pregunta: feed.pregunta + 1, recientes: [] });

/** Takes the first page. A filtered one doesn't tell how late the newest event is. */
export function conPrimera(feed: Feed, pregunta: number, pagina: PaginaDeEntradas, estaFiltrada: boolean): Feed {
  if (pregunta !== feed.pregunta) return feed;
  const recientes = sin(feed.recientes, pagina.entradas);
  return {
    ...feed,
    estaLeido: true,
    entradas: [...recientes, ...pagina.entradas],
    total: pagina.total + recientes.length,
    siguiente: POR_PAGINA,
    hasta: estaFiltrada ? feed.hasta : masTarde(feed.hasta, pagina.entradas),
    vistas: conVistas(feed, pagina.entradas),
    desmentidas: [],
  };
}

/** Adds a page. New events have moved the others on: some come again. */
export function conOtra(feed: Feed, pregunta: number, { entradas, total }: PaginaDeEntradas): Feed {
  if (pregunta !== feed.pregunta) return feed;
  return {
    ...feed,
    entradas: [...feed.entradas, ...sin(entradas, feed.entradas)],
    total,
    siguiente: feed.siguiente + POR_PAGINA,
    vistas: conVistas(feed, entradas),
  };
}

/** Adds the events since the last time. At first those are the whole day's, and none is new. */
export function conLlegadas(feed: Feed, llegadas: readonly Entrada[]): { feed: Feed; nuevas: number } {
  const nuevas = feed.hasta === undefined ? [] : llegadas.filter((una) => !feed.vistas.has(claveDe(una)));
  return {
    nuevas: nuevas.length,
    feed: {
      ...feed,
      entradas: [...nuevas, ...feed.entradas],
      recientes: [...nuevas, ...feed.recientes],
      total: feed.total + nuevas.length,
      hasta: masTarde(feed.hasta, llegadas),
      vistas: conVistas(feed, llegadas),
    },
  };
}

const esFalta = ({ tipo }: Entrada) => tipo === 'FALTA';

export const hayFaltas = ({ entradas, desmentidas }: Feed): boolean => desmentidas.length > 0 || entradas.some(esFalta);

/**
 * Takes the absences as they stand now. Who has come since, or sat in class, has none any more; of others the family
 * has been told. Where there are more than the answer has, nobody's is taken away.
 */
export function conFaltas(feed: Feed, { entradas, total }: PaginaDeEntradas): Feed {
  const vigentes = new Map(entradas.map((una) => [claveDe(una), una]));
  const alDia = (una: Entrada) => vigentes.get(claveDe(una)) ?? una;
  if (entradas.length < total) return { ...feed, entradas: feed.entradas.map(alDia) };
  const todas = [...sin(feed.desmentidas, feed.entradas), ...feed.entradas];
  const desmentidas = todas.filter((una) => esFalta(una) && !vigentes.has(claveDe(una)));
  const quedan = sin(todas, desmentidas).map(alDia);
  const mas = quedan.length - feed.entradas.length;
  return { ...feed, entradas: quedan, desmentidas, total: feed.total + mas, siguiente: feed.siguiente + mas };
}

/** Gives a second before the last event: another one may have come in the same second. */
export function desdeCuando({ hasta = MEDIANOCHE }: Feed): string {
  const [horas = 0, minutos = 0, segundos = 0] = hasta.split(':').map(Number);
  const antes = Math.max(0, horas * 3600 + minutos * 60 + segundos - 1);
  return [Math.floor(antes / 3600), Math.floor(antes / 60) % 60, antes % 60].map(dosCifras).join(':');
}

export const hayMas = ({ siguiente, total }: Feed): boolean => siguiente < total;
