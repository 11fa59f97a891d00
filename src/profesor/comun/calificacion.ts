// Final grades go from 0 to 10 with one decimal, on the screen, on paper and in files alike.
import { redondear } from '../../runtime/formato/redondear';

export const ACREDITA = 6;

/** Gives a grade on the scale of 0 to 10: above 10 it was written on that of 0 to 100. */
export const sobreDiez = (valor: number): number => (valor > 10 ? valor / 10 : valor);

export const calificacionFinal = (valor: number): number => redondear(sobreDiez(valor));

/** Writes a grade, as "8.5"; empty where there is none. */
export const escribirCalificacion = (valor: number | undefined): string =>
  valor === undefined ? '' : calificacionFinal(valor).toFixed(1);

/** Reads a number that a teacher typed, with a comma or a point; undefined where it is none. */
export function leerPuntos(escrito: string): number | undefined {
  const texto = escrito.trim().replace(',', '.');
  return /^-?(\d+\.?\d*|\.\d+)$/.test(texto) ? Number(texto) : undefined;
}

/** Reads a final grade that a teacher typed; undefined where it is on neither scale. */
export function leerCalificacion(escrito: string): number | undefined {
  const valor = leerPuntos(escrito);
  return valor !== undefined && valor >= 0 && valor <= 100 ? valor : undefined;
}
