import { getAuthHeaders } from '../comun/cabeceras';
import { cargarBitacora, eliminarRegistro } from './lista';
import { abrirModalRegistro, cerrarModalRegistro } from './registro';

const FUNCIONES = { abrirModalRegistro, cerrarModalRegistro, cargarBitacora, eliminarRegistro, getAuthHeaders };

/** Functions that callers outside of this repository use. */
export type FuncionesDeBitacora = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
