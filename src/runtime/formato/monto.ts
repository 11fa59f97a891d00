// Reads amounts that people type in text fields. In number fields "850,70" becomes 85070, and the wheel changes a cent.
import { redondear } from './redondear';
import { conMiles } from './texto';

const CON_MILES = String.raw`\d{1,3}(,\d{3})+(\.\d{1,2})?`;
const SIN_MILES = String.raw`\d*[.,]?\d{1,2}|\d+[.,]?`;

/** The `pattern` of a field for amounts. */
export const FORMA_DE_MONTO = String.raw`\s*\$?\s*(${CON_MILES}|${SIN_MILES})\s*`;

const MONTO = new RegExp(`^${FORMA_DE_MONTO}$`);
const MILES = /,(?=\d{3})/g;

/** Reads "850,70", "1,400" or "$1,400.50". Gives nothing where there is no amount. */
export function leerMonto(escrito = ''): number | undefined {
  const [, cifras] = escrito.match(MONTO) ?? [];
  return cifras ? Number(cifras.replace(MILES, '').replace(',', '.')) : undefined;
}

/** Writes an amount as a field shows it: "1,400.50". */
export const escribirMonto = (monto: number | undefined): string =>
  monto === undefined ? '' : conMiles(monto.toFixed(2));

/** Adds amounts in cents: 500.10 and 850.70 are not 1350.8000000000002. */
export const sumarMontos = (montos: readonly number[]): number =>
  montos.reduce((centavos, monto) => centavos + redondear(monto * 100, 0), 0) / 100;
