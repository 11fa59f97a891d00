import { SUFIJO_CREDENCIAL } from '../../runtime/ajustes';
import { ahoraEnElServidor } from '../../runtime/formato/en-la-escuela';

export const SEGUNDOS_POR_CODIGO = 5;

const pasoDe = (segundo: number) => Math.floor(segundo / SEGUNDOS_POR_CODIGO);

/** Gives the second by the school's clock, whose reader refuses old codes. Without a network it is as last heard. */
export const segundoActual = (): number => Math.floor(ahoraEnElServidor() / 1000);

/** Gives the six digits of a moment. The school works out the same ones, so no step of this may change. */
export function codigoEn(secreto: string, segundo: number): string {
  let suma = 0;
  for (const letra of `${secreto}_${pasoDe(segundo)}_${SUFIJO_CREDENCIAL}`.split(''))
    suma = (suma * 31 + letra.charCodeAt(0)) | 0;
  return String(Math.abs(suma) % 1_000_000).padStart(6, '0');
}
