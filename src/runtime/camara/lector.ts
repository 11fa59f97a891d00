import type { BarcodeDetector, BarcodeFormat } from 'barcode-detector/ponyfill';

type Lector = typeof BarcodeDetector;

/** Has the reader look at nothing, which fetches what it needs, and tells whether it works. */
async function probar(Clase: Lector, formats: BarcodeFormat[]): Promise<BarcodeDetector> {
  const lector = new Clase({ formats });
  await lector.detect(new ImageData(1, 1));
  return lector;
}

/** Gives the browser's own reader if it works: some lack a service of the phone for that. */
async function lectorDelNavegador(formatos: BarcodeFormat[]): Promise<BarcodeDetector | undefined> {
  const Propio = (window as { BarcodeDetector?: Lector }).BarcodeDetector;
  try {
    const conocidos = (await Propio?.getSupportedFormats()) ?? [];
    return Propio && formatos.every((formato) => conocidos.includes(formato))
      ? await probar(Propio, formatos)
      : undefined;
  } catch (error) {
    console.debug('[Cámara] El lector del navegador no sirve:', error);
    return undefined;
  }
}

/** Browsers without a reader of their own fetch one, and this one can't now. The message is for the person. */
export class SinLector extends Error {
  constructor(cause: unknown) {
    super('El lector de códigos aún no está en este dispositivo. Ábrelo una vez con conexión.', { cause });
  }
}

async function traerLector(formatos: BarcodeFormat[]): Promise<BarcodeDetector> {
  try {
    return await probar((await import('barcode-detector/ponyfill')).BarcodeDetector, formatos);
  } catch (error) {
    throw new SinLector(error);
  }
}

const crearLector = async (formatos: BarcodeFormat[]): Promise<BarcodeDetector> =>
  (await lectorDelNavegador(formatos)) ?? traerLector(formatos);

const lectores = new Map<string, Promise<BarcodeDetector>>();

/** Gets the reader ready, so that it does not have to be fetched while somebody holds up the camera. */
export function prepararLector(formatos: BarcodeFormat[] = ['qr_code']): Promise<BarcodeDetector> {
  const clave = formatos.join();
  const lector = lectores.get(clave) ?? crearLector(formatos);
  lectores.set(clave, lector);
  lector.catch(() => lectores.delete(clave));
  return lector;
}
