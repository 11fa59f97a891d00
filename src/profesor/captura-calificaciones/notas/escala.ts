// Teachers grade from 0 to 10 or to 100, as in the final grades, whatever points an activity says it is worth.

/** The lowest grade out of 100 that is no slip. */
export const CREIBLE_SOBRE_CIEN = 30;

/** The least points that an activity is worth where marks of 10 and less are too low to be all there is. */
const MUCHOS_PUNTOS = 50;

/** Tells whether most marks look like grades from 0 to 10, though the activity is worth far more. */
export function parecenSobreDiez(puntos: number[], maximo: number): boolean {
  const conPuntos = puntos.filter((unos) => unos > 0);
  return maximo >= MUCHOS_PUNTOS && conPuntos.filter((unos) => unos <= 10).length > conPuntos.length / 2;
}
