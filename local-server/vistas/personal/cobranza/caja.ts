/*
 * Shows a cash desk's cut, from its opening to its closing, and the report on the payments taken
 * in it. The report begins with the view of the cut itself, then splits the same payments by
 * concept and by method, and ends with the receipts one by one.
 */
import { agrupar } from '../../../../src/runtime/agrupar';
import type { Corte, Pago } from '../../../modelo/cobranza';
import { ingresosDelCorte, pagosDelCorte } from '../../../tienda/cobranza/caja';
import {
  conceptosDeRecibo,
  nombreDeConcepto,
  nombreDeMetodo,
  type Recibo,
  recibosDe,
  recibosRecientes,
  sumarPesos,
} from '../../../tienda/cobranza/libro';
import type { Tienda } from '../../../tienda/tienda';
import { bajo } from '../../nombres';

/**
 * Works for an open cut as well: without `cierre` the state is ABIERTO, the counted cash null and
 * the remarks empty. Cut 7 gets the folio CORTE-0007. Day and hour are cut out of the text of
 * `apertura` by position, so its format must stay fixed.
 */
export function vistaCorte(tienda: Tienda, corte: Corte) {
  const { Id_Corte, Id_Caja, Fondo_Inicial, apertura, cierre } = corte;
  return {
    Id_Corte,
    Id_Caja,
    Fondo_Inicial,
    /** Who made the cut; until then, who opened the desk. */
    Nombre_Usuario: (cierre ?? corte).Nombre_Usuario,
    Folio_Corte: `CORTE-${String(Id_Corte).padStart(4, '0')}`,
    Fecha_Corte: apertura.slice(0, 10),
    Hora_Apertura: apertura.slice(11, 16),
    Estatus: cierre ? 'CERRADO' : 'ABIERTO',
    Total_Ingresos: ingresosDelCorte(tienda, corte),
    Total_Efectivo: cierre?.contado ?? null,
    Observaciones: cierre?.observaciones ?? '',
  };
}

const vistaPagoDelCorte = (tienda: Tienda, recibo: Recibo) => ({
  ...bajo(recibo.fecha, 'Hora_Pago', 'Fecha_Pago', 'Fecha'),
  ...bajo(conceptosDeRecibo(tienda, recibo), 'Concepto', 'Nombre_Concepto'),
  Folio_Recibo: recibo.Folio,
  ...bajo(tienda.alumnos.get(recibo.Id_Alumnado)?.Nombre_Completo, 'Nombre_Alumno', 'Nombre_Completo'),
  Metodo_Pago: nombreDeMetodo(tienda, recibo),
  ...bajo(recibo.Monto, 'Monto_Total', 'Monto'),
});

/**
 * Adds up single payments but counts receipts. A receipt with two concepts counts once under each,
 * so the counts by concept can exceed `Cantidad_Operaciones`.
 */
const desglosar = (pagos: Pago[], nombreDe: (pago: Pago) => string) =>
  agrupar(pagos, nombreDe).map(([nombre, suyos]) => ({
    nombre,
    Cantidad: recibosDe(suyos).length,
    Total: sumarPesos(suyos, ({ Monto }) => Monto),
  }));

export function vistaReporteDeCorte(tienda: Tienda, corte: Corte) {
  const pagos = pagosDelCorte(tienda, corte);
  // Gives both the number of operations and the list of payments, so the two agree.
  const recibos = recibosRecientes(pagos);
  return {
    informacionGeneral: { ...vistaCorte(tienda, corte), Cantidad_Operaciones: recibos.length },
    detallePorConcepto: desglosar(pagos, (pago) => nombreDeConcepto(tienda, pago)).map(({ nombre, ...suyo }) => ({
      Concepto: nombre,
      ...suyo,
    })),
    detallePorMetodo: desglosar(pagos, (pago) => nombreDeMetodo(tienda, pago)).map(({ nombre, ...suyo }) => ({
      Metodo_Pago: nombre,
      ...suyo,
    })),
    listaPagos: recibos.map((recibo) => vistaPagoDelCorte(tienda, recibo)),
  };
}
