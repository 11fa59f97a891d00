import { decirError } from '../avisos/decir-error';
import { mensajeDe } from '../controles';

let ultima = {};

/**
 * Gets the record that a dialog is to show, from the server where it has to be asked. Gives nothing where the server
 * refuses, which is said here, and where somebody has asked for another record meanwhile.
 */
export async function traerParaAbrir<Registro>(
  registro: Registro | (() => Promise<Registro>),
): Promise<{ registro: Registro } | undefined> {
  const esta = {};
  ultima = esta;
  if (!(registro instanceof Function)) return { registro };
  const { activeElement: boton } = document;
  boton?.setAttribute('aria-busy', 'true');
  try {
    const traido = await registro().finally(() => boton?.removeAttribute('aria-busy'));
    return ultima === esta ? { registro: traido } : undefined;
  } catch (error) {
    console.warn('[Tesmor] Registro sin abrir:', error);
    if (ultima === esta) await decirError(mensajeDe(error));
    return undefined;
  }
}
