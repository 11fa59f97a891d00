import type { Tienda } from './tienda';

const temas = new Map<string, (tienda: Tienda) => object>();

/** Every topic that keeps records of its own, by name. */
export const TEMAS: ReadonlyMap<string, (tienda: Tienda) => object> = temas;

/**
 * Declares what a topic keeps of each school. It is laid out when somebody first asks and goes when the school begins
 * anew. Figures that are kept notice every change to it: it may be written to like any other record.
 */
export function registrosDeTema<Registros extends object>(nombre: string, sembrar: (tienda: Tienda) => Registros) {
  if (temas.has(nombre)) throw new Error(`the topic ${nombre} is declared twice`);
  const deCadaEscuela = new WeakMap<Tienda, Registros>();
  const leer = (tienda: Tienda): Registros => {
    const registros = deCadaEscuela.get(tienda) ?? sembrar(tienda);
    deCadaEscuela.set(tienda, registros);
    return registros;
  };
  temas.set(nombre, leer);
  return leer;
}
