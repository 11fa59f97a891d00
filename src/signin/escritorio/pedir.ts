import { type Pedir, pedir } from '../comun/pedir';
import { plantelActual } from './plantel';

/** Gives the headers with which this page names itself and its institution, whichever host it was opened at. */
export const deEscritorio = () => ({ 'X-Client-Platform': 'desktop', 'X-Tenant-ID': plantelActual() });

/** Asks the institution's own server. */
export const pedirEn =
  (base: () => string): Pedir =>
  (ruta, pedido = {}) =>
    pedir(base() + ruta, { ...pedido, cabeceras: { ...pedido.cabeceras, ...deEscritorio() } });
