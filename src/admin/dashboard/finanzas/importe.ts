import { formatearMoneda } from '../../../runtime/formato/dinero';

/** An amount that nobody told is no zero. */
export const importe = (pesos: number | undefined): string => (pesos === undefined ? '—' : formatearMoneda(pesos));
