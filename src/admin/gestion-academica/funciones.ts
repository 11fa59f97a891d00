import type { CatalogoDePantalla } from '../comun/catalogo';

type Partes = Record<'grados' | 'grupos' | 'turnos' | 'tiposPeriodo', CatalogoDePantalla>;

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
  /** Takes a type as the server writes it. */
  abrirModalTipoPeriodo: (tipo?: { Id_Tipo_Periodo: string | number }) => tiposPeriodo.abrir(tipo?.Id_Tipo_Periodo),
  editarTipoPeriodo: tiposPeriodo.abrir,
  eliminarTipoPeriodo: tiposPeriodo.eliminar,
});

export type FuncionesDeGestionAcademica = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
