/*
 * Reports the income between two days, by day, concept or method. The payments are filtered once;
 * rows and totals both come from that selection, and `totalesDe` does the sums for either.
 */
import { agrupar } from '../../../../src/runtime/agrupar';
import { agruparEnOrden } from '../../../agrupar';
import type { Pago } from '../../../modelo/cobranza';
import { conceptoDe, libroDe, nombreDeMetodo, recibosDe, sumarPesos } from '../../../tienda/cobranza/libro';
import type { Tienda } from '../../../tienda/tienda';

/**
 * Counts receipts, not payments, so several payments on one receipt make one operation.
 */
const totalesDe = (pagos: Pago[]) => ({
  Cantidad_Pagos: recibosDe(pagos).length,
  Total_Ingresos: sumarPesos(pagos, ({ Monto }) => Monto),
});

const porDia = (_: Tienda, pagos: Pago[]) =>
  agruparEnOrden(pagos, ({ fecha }) => fecha.slice(0, 10)).map(([Fecha_Pago, suyos]) => ({
    Fecha_Pago,
    ...totalesDe(suyos),
  }));

const porConcepto = (tienda: Tienda, pagos: Pago[]) =>
  agrupar(pagos, ({ Id_Concepto }) => String(Id_Concepto)).map(([id, suyos]) => {
    // The group's key is the id as text and has to become a number again for the lookup.
    const concepto = conceptoDe(tienda, { Id_Concepto: Number(id) });
    return { Codigo: concepto?.Codigo, Concepto: concepto?.Nombre, Tipo: concepto?.Tipo, ...totalesDe(suyos) };
  });

const porMetodo = (tienda: Tienda, pagos: Pago[]) =>
  agrupar(pagos, ({ Id_Metodo }) => String(Id_Metodo)).map(([id, suyos]) => ({
    Metodo_Pago: nombreDeMetodo(tienda, { Id_Metodo: Number(id) }),
    ...totalesDe(suyos),
  }));

/**
 * Sorts in place, which is harmless here because the rows were just made by `map`.
 */
const deMasAMenos = <Fila extends { Total_Ingresos: number }>(filas: Fila[]) =>
  filas.sort((una, otra) => otra.Total_Ingresos - una.Total_Ingresos);

const POR = new Map<string, (tienda: Tienda, pagos: Pago[]) => object[]>([
  ['CONCEPTO', (tienda, pagos) => deMasAMenos(porConcepto(tienda, pagos))],
  ['METODO', (tienda, pagos) => deMasAMenos(porMetodo(tienda, pagos))],
]);

export function vistaIngresos(tienda: Tienda, { desde, hasta, tipo }: Record<'desde' | 'hasta' | 'tipo', string>) {
  // Compares dates as text. The upper end is cut to the day, since a payment made at 17:20 on the
  // last day would otherwise sort after `hasta` and be lost.
  const pagos = libroDe(tienda).pagos.filter(({ fecha }) => desde <= fecha && fecha.slice(0, 10) <= hasta);
  const { Cantidad_Pagos, Total_Ingresos } = totalesDe(pagos);
  // A `tipo` without an entry in `POR` gives the rows by day.
  const filas = POR.get(tipo) ?? porDia;
  return { detalle: filas(tienda, pagos), totales: { Total_Operaciones: Cantidad_Pagos, Total_Ingresos } };
}
