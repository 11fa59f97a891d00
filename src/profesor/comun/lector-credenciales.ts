import type { BarcodeFormat } from 'barcode-detector/ponyfill';
import { prepararLector } from '../../runtime/camara/lector';

/** Kinds of codes on credentials: phones show a QR code, printed ones may have a barcode. */
export const FORMATOS: BarcodeFormat[] = ['qr_code', 'code_128', 'code_39'];

/** Prefetches the code reader: there may be no network when somebody needs it. */
export const prepararLectorDeCredenciales = (): Promise<unknown> =>
  prepararLector(FORMATOS).catch((error) => console.warn('Sin lector de credenciales:', error));
