// Final grades go from 0 to 10 with one decimal, on the screen, on paper and in files alike.

export const ACREDITA = 6;

/** Grades above 10 are written on the scale of 0 to 100. */
export const sobreDiez = (valor: number): number => (valor > 10 ? valor / 10 : valor);

/** Halves go up. Means of decimals fall a hair short of them: 2.2 and 9.7 make 5.949999… */
const redondear = (valor: number): number => Math.round(valor * 10 + 1e-6) / 10;

/** A grade as it is kept and shown. */
export const calificacionFinal = (valor: number): number => redondear(sobreDiez(valor));

/** "8.5"; empty where there is no grade. */
export const escribirCalificacion = (valor: number | undefined): string =>
  valor === undefined ? '' : calificacionFinal(valor).toFixed(1);

/** The number that a teacher typed, with a comma or a point. Nothing where it is none, or no grade on either scale. */
export function leerCalificacion(escrito: string): number | undefined {
  const texto = escrito.trim().replace(',', '.');
  const valor = /^(\d+\.?\d*|\.\d+)$/.test(texto) ? Number(texto) : Number.NaN;
  return valor <= 100 ? valor : undefined;
}
