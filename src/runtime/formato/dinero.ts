import { redondear } from './redondear';
import { conMiles } from './texto';

/** Mexican pesos: "$1,234.50". What is not an amount reads "$0.00". */
export function formatearMoneda(cantidad: number | string | null | undefined): string {
  const importe = Number(cantidad ?? 0);
  const pesos = Number.isFinite(importe) ? redondear(Math.abs(importe), 2) : 0;
  return `${importe < 0 && pesos ? '-' : ''}$${conMiles(pesos.toFixed(2))}`;
}
