import { getAuthHeaders } from '../comun/cabeceras';
import { cargarBitacora, eliminarRegistro } from './lista';
import { abrirModalRegistro, cerrarModalRegistro } from './registro';

const FUNCIONES = { abrirModalRegistro, cerrarModalRegistro, cargarBitacora, eliminarRegistro, getAuthHeaders };

export type FuncionesDeBitacora = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
