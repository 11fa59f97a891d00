import type { BarcodeDetector, BarcodeFormat, DetectedBarcode } from 'barcode-detector/ponyfill';
import { abrirCamara, type Camara, type Cual } from './camara';

interface Opciones {
  cual?: Cual;
  formatos?: BarcodeFormat[];
}

const ENTRE_CUADROS_MS = 100;

type Lector = typeof BarcodeDetector;

/** A first look at nothing fetches what the reader needs, and tells whether it works. */
async function probar(Clase: Lector, formats: BarcodeFormat[]): Promise<BarcodeDetector> {
  const lector = new Clase({ formats });
  await lector.detect(new ImageData(1, 1));
  return lector;
}

/** Browsers may have a reader of their own that can't read, for want of a service of the phone. */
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

const crearLector = async (formatos: BarcodeFormat[]): Promise<BarcodeDetector> =>
  (await lectorDelNavegador(formatos)) ?? probar((await import('barcode-detector/ponyfill')).BarcodeDetector, formatos);

const lectores = new Map<string, Promise<BarcodeDetector>>();

/** Gets the reader ready, so that it does not have to be fetched while somebody holds up the camera. */
export function prepararLector(formatos: BarcodeFormat[] = ['qr_code']): Promise<BarcodeDetector> {
  const clave = formatos.join();
  const lector = lectores.get(clave) ?? crearLector(formatos);
  lectores.set(clave, lector);
  lector.catch(() => lectores.delete(clave));
  return lector;
}

/** Codes may hang side by side: the one that the camera points at counts. */
export function masCentrado(codigos: DetectedBarcode[], ancho: number, alto: number): string | undefined {
  const lejania = ({ boundingBox: { x, y, width, height } }: DetectedBarcode) =>
    Math.hypot(x + width / 2 - ancho / 2, y + height / 2 - alto / 2);
  return [...codigos].sort((uno, otro) => lejania(uno) - lejania(otro))[0]?.rawValue;
}

async function leerSinParar(
  { video }: Camara,
  lector: BarcodeDetector,
  alLeer: (texto: string) => void,
  fin: AbortSignal,
) {
  while (!fin.aborted) {
    const codigos = video.videoWidth ? await lector.detect(video).catch(() => []) : [];
    const texto = masCentrado(codigos, video.videoWidth, video.videoHeight);
    if (texto && !fin.aborted) alLeer(texto);
    await new Promise((seguir) => setTimeout(seguir, ENTRE_CUADROS_MS));
  }
}

/**
 * Shows the camera in an element and hands over each code that it sees, again and again, until `fin`. Settled when the
 * camera runs; fails when none can be had.
 */
export async function leerConCamara(
  lugar: Element,
  alLeer: (texto: string) => void,
  fin: AbortSignal,
  { cual, formatos }: Opciones = {},
): Promise<Camara> {
  const [camara, lector] = await Promise.all([abrirCamara(lugar, fin, cual), prepararLector(formatos)]);
  void leerSinParar(camara, lector, alLeer, fin);
  return camara;
}
