import { render } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { sumarMontos } from '../../../runtime/formato/monto';
import type { Concepto } from '../../comun/datos/cobranza/conceptos';

/** Without concepts nothing is known yet. */
export function mostrarCifras(conceptos?: readonly Concepto[]): void {
  const total = sumarMontos(conceptos?.map(({ monto }) => monto) ?? []);
  const cifras = [
    { leyenda: 'Total de conceptos', valor: conceptos?.length },
    { leyenda: 'Activos', valor: conceptos?.filter(({ activo }) => activo).length },
    { leyenda: 'Monto promedio', valor: conceptos && formatearMoneda(total / (conceptos.length || 1)) },
  ];
  render(tiraDeCifras(cifras), porId('cifras'));
}
