import { sinVersion } from '../version-de-archivo';

declare global {
  interface Window {
    /** Modules of the kits on this page, by import name. */
    kits?: Record<string, unknown>;
  }
}

/** Name of the error where the script has come, but for a newer edition of the page than the open one. */
export const OTRA_VERSION = 'OtraVersion';

/** Time limit: some lines bring neither the script nor a failure. The next try begins anew. */
const PLAZO_MS = 60_000;

const cargas = new Map<string, Promise<void>>();

function cargar(direccion: string): Promise<void> {
  return new Promise((lista, fallida) => {
    const guion = document.createElement('script');
    guion.src = direccion;
    const rendirse = () => {
      guion.remove();
      fallida(new Error(`${direccion} not loaded`));
    };
    const plazo = setTimeout(rendirse, PLAZO_MS);
    guion.onload = () => {
      clearTimeout(plazo);
      lista();
    };
    guion.onerror = () => {
      clearTimeout(plazo);
      const laMasNueva = sinVersion(direccion); // the server may have dropped what an open page asks for
      if (laMasNueva === direccion) return rendirse();
      guion.remove();
      cargar(laMasNueva).then(lista, fallida);
    };
    document.head.append(guion);
  });
}

/**
 * Lazy loading of a third-party kit: gives a module of it, after putting the kit on the page when it is not there yet.
 */
export async function traerKit(direccion: string, modulo: string): Promise<unknown> {
  if (!window.kits?.[modulo]) {
    if (!cargas.has(direccion)) cargas.set(direccion, cargar(direccion));
    await cargas.get(direccion)?.catch((error) => {
      cargas.delete(direccion);
      throw error;
    });
  }
  if (!window.kits?.[modulo]) throw Object.assign(new Error(`${direccion} lacks ${modulo}`), { name: OTRA_VERSION });
  return window.kits[modulo];
}
