// What a student owes the school and has paid.
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../../runtime/registro';

const leerPago = (crudo: Registro) => ({
  concepto: texto(crudo, 'Concepto', 'Descripcion') || 'Pago',
  monto: numero(crudo, 'Monto', 'Total', 'Monto_Total') ?? 0,
});

function leerEstadoDeCuenta(crudo: Registro) {
  const totales = registroDe(crudo.totales);
  return {
    pagado: numero(totales, 'total_pagado') ?? 0,
    pendiente: numero(totales, 'total_pendiente') ?? 0,
    vencidos: numero(totales, 'cargos_vencidos') ?? 0,
    becas: listaDe(crudo.becas, (beca) => beca).length,
    pagos: listaDe(crudo.pagos, leerPago),
  };
}

export type EstadoDeCuenta = ReturnType<typeof leerEstadoDeCuenta>;

export const pedirEstadoDeCuenta = (idAlumno: string) =>
  pedir(`/api/cobranza/estado-cuenta/${encodeURIComponent(idAlumno)}`, {
    leer: ({ data }) => unoDe(data, leerEstadoDeCuenta),
  });

const leerMovimiento = (crudo: Registro) => ({
  tipo: texto(crudo, 'Tipo_Movimiento').toUpperCase(),
  descripcion: texto(crudo, 'Descripcion'),
  fecha: texto(crudo, 'Fecha_Movimiento'),
  folio: texto(crudo, 'Folio_Referencia'),
  /** Charges take away, payments add. */
  monto: numero(crudo, 'Monto') ?? 0,
});

export type Movimiento = ReturnType<typeof leerMovimiento>;

export const pedirMovimientos = (idAlumno: string) =>
  pedir(`/api/cobranza/historial-movimientos/${encodeURIComponent(idAlumno)}`, {
    leer({ data }) {
      if (!Array.isArray(data)) throw new TypeError('La respuesta no trae movimientos');
      return listaDe(data, leerMovimiento);
    },
  });
