import { normalizarTextoBusqueda } from './busqueda';
import { esCurp } from './curp';

const PALABRAS: Record<string, RegExp> = {
  H: /^(h|hombre|masc|masculino|varon)$/,
  M: /^(m|mujer|f|fem|femenino)$/,
};

/** Gives `H` or `M`, whatever word says it: "Masculino" is a man, "M" a woman. Empty where nothing is said. */
export function leerSexo(escrito: unknown): string {
  const palabra = normalizarTextoBusqueda(escrito).replace('.', '');
  return Object.keys(PALABRAS).find((sexo) => PALABRAS[sexo]?.test(palabra)) ?? '';
}

/** Gives the sex that a CURP tells; empty where it tells none. */
export const sexoDeCurp = (curp: string): string => (esCurp(curp) ? leerSexo(curp.trim()[10]) : '');
