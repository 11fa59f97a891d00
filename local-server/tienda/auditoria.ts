// The log: who has signed in, what the staff have changed, and what was refused.
import type { Cuenta } from '../modelo/tipos';
import { Rechazo } from '../respuestas';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

export interface Suceso {
  tipo: string;
  severidad: 'Info' | 'Warning' | 'Error' | 'Critical';
  usuario: string;
  recurso: string;
  exitoso: boolean;
  momento: Date;
}

const ENTRADA = 'Inicio de sesión';
const ERRONEA = 'Contraseña incorrecta';
const CAMBIOS: Record<string, string> = {
  POST: 'Registro',
  PUT: 'Cambio',
  PATCH: 'Cambio',
  DELETE: 'Eliminación',
};

/** Addresses that people use for themselves: they change nothing at the school. */
const PROPIAS = /^\/api\/(v2\/auth|auth|login|logout|notifications|caja-notificaciones|chat|dashboard)/;

const MINUTO = 60_000;

/** The log's entries, the newest first. */
export const registroDe = registrosDeTema('auditoría', sembrarManana);

/** Has the staff sign in one after the other this morning; one of them needs a second try. */
function sembrarManana({ usuarios, siembra }: Tienda): Suceso[] {
  const hace = (minutos: number) => new Date(siembra.getTime() - minutos * MINUTO);
  const entradas = [...usuarios.values()].map(
    ({ Nom_Usuario }, lugar): Suceso => ({
      tipo: ENTRADA,
      severidad: 'Info',
      usuario: Nom_Usuario,
      recurso: 'personal',
      exitoso: true,
      momento: hace(20 + 11 * lugar),
    }),
  );
  const [primera] = entradas.slice(-1);
  if (!primera) return [];
  const fallida = { recurso: ERRONEA, exitoso: false, momento: hace(21 + 11 * entradas.length) };
  return [...entradas, { ...primera, severidad: 'Warning', ...fallida }];
}

const anotar = (tienda: Tienda, suceso: Omit<Suceso, 'momento'>) =>
  registroDe(tienda).unshift({ ...suceso, momento: tienda.reloj.ahora() });

export const anotarEntrada = (tienda: Tienda, { usuario, portal }: Pick<Cuenta, 'usuario' | 'portal'>) =>
  anotar(tienda, { tipo: ENTRADA, severidad: 'Info', usuario, recurso: portal, exitoso: true });

export const anotarContrasenaErronea = (tienda: Tienda, usuario: string) =>
  anotar(tienda, { tipo: ENTRADA, severidad: 'Warning', usuario, recurso: ERRONEA, exitoso: false });

/** Answers a request, and logs what staff changed with it, or that somebody may not. */
export function anotando<Respuesta>(
  tienda: Tienda,
  quien: Cuenta | undefined,
  direccion: string,
  responder: () => Respuesta,
): Respuesta {
  const [metodo = '', camino = ''] = direccion.split(' ');
  const tipo = CAMBIOS[metodo];
  if (!tipo || !quien || PROPIAS.test(camino)) return responder();
  const suceso = { tipo, usuario: quien.usuario, recurso: camino.split('/')[2]?.replaceAll('-', ' ') ?? '' };
  try {
    const respuesta = responder();
    if (quien.portal === 'personal') anotar(tienda, { ...suceso, severidad: 'Info', exitoso: true });
    return respuesta;
  } catch (error) {
    if (error instanceof Rechazo && error.codigo === 'SIN_PERMISO')
      anotar(tienda, { ...suceso, severidad: 'Error', exitoso: false });
    throw error;
  }
}
