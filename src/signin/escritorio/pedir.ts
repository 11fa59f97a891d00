import { type Pedir, pedir } from '../comun/pedir';
import { plantelActual } from './plantel';

/** What this page says of itself, whichever host it was opened at. */
export const deEscritorio = () => ({ 'X-Client-Platform': 'desktop', 'X-Tenant-ID': plantelActual() });

/** Asks the institution's own server. */
export const pedirEn =
  (base: () => string): Pedir =>
  (ruta, pedido = {}) =>
    pedir(base() + ruta, { ...pedido, cabeceras: { ...pedido.cabeceras, ...deEscritorio() } });
