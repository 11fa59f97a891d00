// Which evaluation period a day belongs to: one rule for pages and for the server.
import { porClave } from '../orden';

/** Its first day is written `2026-10-16`, perhaps with an hour; one that is missing is empty. */
interface PeriodoConFechas {
  idCiclo: string;
  inicio: string;
  estado: string;
}

const inicioDe = ({ inicio }: PeriodoConFechas): string => inicio.slice(0, 10);

/** Lists the periods that have begun, the newest last. */
const empezados = <Uno extends PeriodoConFechas>(periodos: readonly Uno[], hoy: string): Uno[] =>
  periodos.filter((uno) => inicioDe(uno) <= hoy).sort((uno, otro) => porClave(inicioDe(uno), inicioDe(otro)));

/**
 * Gives the period that a day belongs to: in the school year that has begun last, the active one, or else the last that
 * has begun, closed or not, until the next one begins. Before the first one it is whichever the school has switched on.
 */
export function periodoDeHoy<Uno extends PeriodoConFechas>(periodos: readonly Uno[], hoy: string): Uno | undefined {
  const hasta = empezados(periodos, hoy);
  const ultimo = hasta.at(-1);
  const activo = hasta.filter(({ idCiclo, estado }) => idCiclo === ultimo?.idCiclo && estado === 'ACTIVO').at(-1);
  return activo ?? ultimo ?? periodos.find(({ estado }) => estado === 'ACTIVO');
}

export function periodoAnterior<Uno extends PeriodoConFechas>(periodos: readonly Uno[], periodo: Uno): Uno | undefined {
  const inicio = inicioDe(periodo);
  return empezados(periodos, inicio)
    .filter((uno) => inicioDe(uno) < inicio)
    .at(-1);
}
