import type { prepararCiclos } from './lista';

interface Partes {
  ciclos: ReturnType<typeof prepararCiclos>;
  editar: () => void;
}

const funciones = ({ ciclos, editar }: Partes) => ({
  seleccionarCiclo: ciclos.elegir,
  activarCiclo: ciclos.activar,
  eliminarCiclo: ciclos.eliminar,
  editarCicloSeleccionado: editar,
});

export type FuncionesDeCiclos = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
