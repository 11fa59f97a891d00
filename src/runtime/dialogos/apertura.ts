import { decirError } from '../avisos/decir-error';
import { mensajeDe } from '../controles';
import { dialogosDeLaPagina, hayDialogoDelKit, seMuestra } from './abierto';

let ultima = {};

const abiertos = () => dialogosDeLaPagina().filter(seMuestra);

/**
 * Begins to open something that has to be asked for first. Gives a function that tells whether it may still open: not
 * once somebody has gone on to something else.
 */
export function empezarAAbrir(): () => boolean {
  const esta = {};
  ultima = esta;
  const antes = abiertos();
  const trasPregunta = hayDialogoDelKit(); // the one that led here is still closing
  return () =>
    ultima === esta && (trasPregunta || !hayDialogoDelKit()) && abiertos().every((uno) => antes.includes(uno));
}

/**
 * Gets the record that a dialog is to show, from the server where it has to be asked. Gives nothing where the server
 * refuses, which is said here, and where somebody has gone on to something else meanwhile.
 */
export async function traerParaAbrir<Registro>(
  registro: Registro | (() => Promise<Registro>),
): Promise<{ registro: Registro } | undefined> {
  const sePuedeAbrir = empezarAAbrir();
  if (!(registro instanceof Function)) return { registro };
  const { activeElement: boton } = document;
  boton?.setAttribute('aria-busy', 'true');
  try {
    const traido = await registro().finally(() => boton?.removeAttribute('aria-busy'));
    return sePuedeAbrir() ? { registro: traido } : undefined;
  } catch (error) {
    console.warn('[Tesmor] Registro sin abrir:', error);
    if (sePuedeAbrir()) await decirError(mensajeDe(error));
    return undefined;
  }
}
