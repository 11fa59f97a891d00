/*
 * Shapes a school cycle for staff pages, adding counts of its periods and events and the name of
 * the active period.
 */
import type { Ciclo } from '../../modelo/horarios';
import type { Tienda } from '../../tienda/tienda';
import { bajo } from '../nombres';

/** A school cycle as staff pages list it, with what hangs on it. */
export function vistaCiclo(tienda: Tienda, ciclo: Ciclo) {
  // Fields not picked out here pass through `demas` unchanged, so a new field of `Ciclo` reaches
  // the pages by itself.
  const { Nombre_Ciclo, Fecha_Inicio, Fecha_Fin, Es_Activo, ...demas } = ciclo;
  const esSuyo = ({ Id_Ciclo }: { Id_Ciclo: string }) => Id_Ciclo === ciclo.Id_Ciclo;
  // The active period may belong to another cycle, in which case this one shows null.
  const activo = tienda.periodoActivo();
  return {
    ...demas,
    ...bajo(Nombre_Ciclo, 'Nombre_Ciclo', 'nombre_ciclo'),
    ...bajo(Fecha_Inicio, 'Fecha_Inicio', 'fecha_inicio'),
    ...bajo(Fecha_Fin, 'Fecha_Fin', 'fecha_fin'),
    ...bajo(Es_Activo, 'Es_Activo', 'activo', 'Activo'),
    Total_Periodos: tienda.periodos.filter(esSuyo).length,
    Periodo_Activo_Nombre: activo && esSuyo(activo) ? activo.Nombre : null,
    TotalEventos: tienda.eventosCalendario.filter(esSuyo).length,
  };
}
