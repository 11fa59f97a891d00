// Statements of what a student owes the school and has paid, for the treasury and for guardians.
import { pedir } from '../peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, texto, unoDe } from '../registro';
import { leerAlumno } from './alumno';
import { dia } from './dia';

export const CANCELADO = 'CANCELADO';

/** Reads a charge, which lists and statements send alike. */
export function leerCargo(crudo: Registro) {
  const { control, nombre } = leerAlumno(crudo);
  const estado = texto(crudo, 'Estado');
  return {
    control,
    nombre,
    id: idDe(crudo.Id_Cargo_Alumno) || idDe(crudo.Id_Cargo),
    folio: texto(crudo, 'Folio'),
    concepto: texto(crudo, 'Nombre_Concepto', 'Concepto'),
    codigoConcepto: texto(crudo, 'Codigo_Concepto'),
    descripcion: texto(crudo, 'Descripcion'),
    ciclo: texto(crudo, 'Nombre_Ciclo', 'Id_Ciclo'),
    fecha: dia(crudo, 'Fecha_Cargo'),
    vence: dia(crudo, 'Fecha_Vencimiento'),
    monto: numero(crudo, 'Monto_Original', 'Monto', 'Monto_Total') ?? 0,
    pagado: numero(crudo, 'Monto_Pagado') ?? 0,
    /** A cancelled charge leaves nothing to pay, whatever the server still counts. */
    saldo: estado === CANCELADO ? 0 : (numero(crudo, 'Saldo_Pendiente') ?? 0),
    /** "PENDIENTE", "PARCIAL", "PAGADO", "CANCELADO" */
    estado,
    /** The day to pay has passed, and something is left. */
    vencido: (crudo.Vencido === 1 || crudo.Vencido === true) && ['PENDIENTE', 'PARCIAL'].includes(estado),
    observaciones: texto(crudo, 'Observaciones'),
  };
}

/** A student's debt for one concept. Days are written `2026-10-09`, empty where there is none. */
export type Cargo = ReturnType<typeof leerCargo>;

const leerPago = (crudo: Registro) => ({
  fecha: dia(crudo, 'Fecha_Pago'),
  /** The day as the server writes it: some tell the time too. */
  momento: texto(crudo, 'Fecha_Pago'),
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
    /** All charges, also those that are paid. */
    cargos: listaDe(crudo.cargos, leerCargo),
    pagos: listaDe(crudo.pagos, leerPago),
    becas: listaDe(crudo.becas, leerBeca),
    /** The charges that guardians can pay, with their sum and the part of it that is late. */
    porPagar: listaDe(crudo.cargos_pendientes, leerCargo),
    saldo: numero(crudo, 'saldo_total') ?? 0,
    saldoVencido: numero(crudo, 'saldo_vencido') ?? 0,
  };
}

export type EstadoDeCuenta = ReturnType<typeof leerEstadoDeCuenta>;

export const pedirEstadoDeCuenta = (idAlumno: string): Promise<EstadoDeCuenta> =>
  pedir(`/api/cobranza/estado-cuenta/${encodeURIComponent(idAlumno)}`, {
    leer: ({ data }) => unoDe(data, leerEstadoDeCuenta),
  });
