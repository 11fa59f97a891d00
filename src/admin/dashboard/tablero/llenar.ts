import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { cargarJuntos } from '../../../runtime/listas/cargar-juntos';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** The server answered, and won't say. */
export const esNegativa = (error: unknown): boolean => error instanceof PeticionRechazada && error.estado === 200;

const llenos = new Set<string>();

/**
 * Fills the places of cards that share an answer, each named by its id, and the next time fills them anew: until then,
 * and without an answer, they show what they have.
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
  /** Of the card's place. */
  id: string;
  pedir: () => Promise<Datos>;
  dibujar: (datos: Datos) => unknown;
  /** What the card says without an answer. */
  siFalla: string;
}

/** The same for a card that has an answer of its own. */
export const llenar = <Datos>({ id, pedir, dibujar, siFalla }: Tarjeta<Datos>): Promise<void> =>
  llenarJuntos(
    () =>
      pedir().catch((cause: unknown) => {
        throw new Error(siFalla, { cause });
      }),
    { [id]: dibujar },
  );
