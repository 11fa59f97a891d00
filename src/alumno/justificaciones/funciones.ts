import { verDetalles, verDetallesSeguro } from './historial';

const FUNCIONES = { verDetalles, verDetallesSeguro };

/** What this page offers to others under plain names. */
export type FuncionesDeJustificantes = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
