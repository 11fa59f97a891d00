import { formatearMoneda } from './dinero';
import { redondear } from './redondear';
import { conMiles } from './texto';

export type Unidad = '%' | '$';

/** A figure as people read it: "1,248", "87.5%", "$1,240". */
export const escribirCifra = (cifra: number, unidad?: Unidad): string =>
  unidad === '$' ? formatearMoneda(cifra).replace(/\.00$/, '') : `${conMiles(redondear(cifra, 2))}${unidad ?? ''}`;

/** A share to one decimal, also where that is a zero: "62.5%", "90.0%". */
export const escribirPorcentaje = (porcentaje: number): string => `${porcentaje.toFixed(1)}%`;
