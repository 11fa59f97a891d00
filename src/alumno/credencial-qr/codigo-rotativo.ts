import { SUFIJO_CREDENCIAL } from '../../runtime/ajustes';

export const TOTP_CYCLE_SECONDS = 5;

const pasoDe = (segundo: number) => Math.floor(segundo / TOTP_CYCLE_SECONDS);

/** Gives the six digits of a moment. The school works out the same ones, so no step of this may change. */
export function generateTOTP5s(secreto: string, segundo = Math.floor(Date.now() / 1000)): string {
  let suma = 0;
  for (const letra of `${secreto}_${pasoDe(segundo)}_${SUFIJO_CREDENCIAL}`.split(''))
    suma = (suma * 31 + letra.charCodeAt(0)) | 0;
  return String(Math.abs(suma) % 1_000_000).padStart(6, '0');
}
