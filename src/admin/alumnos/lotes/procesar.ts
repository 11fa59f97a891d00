import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';

interface Proceso {
  mientras: readonly [titulo: string, texto: string];
  /** Gives what the server says then. */
  hacer: () => Promise<string>;
  hecho: string;
}

/** Changes many records at once while the page waits. Tells whether it was done; why not is told here. */
export async function procesar({ mientras, hacer, hecho }: Proceso): Promise<boolean> {
  const terminar = mostrarEspera(...mientras);
  try {
    mostrarNotificacion(hecho, 'success', { texto: await hacer() });
    return true;
  } catch (error) {
    console.warn('[Tesmor] Lote sin procesar:', error);
    void abrirDialogo({ icono: 'error', titulo: 'Error', texto: mensajeDe(error) });
    return false;
  } finally {
    terminar();
  }
}

export const avisar = (titulo: string, texto: string) => void abrirDialogo({ icono: 'warning', titulo, texto });
