import { cargarPerfil, renderPerfil } from './perfil';

const FUNCIONES = { cargarPerfil, renderPerfil };

export type FuncionesDelPerfil = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
