// Evaluation periods begin by themselves when their first day comes. What the staff set by hand stays.
import type { Ciclo, Periodo } from '../modelo/horarios';
import type { Dia } from '../modelo/tipos';
import { diaEntre } from '../reloj';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

export type Tramo = Pick<Periodo, 'Fecha_Inicio' | 'Fecha_Fin'>;

export const mitadDe = ({ Fecha_Inicio, Fecha_Fin }: Tramo): Dia => diaEntre(Fecha_Inicio, Fecha_Fin, 1 / 2);

/** Gives the first period of a cycle that has yet to get its own: as long as each of those that are planned. */
export const primeroPrevisto = ({ Fecha_Inicio, Fecha_Fin, Cantidad_Periodos }: Ciclo): Tramo => ({
  Fecha_Inicio,
  Fecha_Fin: diaEntre(Fecha_Inicio, Fecha_Fin, 1 / Cantidad_Periodos),
});

/** Says how a new period stands. */
export const estadoInicial = ({ Fecha_Inicio, Fecha_Fin }: Omit<Periodo, 'Estado'>, hoy: Dia): Periodo['Estado'] =>
  Fecha_Inicio <= hoy && hoy <= Fecha_Fin ? 'ACTIVO' : 'PLANIFICADO';

const revisionDe = registrosDeTema('períodos', ({ diaDeSiembra }) => ({ hasta: diaDeSiembra }));

/**
 * Begins the periods whose first day has come since somebody last looked. Of the one before, grades are still taken.
 */
export function empezarPeriodos(tienda: Tienda): void {
  const revision = revisionDe(tienda);
  const hoy = tienda.reloj.hoy();
  if (hoy <= revision.hasta) return;
  const nuevos = tienda.periodos.filter(
    (uno) => uno.Estado === 'PLANIFICADO' && uno.Fecha_Inicio > revision.hasta && estadoInicial(uno, hoy) === 'ACTIVO',
  );
  for (const nuevo of nuevos) {
    for (const uno of tienda.periodos)
      if (uno.Id_Ciclo === nuevo.Id_Ciclo && uno.Estado === 'ACTIVO') uno.Estado = 'EN_CAPTURA';
    nuevo.Estado = 'ACTIVO';
  }
  revision.hasta = hoy;
}
