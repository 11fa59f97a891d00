// Tells staff when a colleague was quicker to charge the same students.
import { fueRechazado } from '../../../runtime/una-vez/noticia';
import type { Resultado } from './generar';
import type { Revision } from './pasos';

export const generadosPorOtro = ({ totalDuplicados }: Revision): Resultado => ({
  generados: 0,
  omitidos: totalDuplicados,
  total: 0,
  mensaje: 'No se generó ningún cargo de nuevo.',
});

/**
 * Waits for a batch. If it is refused since nobody is left to charge, a colleague has charged them all: no failure.
 */
export async function siNoSeAdelantaOtro(
  pedido: Promise<Resultado>,
  releer: () => Promise<Revision>,
): Promise<Resultado> {
  try {
    return await pedido;
  } catch (error) {
    const ahora = fueRechazado(error) ? await releer().catch(() => undefined) : undefined;
    if (ahora?.totalElegibles === 0) return generadosPorOtro(ahora);
    throw error;
  }
}
