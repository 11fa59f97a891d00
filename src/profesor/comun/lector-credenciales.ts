import type { BarcodeFormat } from 'barcode-detector/ponyfill';
import type { Camara, Cual } from '../../runtime/camara/camara';
import { leerConCamara, prepararLector } from '../../runtime/camara/lector';

/** Phones show a QR code; printed credentials may carry a barcode. */
const FORMATOS: BarcodeFormat[] = ['qr_code', 'code_128', 'code_39'];

/** Has the reader at hand, also for when there is no network. */
export const prepararLectorDeCredenciales = (): Promise<unknown> =>
  prepararLector(FORMATOS).catch((error) => console.warn('Sin lector de credenciales:', error));

/** Shows the camera in an element and hands over what the credentials before it say, again and again, until `fin`. */
export const leerCredenciales = (
  lugar: Element,
  alLeer: (texto: string) => void,
  fin: AbortSignal,
  cual?: Cual,
): Promise<Camara> => leerConCamara(lugar, alLeer, fin, { cual, formatos: FORMATOS });
