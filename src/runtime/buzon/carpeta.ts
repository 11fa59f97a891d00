import { type PaginaDeAvisos, POR_PAGINA } from '../datos/avisos';

/** The notices on the screen. The device keeps the first page of all categories in this form. */
export interface Carpeta<Aviso> extends PaginaDeAvisos<Aviso> {
  /** Number of the notice with which the next page begins. */
  siguiente: number;
  ampliandose?: boolean;
}

export interface Marcable {
  id: string;
  leida: boolean;
}

const sinLasDe = <Aviso extends Marcable>(puestas: Aviso[], avisos: Aviso[]): Aviso[] =>
  avisos.filter(({ id }) => !puestas.some((puesta) => puesta.id === id));

/** Adds the next page below these. Notices that came in meanwhile have moved the others on, so some come again. */
export const conLaSiguiente = <Aviso extends Marcable>(
  { avisos }: Carpeta<Aviso>,
  siguiente: Carpeta<Aviso>,
): Carpeta<Aviso> => ({ ...siguiente, avisos: [...avisos, ...sinLasDe(avisos, siguiente.avisos)] });

/** Puts the new first page above what somebody has gone on to read, unless so much has come that it no longer joins. */
export function conLoNuevo<Aviso extends Marcable>(carpeta: Carpeta<Aviso>, primera: Carpeta<Aviso>): Carpeta<Aviso> {
  const avisos = [...primera.avisos, ...sinLasDe(primera.avisos, carpeta.avisos)];
  const nuevas = avisos.length - carpeta.avisos.length;
  return nuevas < POR_PAGINA ? { ...primera, avisos, siguiente: avisos.length } : primera;
}

/** Whether this notice is unread, and is the one with the id, where there is one. */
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
