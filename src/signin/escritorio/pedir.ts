import { type Pedir, pedir } from '../comun/pedir';

export const DE_ESCRITORIO = { 'X-Client-Platform': 'desktop' };

/** Asks the institution's own server. */
export const pedirEn =
  (base: () => string): Pedir =>
  (ruta, pedido = {}) =>
    pedir(base() + ruta, { ...pedido, cabeceras: { ...pedido.cabeceras, ...DE_ESCRITORIO } });
