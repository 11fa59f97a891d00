import { render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { porId } from '../../runtime/elementos';
import type { DispositivoPush } from '../comun/datos/dispositivos';
import { estaBloqueado, seUsoEstaSemana } from './actividad';

/** Counts all devices, whatever the filters leave of them. Until the list is there nobody knows how many there are. */
export function actualizarEstadisticas(todos?: readonly DispositivoPush[]): void {
  const cuantos = (cuenta: (uno: DispositivoPush) => boolean) => todos?.filter(cuenta).length;
  render(
    tiraDeCifras([
      { leyenda: 'Total dispositivos', valor: todos?.length },
      { leyenda: 'Activos (7 días)', valor: cuantos(seUsoEstaSemana) },
      { leyenda: 'iOS', valor: cuantos(({ plataforma }) => plataforma === 'ios') },
      { leyenda: 'Android', valor: cuantos(({ plataforma }) => plataforma === 'android') },
      { leyenda: 'Bloqueados', valor: cuantos(estaBloqueado) },
    ]),
    porId('cifras'),
  );
}
