import { cargarPerfil, renderPerfil } from './perfil';

const FUNCIONES = { cargarPerfil, renderPerfil };

/** What this page offers to others under plain names. */
export type FuncionesDelPerfil = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
