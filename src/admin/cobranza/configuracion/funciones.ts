import { prepararPanel } from '../../../runtime/dialogos/panel';
import type { CatalogoDePantalla } from '../../comun/catalogo';
import { ofrecerConceptosYCiclos } from '../comun/opciones';
import { alternarValor } from './catalogos';

type Partes = Record<'metodos' | 'cajas' | 'descuentos' | 'montos', CatalogoDePantalla>;

const funciones = ({ metodos, cajas, descuentos, montos }: Partes) => ({
  cargarMetodosPago: metodos.cargar,
  renderMetodosPago: metodos.redibujar,
  abrirModalMetodo: metodos.abrir,
  guardarMetodo: metodos.guardar,
  eliminarMetodo: metodos.eliminar,
  cargarCajas: cajas.cargar,
  renderCajas: cajas.redibujar,
  abrirModalCaja: cajas.abrir,
  guardarCaja: cajas.guardar,
  eliminarCajaConfig: cajas.eliminar,
  cargarTiposDescuento: descuentos.cargar,
  renderTiposDescuento: descuentos.redibujar,
  abrirModalDescuento: descuentos.abrir,
  guardarDescuento: descuentos.guardar,
  eliminarDescuento: descuentos.eliminar,
  togglePorcentajeMonto: alternarValor,
  cargarConceptosCiclo: montos.cargar,
  renderConceptosCiclo: montos.redibujar,
  abrirModalConceptoCiclo: montos.abrir,
  guardarConceptoCiclo: montos.guardar,
  eliminarConceptoCicloConfig: montos.eliminar,
  cargarSelectoresCC: ofrecerConceptosYCiclos,
  cerrarModal: (id = ''): void => prepararPanel(id).cerrar(),
});

export type FuncionesDeConfiguracionDeCobranza = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
