import { agrupar } from '../../src/runtime/agrupar';
import type { Beca } from '../modelo/cobranza';
import type { Alumno } from '../modelo/tipos';
import {
  becasVigentes,
  conceptoDe,
  conceptosDeRecibo,
  libroDe,
  nombreDeConcepto,
  nombreDeMetodo,
  type Recibo,
  recibosRecientes,
  type Saldo,
  saldos,
  sumarPesos,
} from '../tienda/cobranza/libro';
import type { Tienda } from '../tienda/tienda';
import { bajo } from './nombres';

const folioDe = ({ Id_Cargo }: Pick<Saldo, 'Id_Cargo'>) => `CAR-${String(Id_Cargo).padStart(6, '0')}`;

export const estadoDe = ({ Cancelado, pendiente, pagado }: Saldo) =>
  Cancelado ? 'CANCELADO' : pendiente === 0 ? 'PAGADO' : pagado ? 'PARCIAL' : 'PENDIENTE';

export function vistaCargo(tienda: Tienda, cargo: Saldo) {
  return {
    ...bajo(cargo.Id_Cargo, 'Id_Cargo', 'Id_Cargo_Alumno'),
    Folio: folioDe(cargo),
    ...bajo(cargo.Concepto, 'Nombre_Concepto', 'Concepto'),
    Codigo_Concepto: conceptoDe(tienda, cargo)?.Codigo,
    Descripcion: cargo.Descripcion ?? '',
    Observaciones: cargo.Observaciones ?? '',
    Fecha_Cargo: cargo.Fecha_Cargo,
    Fecha_Vencimiento: cargo.Fecha_Vencimiento,
    ...bajo(cargo.Monto, 'Monto_Original', 'Monto', 'Monto_Total'),
    Monto_Pagado: cargo.pagado,
    Saldo_Pendiente: cargo.pendiente,
    Estado: estadoDe(cargo),
    Vencido: Number(cargo.vencido),
  };
}

const vistaRecibo = (tienda: Tienda, recibo: Recibo) => ({
  Folio_Recibo: recibo.Folio,
  ...bajo(conceptosDeRecibo(tienda, recibo), 'Concepto', 'Descripcion'),
  ...bajo(recibo.Monto, 'Monto', 'Total', 'Monto_Total'),
  Metodo_Pago: nombreDeMetodo(tienda, recibo),
  Fecha_Pago: recibo.fecha,
});

function vistaBeca(tienda: Tienda, { Id_Tipo_Descuento, Id_Ciclo, Porcentaje }: Beca) {
  const ciclo = tienda.ciclos.find((uno) => uno.Id_Ciclo === Id_Ciclo);
  const descuento = libroDe(tienda).tiposDescuento.get(Id_Tipo_Descuento);
  return {
    Tipo_Descuento: descuento?.Nombre,
    Estado: 'ACTIVA',
    Porcentaje_Aplicado: Porcentaje,
    Fecha_Inicio: descuento?.Fecha_Vigencia_Inicio ?? ciclo?.Fecha_Inicio,
    Fecha_Fin: descuento?.Fecha_Vigencia_Fin ?? ciclo?.Fecha_Fin,
  };
}

/** Tells what each of these students owes, and whether some of it is late. */
export function vistaSaldos(tienda: Tienda, alumnos: readonly Alumno[]) {
  const ids = new Set(alumnos.map(({ Id_Alumnado }) => Id_Alumnado));
  const cargos = saldos(tienda, ({ Id_Alumnado }) => ids.has(Id_Alumnado));
  const deCadaUno = new Map(agrupar(cargos, ({ Id_Alumnado }) => String(Id_Alumnado)));
  return ({ Id_Alumnado }: Alumno) => {
    const suyos = deCadaUno.get(String(Id_Alumnado)) ?? [];
    return {
      ...bajo(
        sumarPesos(suyos, ({ pendiente }) => pendiente),
        'Saldo_Pendiente',
        'saldo',
      ),
      Tiene_Vencidos: Number(suyos.some(({ vencido }) => vencido)),
    };
  };
}

export function vistaEstadoDeCuenta(tienda: Tienda, { Id_Alumnado }: Alumno) {
  const { pagos } = libroDe(tienda);
  const esSuyo = (uno: { Id_Alumnado: number }) => uno.Id_Alumnado === Id_Alumnado;
  const cargos = saldos(tienda, esSuyo);
  const pendientes = cargos.filter(({ pendiente }) => pendiente > 0);
  const vencidos = pendientes.filter(({ vencido }) => vencido);
  const deudaTotal = sumarPesos(pendientes, ({ pendiente }) => pendiente);
  return {
    ciclo_activo: tienda.cicloActivo()?.Nombre_Ciclo ?? '',
    cargos: cargos.map((cargo) => vistaCargo(tienda, cargo)),
    cargos_pendientes: pendientes.map((cargo) => vistaCargo(tienda, cargo)),
    pagos: recibosRecientes(pagos.filter(esSuyo)).map((recibo) => vistaRecibo(tienda, recibo)),
    becas: becasVigentes(tienda)
      .filter(esSuyo)
      .map((beca) => vistaBeca(tienda, beca)),
    totales: {
      total_pagado: sumarPesos(cargos, ({ pagado }) => pagado),
      total_pendiente: deudaTotal,
      cargos_vencidos: vencidos.length,
    },
    saldo_total: deudaTotal,
    saldo_vencido: sumarPesos(vencidos, ({ pendiente }) => pendiente),
  };
}

/** Lists charges, which take away, and payments, which add; the newest come first. */
export function vistaMovimientos(tienda: Tienda, { Id_Alumnado }: Alumno) {
  const cargos = saldos(tienda).map((cargo) => ({
    ...cargo,
    tipo: 'CARGO',
    folio: folioDe(cargo),
    fecha: cargo.Fecha_Cargo,
    monto: -cargo.Monto,
  }));
  const pagos = libroDe(tienda).pagos.map((pago) => ({ ...pago, tipo: 'PAGO', folio: pago.Folio, monto: pago.Monto }));
  return [...cargos, ...pagos]
    .filter((uno) => uno.Id_Alumnado === Id_Alumnado)
    .sort((uno, otro) => otro.fecha.localeCompare(uno.fecha))
    .map((uno) => ({
      Tipo_Movimiento: uno.tipo,
      Descripcion: nombreDeConcepto(tienda, uno),
      Fecha_Movimiento: uno.fecha,
      Folio_Referencia: uno.folio,
      Monto: uno.monto,
    }));
}
