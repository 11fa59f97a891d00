import { mensajeDe } from '../../../runtime/controles';

/**
 * Waits for what was asked for. Where that fails, the person reads so, and then why. Of one call inside another the
 * outer one says what failed.
 */
export async function alCargar<Datos>(pedido: Promise<Datos>, siFalla = 'Error al cargar los datos.'): Promise<Datos> {
  try {
    return await pedido;
  } catch (error) {
    const causa = error instanceof Error && error.cause ? error.cause : error;
    throw new Error(`${siFalla} ${mensajeDe(causa)}`, { cause: causa });
  }
}
