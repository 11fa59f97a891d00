import { cargarBitacora, eliminarRegistro } from './lista';
import { abrirModalRegistro, cerrarModalRegistro } from './registro';

const FUNCIONES = { abrirModalRegistro, cerrarModalRegistro, cargarBitacora, eliminarRegistro };

/** What the behaviour log offers to others under plain names. */
export type FuncionesDeBitacora = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
