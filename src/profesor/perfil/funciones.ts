import { cargarPerfil, renderPerfil } from './perfil';

const FUNCIONES = { cargarPerfil, renderPerfil };

/** Functions that callers outside of this repository use. */
export type FuncionesDelPerfil = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
