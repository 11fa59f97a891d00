/** Rounds halves up, also those that means of decimals fall a hair short of: 2.2 and 9.7 make 5.949999… */
export function redondear(valor: number, decimales = 1): number {
  const unidad = 10 ** decimales;
  return Math.round(valor * unidad + 1e-6) / unidad;
}
