import { render } from 'lit-html';
import { type Cifra, tiraDeCifras } from '../../../runtime/cifras';
import { porId } from '../../../runtime/elementos';
import { sumarMontos } from '../../../runtime/formato/monto';
import type { Concepto } from '../../comun/datos/cobranza/conceptos';

/** Sums up the concepts; "—" until they are known. */
export function mostrarCifras(conceptos?: readonly Concepto[]): void {
  const promedio = (montos: number[]) => sumarMontos(montos) / (montos.length || 1);
  const cifras: Cifra[] = [
    { leyenda: 'Total de conceptos', valor: conceptos?.length },
    { leyenda: 'Activos', valor: conceptos?.filter(({ activo }) => activo).length },
    { leyenda: 'Monto promedio', valor: conceptos && promedio(conceptos.map(({ monto }) => monto)), unidad: '$' },
  ];
  render(tiraDeCifras(cifras), porId('cifras'));
}
