// School cycles as lists offer them.
import { empezo, haTerminado } from '../../runtime/datos/ciclo-de-hoy';
import { hoy } from '../../runtime/formato/fecha';
import { type Ciclo, pedirCiclos } from './datos/ciclos';
import type { PorCrear } from './por-crear';

/**
 * Names a cycle. One that is over says so, though nobody has switched it off: nobody writes into last year by mistake.
 */
export function nombreDeCiclo(uno: Ciclo, siSigue: 'Actual' | 'Activo'): string {
  const nombre = uno.nombre || uno.id;
  if (haTerminado(uno, hoy())) return `${nombre} (Terminado)`;
  return uno.activo ? `${nombre} (${siSigue})` : nombre;
}

/** Tells whether a school year is over and no other is active: until then no class can be planned. */
export function faltaElSiguiente(ciclos: readonly Ciclo[] = []): boolean {
  const termino = (uno: Ciclo) => haTerminado(uno, hoy());
  return ciclos.some(termino) && !ciclos.some((uno) => uno.activo && !termino(uno));
}

/** Asks whether it is so. Where no answer comes, nobody is told. */
export const preguntarSiFalta = async (): Promise<boolean> => faltaElSiguiente(await pedirCiclos().catch(() => []));

/** Names what about the school years leaves a day without classes. */
export function loQueFaltaDe(ciclos: readonly Ciclo[]): PorCrear | undefined {
  if (!ciclos.length) return 'ciclos';
  if (faltaElSiguiente(ciclos)) return 'cicloSiguiente';
  return ciclos.some((uno) => empezo(uno, hoy()) && !haTerminado(uno, hoy())) ? undefined : 'cicloPorEmpezar';
}

/** Asks why there are no classes today. Where no answer comes, nobody is told. */
export const sinClasesPor = (): Promise<PorCrear | undefined> => pedirCiclos().then(loQueFaltaDe, () => undefined);
