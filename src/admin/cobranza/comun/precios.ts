// What the school charges for its concepts in each cycle, and when that falls due.
import { campoPorId } from '../../../runtime/elementos';
import { MESES } from '../../../runtime/formato/es-mx';
import { formatearFechaInput, hoy } from '../../../runtime/formato/fecha';
import { dosCifras } from '../../../runtime/formato/texto';
import type { Ciclo } from '../../comun/datos/ciclos';
import { type Concepto, pedirConceptos } from '../../comun/datos/cobranza/conceptos';
import { pedirMontosPorCobrar } from '../../comun/datos/cobranza/montos-ciclo';

export interface Precio extends Concepto {
  /** The amount is the cycle's own, not the usual one. */
  esDelCiclo?: boolean;
  /** Day of the month on which it falls due. */
  diaDeVencimiento?: number;
}

export type Precios = (idCiclo: string) => Precio[];

/** Asks for all concepts. Gives what tells their prices in a cycle. */
export async function pedirPrecios(): Promise<Precios> {
  const [conceptos, montos] = await Promise.all([pedirConceptos(), pedirMontosPorCobrar()]);
  return (idCiclo) => {
    const suyos = new Map(
      montos.filter(({ activo, ciclo }) => activo && ciclo.id === idCiclo).map((uno) => [uno.concepto.id, uno]),
    );
    return conceptos.map((concepto) => {
      const { monto, diaDeVencimiento } = suyos.get(concepto.id) ?? {};
      return monto === undefined ? concepto : { ...concepto, monto, diaDeVencimiento, esDelCiclo: true };
    });
  };
}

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

/** Gives what proposes when a charge falls due. A day that the person has written stays. */
export function prepararVencimiento(id: string) {
  const campo = campoPorId(id);
  let propuesto = '';
  return (precio?: Vencimiento, ciclo?: Ciclo): void => {
    if (campo.value && campo.value !== propuesto) return;
    propuesto = precio ? vencimientoDe(precio, ciclo) : '';
    campo.value = propuesto;
  };
}
