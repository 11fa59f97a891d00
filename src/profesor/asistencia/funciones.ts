/** What the plain list offers to others under plain names. */
export interface FuncionesDeAsistencia {
  cargarClasesHoy: () => Promise<unknown>;
  cargarAlumnos: () => Promise<void>;
}

export const publicarFunciones = (funciones: FuncionesDeAsistencia): void => void Object.assign(window, funciones);
