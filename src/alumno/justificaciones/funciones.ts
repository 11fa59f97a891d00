import { verDetalles, verDetallesSeguro } from './historial';

const FUNCIONES = { verDetalles, verDetallesSeguro };

export type FuncionesDeJustificantes = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
