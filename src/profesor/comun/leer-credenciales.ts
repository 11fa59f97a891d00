import type { Camara, Cual } from '../../runtime/camara/camara';
import { leerConCamara } from '../../runtime/camara/lectura';
import { FORMATOS } from './lector-credenciales';

/** Some phones hand a camera over only a moment after the other one was let go. */
export const RELEVO_MS = 300;

/** Shows the camera in an element and hands over what the credentials before it say, again and again, until `fin`. */
export const leerCredenciales = (
  lugar: Element,
  alLeer: (texto: string) => void,
  fin: AbortSignal,
  cual?: Cual,
): Promise<Camara> => leerConCamara(lugar, alLeer, fin, { cual, formatos: FORMATOS });
