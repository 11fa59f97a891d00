import { porId } from '../../runtime/elementos';
import { pedirTutor } from '../comun/datos/tutores';
import { conTutor, eliminar, type prepararCuenta } from './cuenta';
import { desvincular } from './desvincular';
import type { prepararVinculo } from './vincular';

interface Partes {
  cuenta: ReturnType<typeof prepararCuenta>;
  vinculo: ReturnType<typeof prepararVinculo>;
  recargar: () => unknown;
  exportar: () => Promise<void>;
}

type Id = string | number;

const funciones = ({ cuenta, vinculo, recargar, exportar }: Partes) => ({
  abrirModalNuevoTutor: () => void cuenta.nueva(),
  editarTutor: (id: Id) => void cuenta.editar(String(id)),
  eliminarTutor: (id: Id) => eliminar(String(id), recargar),
  abrirModalVincular: (idTutor: Id) => void vinculo.abrir(() => pedirTutor(String(idTutor))),
  seleccionarAlumnoVincular: (id: Id, nombre: string) => vinculo.elegir({ id: String(id), nombre, control: '' }),
  desvincularAlumno: (idTutor: Id, idAlumno: Id) =>
    conTutor(String(idTutor), async (tutor) => {
      const id = String(idAlumno);
      const hijo = tutor.hijos.find((uno) => uno.id === id) ?? { id, nombre: '' };
      if (await desvincular(tutor, hijo)) void recargar();
    }),
  exportarExcelTutores: exportar,
  limpiarFiltros: () => porId('filtros', HTMLFormElement).reset(),
});

/** Functions that this page offers to others under plain names. */
export type FuncionesDeTutores = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
