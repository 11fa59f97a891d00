import type { CatalogoDePantalla } from './catalogo';
import type { prepararTiposPeriodo } from './tipos-periodo';

interface Partes {
  grados: CatalogoDePantalla;
  grupos: CatalogoDePantalla;
  turnos: CatalogoDePantalla;
  tiposPeriodo: ReturnType<typeof prepararTiposPeriodo>;
}

const funciones = ({ grados, grupos, turnos, tiposPeriodo }: Partes) => ({
  abrirModalGrado: grados.abrir,
  editarGrado: grados.abrir,
  eliminarGrado: grados.eliminar,
  abrirModalGrupo: grupos.abrir,
  editarGrupo: grupos.abrir,
  eliminarGrupo: grupos.eliminar,
  abrirModalTurno: turnos.abrir,
  editarTurno: turnos.abrir,
  eliminarTurno: turnos.eliminar,
  abrirModalTipoPeriodo: tiposPeriodo.abrir,
  editarTipoPeriodo: (id: string | number) => tiposPeriodo.editar(String(id)),
  eliminarTipoPeriodo: (id: string | number) => tiposPeriodo.eliminar(String(id)),
});

/** What this page offers to others under plain names. */
export type FuncionesDeGestionAcademica = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
