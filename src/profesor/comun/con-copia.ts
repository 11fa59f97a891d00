import { type Enlace, salidaDe } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { sinConexion } from './dispositivo';

export interface Traido<Dato> {
  datos: Dato;
  /** Why the server did not give it. Then it is what the device remembers of the last time. */
  motivo?: string;
  /** The page that helps then, where asking again does not. */
  salida?: Enlace;
}

/**
 * What the server says. Without a network, or where it refuses or nobody answers, what `recordar` finds on the device;
 * fails where that is nothing either.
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
