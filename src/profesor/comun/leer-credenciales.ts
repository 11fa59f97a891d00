import type { Camara, Cual } from '../../runtime/camara/camara';
import { leerConCamara } from '../../runtime/camara/lectura';
import { FORMATOS } from './lector-credenciales';

/** Some phones need this pause between one camera and the next. */
export const RELEVO_MS = 300;

/** Shows the camera in an element, and hands over each credential's text again and again, until `fin`. */
export const leerCredenciales = (
  lugar: Element,
  alLeer: (texto: string) => void,
  fin: AbortSignal,
  cual?: Cual,
): Promise<Camara> => leerConCamara(lugar, alLeer, fin, { cual, formatos: FORMATOS });
