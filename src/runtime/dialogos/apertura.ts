import { decirError } from '../avisos/decir-error';
import { mensajeDe } from '../controles';

let ultima = {};

/**
 * Gets the record that a dialog is to show; one that the server is asked for may take a while. Nothing comes back where it
 * is refused, which is said here, and where somebody asked for another record of the page meanwhile.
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
