import { campoPorId, porId } from '../../../runtime/elementos';
import type { Ciclo } from '../../comun/datos/ciclos';
import type { Precio, Precios } from './precios';
import { vencimientoDe } from './vencimiento';

/** Follows what a form's concept costs in its cycle, by the ids of their lists and of the day to pay. */
export function prepararPrecio(ids: Record<'concepto' | 'ciclo' | 'vence', string>) {
  const [concepto, ciclo] = [porId(ids.concepto, HTMLSelectElement), porId(ids.ciclo, HTMLSelectElement)];
  const vence = campoPorId(ids.vence);
  let precios: Precios = () => [];
  let ciclos: Ciclo[] = [];
  let propuesto = '';
  const elegido = (): Precio | undefined => precios(ciclo.value).find(({ id }) => id === concepto.value);
  return {
    concepto,
    ciclo,
    conocer(...catalogos: [Precios, Ciclo[]]): void {
      [precios, ciclos] = catalogos;
    },
    delCiclo: (): Precio[] => precios(ciclo.value),
    elegido,
    /** Proposes when the charge falls due. A day that the person has written stays. */
    proponerVencimiento(): void {
      if (vence.value && vence.value !== propuesto) return;
      const precio = elegido();
      propuesto = precio
        ? vencimientoDe(
            precio,
            ciclos.find(({ id }) => id === ciclo.value),
          )
        : '';
      vence.value = propuesto;
    },
  };
}
