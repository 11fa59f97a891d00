import { formatearMoneda } from '../../../runtime/formato/dinero';

/** Writes an amount; "—", not zero, where nobody told it. */
export const importe = (pesos: number | undefined): string => (pesos === undefined ? '—' : formatearMoneda(pesos));
