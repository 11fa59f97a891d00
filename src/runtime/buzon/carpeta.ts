import { type PaginaDeAvisos, POR_PAGINA } from '../datos/avisos';

/** The notices on the screen. The first page of all is stored as it is. */
export interface Carpeta<Aviso> extends PaginaDeAvisos<Aviso> {
  /** Where the next page begins. */
  siguiente: number;
  /** The next page is on its way. */
  ampliandose?: boolean;
}

export interface Marcable {
  id: string;
  leida: boolean;
}

const sinLasDe = <Aviso extends Marcable>(puestas: Aviso[], avisos: Aviso[]): Aviso[] =>
  avisos.filter(({ id }) => !puestas.some((puesta) => puesta.id === id));

/** The next page below these. Notices that came in meanwhile have moved the others on, so some come again. */
export const conLaSiguiente = <Aviso extends Marcable>(
  { avisos }: Carpeta<Aviso>,
  siguiente: Carpeta<Aviso>,
): Carpeta<Aviso> => ({ ...siguiente, avisos: [...avisos, ...sinLasDe(avisos, siguiente.avisos)] });

/** The new first page, and below it what somebody has gone on to read, unless so much has come that it no longer joins. */
export function conLoNuevo<Aviso extends Marcable>(carpeta: Carpeta<Aviso>, primera: Carpeta<Aviso>): Carpeta<Aviso> {
  const avisos = [...primera.avisos, ...sinLasDe(primera.avisos, carpeta.avisos)];
  const nuevas = avisos.length - carpeta.avisos.length;
  return nuevas < POR_PAGINA ? { ...primera, avisos, siguiente: carpeta.siguiente + nuevas } : primera;
}

/** Without an id any unread notice is meant. */
export const estaSinLeer = (aviso: Marcable, id?: string) => !aviso.leida && (id === undefined || aviso.id === id);

export const conLeidas = <Aviso extends Marcable>(
  carpeta: Carpeta<Aviso>,
  sinLeer: number,
  id?: string,
): Carpeta<Aviso> => ({
  ...carpeta,
  sinLeer,
  avisos: carpeta.avisos.map((aviso) => (estaSinLeer(aviso, id) ? { ...aviso, leida: true } : aviso)),
});
