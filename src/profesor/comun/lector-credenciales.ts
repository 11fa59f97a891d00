import type { BarcodeFormat } from 'barcode-detector/ponyfill';
import { prepararLector } from '../../runtime/camara/lector';

/** Phones show a QR code; printed credentials may carry a barcode. */
export const FORMATOS: BarcodeFormat[] = ['qr_code', 'code_128', 'code_39'];

/** Has the reader at hand, also for when there is no network. */
export const prepararLectorDeCredenciales = (): Promise<unknown> =>
  prepararLector(FORMATOS).catch((error) => console.warn('Sin lector de credenciales:', error));
