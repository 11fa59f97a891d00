// School cycles as lists offer them.
import { haTerminado } from '../../runtime/datos/ciclo-de-hoy';
import { hoy } from '../../runtime/formato/fecha';
import type { Ciclo } from './datos/ciclos';

/** Names a cycle. One that is over says so, though nobody has switched it off: nobody writes into last year by mistake. */
export function nombreDeCiclo(uno: Ciclo, siSigue: 'Actual' | 'Activo'): string {
  const nombre = uno.nombre || uno.id;
  if (haTerminado(uno, hoy())) return `${nombre} (Terminado)`;
  return uno.activo ? `${nombre} (${siSigue})` : nombre;
}
