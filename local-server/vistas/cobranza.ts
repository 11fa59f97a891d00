import type { Alumno } from '../modelo/tipos';
import { libroDe, type Saldo, saldos, sumar } from '../tienda/cobranza';
import type { Tienda } from '../tienda/tienda';
import { bajo } from './nombres';

const vistaCargo = ({ Monto, pagado, pendiente, vencido, ...cargo }: Saldo) => ({
  ...bajo(cargo.Id_Cargo, 'Id_Cargo', 'Id_Cargo_Alumno'),
  ...bajo(cargo.Concepto, 'Nombre_Concepto', 'Concepto'),
  Fecha_Cargo: cargo.Fecha_Cargo,
  Fecha_Vencimiento: cargo.Fecha_Vencimiento,
  ...bajo(Monto, 'Monto_Original', 'Monto'),
  Monto_Pagado: pagado,
  Saldo_Pendiente: pendiente,
  Estado: pendiente === 0 ? 'PAGADO' : pagado ? 'PARCIAL' : 'PENDIENTE',
  Vencido: vencido,
});

/** What one student owes and has paid, the newest payment first. */
export function vistaEstadoDeCuenta(tienda: Tienda, { Id_Alumnado }: Alumno) {
  const { pagos, becas } = libroDe(tienda);
  const esSuyo = (uno: { Id_Alumnado: number }) => uno.Id_Alumnado === Id_Alumnado;
  const cargos = saldos(tienda).filter(esSuyo);
  const pendientes = cargos.filter(({ pendiente }) => pendiente > 0);
  const vencidos = pendientes.filter(({ vencido }) => vencido);
  const deudaTotal = sumar(pendientes, ({ pendiente }) => pendiente);
  return {
    ciclo_activo: tienda.cicloActivo()?.Nombre_Ciclo ?? '',
    cargos: cargos.map(vistaCargo),
    cargos_pendientes: pendientes.map(vistaCargo),
    pagos: pagos
      .filter(esSuyo)
      .map(({ Folio, Concepto, Monto, Metodo, fecha }) => ({
        Folio,
        ...bajo(Concepto, 'Concepto', 'Descripcion'),
        ...bajo(Monto, 'Monto', 'Total', 'Monto_Total'),
        Metodo,
        Fecha_Pago: fecha,
      }))
      .sort((uno, otro) => otro.Fecha_Pago.localeCompare(uno.Fecha_Pago)),
    becas: becas.filter(esSuyo),
    totales: {
      total_pagado: sumar(cargos, ({ pagado }) => pagado),
      total_pendiente: deudaTotal,
      cargos_vencidos: vencidos.length,
    },
    saldo_total: deudaTotal,
    saldo_vencido: sumar(vencidos, ({ pendiente }) => pendiente),
  };
}

/** Charges take away, payments add; the newest come first. */
export function vistaMovimientos(tienda: Tienda, { Id_Alumnado }: Alumno) {
  const { cargos, pagos } = libroDe(tienda);
  const movimientos = [
    ...cargos.map((cargo) => ({
      ...cargo,
      tipo: 'CARGO',
      folio: `CAR-${cargo.Id_Cargo}`,
      fecha: cargo.Fecha_Cargo,
      monto: -cargo.Monto,
    })),
    ...pagos.map((pago) => ({ ...pago, tipo: 'PAGO', folio: pago.Folio, monto: pago.Monto })),
  ];
  return movimientos
    .filter((uno) => uno.Id_Alumnado === Id_Alumnado)
    .sort((uno, otro) => otro.fecha.localeCompare(uno.fecha))
    .map(({ tipo, Concepto, fecha, folio, monto }) => ({
      Tipo_Movimiento: tipo,
      Descripcion: Concepto,
      Fecha_Movimiento: fecha,
      Folio_Referencia: folio,
      Monto: monto,
    }));
}
