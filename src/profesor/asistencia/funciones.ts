import type { getAuthHeaders } from '../comun/cabeceras';

export interface FuncionesDeAsistencia {
  cargarClasesHoy: () => Promise<unknown>;
  cargarAlumnos: () => Promise<void>;
  getAuthHeaders: typeof getAuthHeaders;
}

export const publicarFunciones = (funciones: FuncionesDeAsistencia): void => void Object.assign(window, funciones);
