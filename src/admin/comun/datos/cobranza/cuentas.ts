// What a student owes the school and has paid.
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../../runtime/registro';
import { dia } from '../leer';
import { leerCargo } from './cargos';
import { conAvisos } from './peticion';

const leerPago = (crudo: Registro) => ({
  fecha: dia(crudo, 'Fecha_Pago'),
  folio: texto(crudo, 'Folio_Recibo', 'Folio'),
  metodo: texto(crudo, 'Metodo_Pago', 'Metodo'),
  concepto: texto(crudo, 'Concepto', 'Descripcion') || 'Pago',
  monto: numero(crudo, 'Monto_Total', 'Monto', 'Total') ?? 0,
});

const leerBeca = (cruda: Registro) => ({
  tipo: texto(cruda, 'Tipo_Descuento'),
  estado: texto(cruda, 'Estado'),
  /** In per cent. */
  porcentaje: numero(cruda, 'Porcentaje_Aplicado') ?? 0,
  inicio: dia(cruda, 'Fecha_Inicio'),
  fin: dia(cruda, 'Fecha_Fin'),
});

function leerEstadoDeCuenta(crudo: Registro) {
  const totales = registroDe(crudo.totales);
  return {
    ciclo: texto(crudo, 'ciclo_activo'),
    pagado: numero(totales, 'total_pagado') ?? 0,
    pendiente: numero(totales, 'total_pendiente') ?? 0,
    vencidos: numero(totales, 'cargos_vencidos') ?? 0,
    /** Those that are paid too. */
    cargos: listaDe(crudo.cargos, leerCargo),
    pagos: listaDe(crudo.pagos, leerPago),
    becas: listaDe(crudo.becas, leerBeca),
  };
}

export type EstadoDeCuenta = ReturnType<typeof leerEstadoDeCuenta>;

export const pedirEstadoDeCuenta = (idAlumno: string) =>
  pedir(`/api/cobranza/estado-cuenta/${encodeURIComponent(idAlumno)}`, {
    leer: ({ data }) => unoDe(data, leerEstadoDeCuenta),
  });

/** The same for the pages of payments and statements. */
export const pedirCuenta = (idAlumno: string) => conAvisos(pedirEstadoDeCuenta(idAlumno));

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
