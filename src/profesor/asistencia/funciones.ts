import type { getAuthHeaders } from '../comun/cabeceras';

/** What the plain list offers to others under plain names. */
export interface FuncionesDeAsistencia {
  cargarClasesHoy: () => Promise<unknown>;
  cargarAlumnos: () => Promise<void>;
  getAuthHeaders: typeof getAuthHeaders;
}

export const publicarFunciones = (funciones: FuncionesDeAsistencia): void => void Object.assign(window, funciones);
