import type { FastifyRequest } from 'fastify';
import { inTimeZone } from '../../../src/velmar-app/engine/clock';
import { portadorDe } from '../../acceso/identidad';
import type { Escuela, Peticion } from '../../area';
import { Rechazo } from '../../respuestas';
import type { Persona } from '../../tienda/velmar/persona';
import type { Velmar } from '../../tienda/velmar/velmar';
import { idDe } from '../leer';

export const GALLETA_VELMAR = 'tesmor_velmar_token';

/** Finds the token of a request: the app sends it, the legal pages bring the cookie alone. */
export const tokenDeVelmar = (peticion: FastifyRequest): string =>
  portadorDe(peticion) ?? peticion.cookies[GALLETA_VELMAR] ?? '';

export const personaDe = (velmar: Velmar, peticion: FastifyRequest) => velmar.leer(tokenDeVelmar(peticion));

function exigirPersona(velmar: Velmar, peticion: FastifyRequest): Persona {
  const persona = personaDe(velmar, peticion);
  if (!persona) throw new Rechazo('SESION_INVALIDA', 'Tu sesión de Velmar terminó. Inicia sesión de nuevo.');
  return persona;
}

/** Reads the person's time zone; where none is named, or one that nobody knows, the server's own counts. */
function zonaDe({ peticion, consulta }: Peticion): string | undefined {
  const zona = peticion.headers['x-time-zone'] ?? consulta.zonaHoraria;
  try {
    return zona ? Intl.DateTimeFormat('es-MX', { timeZone: String(zona) }).resolvedOptions().timeZone : undefined;
  } catch {
    return undefined;
  }
}

interface PeticionPropia extends Omit<Peticion, 'quien' | 'params'> {
  params: { id?: string };
  persona: Persona;
}

/**
 * Answers addresses of the companion app, for whoever is signed in there, by that person's clock. No school has a say
 * in them.
 */
export const rutasPropias =
  ({ ruta, velmar }: Escuela) =>
  (metodo: 'GET' | 'POST' | 'PUT' | 'DELETE', camino: string, responder: (peticion: PeticionPropia) => unknown) =>
    ruta(metodo, `/api/velmar${camino}`, 'publico', (peticion) =>
      inTimeZone(zonaDe(peticion), () => responder({ ...peticion, persona: exigirPersona(velmar, peticion.peticion) })),
    );

/** Finds one of somebody's own records; others' count as missing. */
export function leerPropio<Uno>(lista: readonly Uno[], clave: keyof Uno, id: unknown, nombre: string): Uno {
  const registro = lista.find((uno) => uno[clave] === idDe(id));
  if (!registro) throw new Rechazo('NO_ENCONTRADO', `${nombre} ya no existe.`);
  return registro;
}
