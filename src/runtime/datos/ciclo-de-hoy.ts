// Which school year counts on a day: one rule for pages and for the server.
import { porClave } from '../orden';

/** Its days are written `2026-10-16`; one that is missing is empty. */
interface CicloConFechas {
  inicio: string;
  fin: string;
  activo: boolean;
  cerrado: boolean;
}

export const haTerminado = ({ cerrado, fin }: Pick<CicloConFechas, 'cerrado' | 'fin'>, hoy: string): boolean =>
  cerrado || (fin !== '' && fin < hoy);

export const empezo = ({ inicio }: Pick<CicloConFechas, 'inicio'>, hoy: string): boolean => inicio <= hoy;

/** Gives the active cycle that the day is in; between two of them the next one, and without any dates the last. */
export function cicloDeHoy<Uno extends CicloConFechas>(ciclos: readonly Uno[], hoy: string): Uno | undefined {
  const activos = ciclos.filter(({ activo }) => activo);
  const siguen = activos.filter((uno) => !haTerminado(uno, hoy)).sort((uno, otro) => porClave(uno.inicio, otro.inicio));
  return siguen.find((uno) => uno.fin && empezo(uno, hoy)) ?? siguen.find((uno) => !empezo(uno, hoy)) ?? activos.at(-1);
}
