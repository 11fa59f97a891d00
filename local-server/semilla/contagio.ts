import type { Tienda } from '../tienda/tienda';

/** Gives most of a class the flu: somewhere the board must have a group to worry about. */
export function sembrarContagio({ alumnos, conductas }: Tienda) {
  const grupo = [...alumnos.values()].filter(({ Id_Grado }) => Id_Grado === '5');
  for (const { Id_Alumnado } of grupo.slice(grupo.length / 3)) conductas.set(Id_Alumnado, 'ausente');
}
