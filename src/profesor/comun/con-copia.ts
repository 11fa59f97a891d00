import { type Enlace, salidaDe } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { sinConexion } from './dispositivo';

export interface Traido<Dato> {
  datos: Dato;
  /** Why the server did not answer. Then `datos` are the device's copy of its last answer. */
  motivo?: string;
  /** Leads to the page that helps, where asking again does not. */
  salida?: Enlace;
}

/**
 * Asks the server, with a cache to fall back on: without a network, and where the server refuses or doesn't answer, it
 * gives what `recordar` finds on the device. Fails where that is nothing.
 */
export async function traerConCopia<Dato>(
  preguntar: () => Promise<Dato>,
  recordar: () => Promise<Dato | null | undefined>,
): Promise<Traido<Dato>> {
  const guardados = sinConexion() ? await recordar() : null;
  if (guardados) return { datos: guardados, motivo: 'Sin conexión.' };
  try {
    return { datos: await preguntar() };
  } catch (error) {
    const datos = await recordar();
    if (!datos) throw error;
    console.warn('[Tesmor] Se muestra la copia del dispositivo:', error);
    return { datos, motivo: mensajeDe(error), salida: salidaDe(error) };
  }
}
