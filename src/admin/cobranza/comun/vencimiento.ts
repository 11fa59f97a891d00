import { MESES } from '../../../runtime/formato/es-mx';
import { formatearFechaInput, hoy } from '../../../runtime/formato/fecha';
import { dosCifras } from '../../../runtime/formato/texto';
import type { Ciclo } from '../../comun/datos/ciclos';
import type { Precio } from './precios';

/** Gives the next such day of a month, from `desde` on. A month that is too short has it on its last day. */
function proximoDia(diaDelMes: number, desde: string): string {
  const [ano = 0, mes = 0] = desde.split('-').map(Number);
  const en = (cual: number) => {
    const ultimo = new Date(ano, cual, 0).getDate();
    return formatearFechaInput(new Date(ano, cual - 1, Math.min(diaDelMes, ultimo)));
  };
  return en(mes) < desde ? en(mes + 1) : en(mes);
}

type Vencimiento = Pick<Precio, 'nombre' | 'tipo' | 'diaDeVencimiento'>;

type Dias = Pick<Ciclo, 'inicio' | 'fin'>;

/** Gives the first day of the month that a concept names, in its cycle. People enrol before that begins. */
function mesDe({ nombre, tipo }: Vencimiento, { inicio, fin }: Dias): string {
  const meses: readonly string[] = MESES;
  const palabra = nombre
    .toLowerCase()
    .split(/\W+/)
    .find((una) => meses.includes(una));
  if (!palabra) return '';
  const mes = dosCifras(meses.indexOf(palabra) + 1);
  const desde = tipo === 'INSCRIPCION' ? hoy() : inicio;
  const suyo = `${Number(desde.slice(0, 4)) + Number(mes < desde.slice(5, 7))}-${mes}-01`;
  return suyo > fin ? '' : suyo;
}

/** Gives when it falls due next. "Colegiatura diciembre" does so in December, whenever it is charged before. */
export function vencimientoDe(concepto: Vencimiento, ciclo?: Dias): string {
  const { diaDeVencimiento } = concepto;
  if (!diaDeVencimiento) return '';
  const [, desde = ''] = [hoy(), ciclo ? mesDe(concepto, ciclo) : ''].sort();
  return proximoDia(diaDeVencimiento, desde);
}
