import type { Cabeceras } from '../peticiones/cabeceras';
import { traer } from '../peticiones/pedir';

/** Asks a portal's part of the server whose session this is. A refusal says something too; nothing is no answer. */
export const preguntarQuienEs = (
  portal: 'alumno' | 'profesor' | 'tutor',
  cabeceras?: Cabeceras,
): Promise<Response | undefined> => traer(`/api/auth-${portal}/verify`, { cabeceras }).catch(() => undefined);
