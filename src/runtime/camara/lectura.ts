import type { BarcodeDetector, BarcodeFormat, DetectedBarcode } from 'barcode-detector/ponyfill';
import { esperar } from '../esperar';
import { abrirCamara, type Camara, type Cual } from './camara';
import { prepararLector } from './lector';

interface Opciones {
  cual?: Cual;
  formatos?: BarcodeFormat[];
}

const ENTRE_CUADROS_MS = 100;

/** Gives the code that the camera points at, where several hang side by side. */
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
    await esperar(ENTRE_CUADROS_MS);
  }
}

/**
 * Shows the camera in an element and hands over each code that it sees, again and again, until `fin`. Done when the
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
