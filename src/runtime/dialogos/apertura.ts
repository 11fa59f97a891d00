import { abrirDialogo } from '../avisos/dialogo';
import { mensajeDe } from '../controles';

let ultima = {};

async function traer<Registro>(pedir: () => Promise<Registro>, esta: object) {
  const { activeElement: boton } = document;
  boton?.setAttribute('aria-busy', 'true');
  try {
    const registro = await pedir().finally(() => boton?.removeAttribute('aria-busy'));
    return ultima === esta ? { registro } : undefined;
  } catch (error) {
    console.warn('[Tesmor] Registro sin abrir:', error);
    if (ultima === esta) await abrirDialogo({ icono: 'error', titulo: 'Error', texto: mensajeDe(error) });
    return undefined;
  }
}

/**
 * Gets the record that a dialog is to show: at once where it is at hand; one that the server is asked for may take a while.
 * Nothing comes back where it is refused, which is said here, and where somebody asked for another record of the page
 * meanwhile.
 */
export function traerParaAbrir<Registro>(registro: Registro | (() => Promise<Registro>)) {
  ultima = {};
  return registro instanceof Function ? traer(registro, ultima) : { registro };
}
