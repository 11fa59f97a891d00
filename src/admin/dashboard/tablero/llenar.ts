import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { cargarJuntos } from '../../../runtime/listas/cargar-juntos';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** Tells whether the server answered, but has nothing to say. */
export const esNegativa = (error: unknown): boolean => error instanceof PeticionRechazada && error.estado === 200;

const llenos = new Set<string>();

/**
 * Fills the places of cards that share an answer, by their ids. Filled ones keep what they show until there is another.
 */
export async function llenarJuntos<Datos>(
  pedir: () => Promise<Datos>,
  dibujos: Record<string, (datos: Datos) => unknown>,
): Promise<void> {
  const [primero = ''] = Object.keys(dibujos);
  if (llenos.has(primero)) return recargar(porId(primero));
  llenos.add(primero);
  return cargarJuntos(pedir, dibujos);
}

interface Tarjeta<Datos> {
  /** Id of the card's place. */
  id: string;
  pedir: () => Promise<Datos>;
  dibujar: (datos: Datos) => unknown;
  /** Text of the card without an answer. */
  siFalla: string;
}

/** Fills a card that has an answer of its own. */
export const llenar = <Datos>({ id, pedir, dibujar, siFalla }: Tarjeta<Datos>): Promise<void> =>
  llenarJuntos(
    () =>
      pedir().catch((cause: unknown) => {
        throw new Error(siFalla, { cause });
      }),
    { [id]: dibujar },
  );
