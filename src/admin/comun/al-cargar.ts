import { mensajeDe } from '../../runtime/controles';

/** Waits for what a list asked for. Where that fails, its place says so, and then why. */
export async function alCargar<Datos>(pedido: Promise<Datos>): Promise<Datos> {
  try {
    return await pedido;
  } catch (error) {
    throw new Error(`Error al cargar los datos. ${mensajeDe(error)}`, { cause: error });
  }
}
