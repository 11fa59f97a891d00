import { SUFIJO_CREDENCIAL } from '../../runtime/ajustes';

export const SEGUNDOS_POR_CODIGO = 5;

const pasoDe = (segundo: number) => Math.floor(segundo / SEGUNDOS_POR_CODIGO);

/** Gives the six digits of a moment. The school works out the same ones, so no step of this may change. */
export function codigoEn(secreto: string, segundo = Math.floor(Date.now() / 1000)): string {
  let suma = 0;
  for (const letra of `${secreto}_${pasoDe(segundo)}_${SUFIJO_CREDENCIAL}`.split(''))
    suma = (suma * 31 + letra.charCodeAt(0)) | 0;
  return String(Math.abs(suma) % 1_000_000).padStart(6, '0');
}
