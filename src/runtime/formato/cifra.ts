import { formatearMoneda } from './dinero';

export type Unidad = '%' | '$';

let numeros: Intl.NumberFormat | undefined;

/** A figure as people read it: "1,248", "87.5%", "$1,240". */
export function escribirCifra(cifra: number, unidad?: Unidad): string {
  if (unidad === '$') return formatearMoneda(cifra).replace(/\.00$/, '');
  numeros ??= new Intl.NumberFormat('es-MX', { maximumFractionDigits: 2 });
  return `${numeros.format(cifra)}${unidad ?? ''}`;
}

/** A share to one decimal, also where that is a zero: "62.5%", "90.0%". */
export const escribirPorcentaje = (porcentaje: number): string => `${porcentaje.toFixed(1)}%`;
