import type { Clave } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { adoptar } from '../adoptar';
import { traerMenu } from './traer-menu';

interface MenuGuardado {
  contenedor: HTMLElement;
  /** Addresses that serve the menu; the next one is asked when one fails. */
  direcciones: string[];
  /** Key under which the device keeps its last copy. */
  copia: Clave;
  /** Runs whenever a menu has been put in place. */
  alPoner: () => void;
}

async function pedirMenu(direcciones: string[]): Promise<string> {
  for (const direccion of direcciones) {
    try {
      return await traerMenu(direccion);
    } catch (error) {
      console.warn('[Menú] No llegó:', error);
    }
  }
  return '';
}

/** Shows the device's copy of the menu at once, and the served one if it differs: stale-while-revalidate. */
export async function ponerMenuGuardado({ contenedor, direcciones, copia, alPoner }: MenuGuardado): Promise<void> {
  const poner = (marcado: string) => {
    contenedor.replaceChildren(...adoptar(marcado));
    alPoner();
  };
  const guardado = leerLocal(copia);
  if (guardado) poner(guardado);
  const servido = await pedirMenu(direcciones);
  if (!servido || servido === guardado) return;
  guardarLocal(copia, servido);
  poner(servido);
}
