import { render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import type { DiaDeAlumno } from '../comun/datos/asistencia-diaria';
import { filtrosElegidos } from '../comun/filtros-elegidos';
import { type Estado, leerEstado } from './vocabulario';

/** Counts the rows as they stand, marks included. */
export function contarDias(dias: readonly DiaDeAlumno[]): void {
  const con = (buscada: Estado['cuenta']) => dias.filter(({ estado }) => leerEstado(estado).cuenta === buscada).length;
  const cifras = tiraDeCifras([
    { leyenda: 'Total registros', valor: dias.length },
    { leyenda: 'Asistieron', valor: con('asistieron') },
    { leyenda: 'Retrasos', valor: con('retrasos') },
    { leyenda: 'Faltas', valor: con('faltas') },
  ]);
  render(cifras, porId('cifras'));
  escribir('cuantos', dias.length);
  const cuales = filtrosElegidos();
  escribir('cuales', dias.length && cuales ? `(${cuales})` : '');
}
