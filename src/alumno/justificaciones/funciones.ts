import { verDetalles, verDetallesSeguro } from './historial';

const FUNCIONES = { verDetalles, verDetallesSeguro };

/** Functions that callers outside of this repository find on the page. */
export type FuncionesDeJustificantes = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
