// Two people may charge the same students at the same time: only one of them does.
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import type { Resultado } from './generar';
import type { Revision } from './pasos';

export const generadosPorOtro = ({ totalDuplicados }: Revision): Resultado => ({
  ...{ generados: 0, omitidos: totalDuplicados, total: 0 },
  mensaje: 'No se generó ningún cargo de nuevo.',
});

/** The server refuses a lot of which nobody is left. One that breaks down refuses nothing. */
export async function siNoSeAdelantaOtro(
  pedido: Promise<Resultado>,
  releer: () => Promise<Revision>,
): Promise<Resultado> {
  try {
    return await pedido;
  } catch (error) {
    const seNiega = error instanceof PeticionRechazada && error.estado < 500;
    const ahora = seNiega ? await releer().catch(() => undefined) : undefined;
    if (ahora?.totalElegibles === 0) return generadosPorOtro(ahora);
    throw error;
  }
}
