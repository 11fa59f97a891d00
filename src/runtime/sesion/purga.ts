import { preferencias } from '../plataforma/telefono';
import type { Clave } from './claves';
import { sesionCompartida } from './compartida';
import { borrarLocal, leerLocal } from './local';

async function purgar(delNavegador: readonly Clave[], delTelefono: readonly Clave[]): Promise<boolean> {
  const telefono = preferencias();
  // Removes all at once: whoever signs in meanwhile writes after the last removal has been asked for.
  const borradas = delTelefono.map(async (clave) => telefono?.borrar(clave));
  delNavegador.forEach(borrarLocal);
  const resultados = await Promise.allSettled(borradas);
  for (const fallida of resultados.filter(({ status }) => status === 'rejected'))
    console.warn('[AUTH] Error purgando Preferences:', fallida);
  return resultados.every(({ status }) => status === 'fulfilled') && !delNavegador.some(leerLocal);
}

/**
 * Removes what is left of a closed session. Tells whether all of it is gone; a key that stays does not keep the others.
 */
export function purgarSesion(delNavegador: readonly Clave[], delTelefono: readonly Clave[]): Promise<boolean> {
  const pagina = sesionCompartida();
  const purga = purgar(delNavegador, delTelefono);
  pagina.purga = Promise.all([pagina.purga, purga]);
  return purga;
}
