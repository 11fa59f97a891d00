import type { CatalogoDePantalla } from '../../comun/catalogo';
import { alternarValor } from './catalogos';

type Partes = Record<'metodos' | 'cajas' | 'descuentos' | 'montos', CatalogoDePantalla>;

const funciones = ({ metodos, cajas, descuentos, montos }: Partes) => ({
  abrirModalMetodo: metodos.abrir,
  eliminarMetodo: metodos.eliminar,
  abrirModalCaja: cajas.abrir,
  eliminarCajaConfig: cajas.eliminar,
  abrirModalDescuento: descuentos.abrir,
  eliminarDescuento: descuentos.eliminar,
  abrirModalConceptoCiclo: montos.abrir,
  eliminarConceptoCicloConfig: montos.eliminar,
  togglePorcentajeMonto: alternarValor,
});

/** What this page offers to others under plain names. */
export type FuncionesDeConfiguracionDeCobranza = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
