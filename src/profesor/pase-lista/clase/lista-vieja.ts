import { escribir, mostrar } from '../../../runtime/elementos';
import { escribirDiaYMes, hoy } from '../../../runtime/formato/fecha';
import { state } from '../estado';

/** Gives the day of the list on the screen, where that isn't today's. */
export const diaDeListaVieja = (): string => {
  const { listaDel = '' } = state.alumnos[0] ?? {};
  return listaDel < hoy() ? listaDel : '';
};

/** Shows that the list on the screen is old, and from which day. */
export function mostrarListaVieja(): void {
  const dia = diaDeListaVieja();
  escribir('lista-vieja-de', dia ? `Lista del ${escribirDiaYMes(dia)}` : 'Lista sin actualizar');
  mostrar(state.listaVieja, 'banner-lista-vieja');
}
