// The ledger of what students owe and have paid. The cycle so far is worked out from the seed when somebody first asks.
import { agrupar } from '../../../src/runtime/agrupar';
import { redondear } from '../../../src/runtime/formato/redondear';
import { sumar } from '../../agrupar';
import type { Beca, Cargo, Pago } from '../../modelo/cobranza';
import { sembrarLibro } from '../../semilla/cobranza';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';

/** The school's charges, payments and scholarships of this cycle, and the catalogues behind them. */
export const libroDe = registrosDeTema('cobranza', sembrarLibro);

export const enCentavos = (monto: number) => redondear(monto, 2);

/** Adds amounts up to the cent: 500.10 and 850.70 are 1,350.80. */
export const sumarPesos = <Una>(lista: readonly Una[], monto: (una: Una) => number): number =>
  enCentavos(sumar(lista, monto));

export const conceptoDe = (tienda: Tienda, { Id_Concepto }: Pick<Cargo, 'Id_Concepto'>) =>
  libroDe(tienda).conceptos.get(Id_Concepto);

export const nombreDeConcepto = (tienda: Tienda, deQue: Pick<Cargo, 'Id_Concepto'>) =>
  conceptoDe(tienda, deQue)?.Nombre ?? '';

/** Lists the active scholarships and discounts that count today, or on one of these days: some are for months only. */
export function becasVigentes(tienda: Tienda, dias = [tienda.reloj.hoy()]): Beca[] {
  const { becas, tiposDescuento } = libroDe(tienda);
  return becas.filter(({ Id_Tipo_Descuento }) => {
    const { Activo, Fecha_Vigencia_Inicio, Fecha_Vigencia_Fin } = tiposDescuento.get(Id_Tipo_Descuento) ?? {};
    return Activo && dias.some((dia) => (Fecha_Vigencia_Inicio ?? '') <= dia && dia <= (Fecha_Vigencia_Fin ?? '9999'));
  });
}

export const nombreDeDeudor = ({ alumnos }: Tienda, { Id_Alumnado }: Pick<Cargo, 'Id_Alumnado'>) =>
  alumnos.get(Id_Alumnado)?.Nombre_Completo ?? '';

export const nombreDeMetodo = (tienda: Tienda, { Id_Metodo }: Pick<Pago, 'Id_Metodo'>) =>
  libroDe(tienda).metodos.get(Id_Metodo)?.Nombre ?? '';

export interface Saldo extends Cargo {
  Concepto: string;
  pagado: number;
  pendiente: number;
  vencido: boolean;
}

type Eleccion = (cargo: Cargo) => boolean;

/** Lists every charge, or those chosen, with what is left of it. Of cancelled ones nothing is left. */
export function cargosDe(tienda: Tienda, elegir: Eleccion = () => true): Saldo[] {
  const { cargos, pagos } = libroDe(tienda);
  const hoy = tienda.reloj.hoy();
  const pagado = new Map<number, number>();
  for (const { Id_Cargo, Monto } of pagos) pagado.set(Id_Cargo, (pagado.get(Id_Cargo) ?? 0) + Monto);
  return cargos.filter(elegir).map((cargo) => {
    const suyo = enCentavos(pagado.get(cargo.Id_Cargo) ?? 0);
    const pendiente = cargo.Cancelado ? 0 : enCentavos(cargo.Monto - suyo);
    const vencido = pendiente > 0 && cargo.Fecha_Vencimiento !== null && cargo.Fecha_Vencimiento < hoy;
    return { ...cargo, Concepto: nombreDeConcepto(tienda, cargo), pagado: suyo, pendiente, vencido };
  });
}

/** Lists what families have to pay or have paid. */
export const saldos = (tienda: Tienda, elegir?: Eleccion): Saldo[] =>
  cargosDe(tienda, elegir).filter(({ Cancelado }) => !Cancelado);

export interface Recibo extends Omit<Pago, 'Id_Cargo' | 'Id_Concepto'> {
  pagos: Pago[];
}

/** Gives payments as people remember them: what was paid together is one. */
export const recibosDe = (pagos: readonly Pago[]): Recibo[] =>
  agrupar(pagos, ({ Folio }) => Folio).flatMap(([, suyos]) => {
    const [primero] = suyos;
    if (!primero) return [];
    const { Id_Cargo: _, Id_Concepto: __, ...recibo } = primero;
    return { ...recibo, Monto: sumarPesos(suyos, ({ Monto }) => Monto), pagos: suyos };
  });

/** Gives payments as people remember them, the newest first. */
export const recibosRecientes = (pagos: readonly Pago[]): Recibo[] =>
  recibosDe(pagos).sort((uno, otro) => otro.fecha.localeCompare(uno.fecha) || otro.Folio.localeCompare(uno.Folio));

/** Says what a receipt is for, in a few words. */
export const conceptosDeRecibo = (tienda: Tienda, { pagos }: Recibo) =>
  pagos.map((pago) => nombreDeConcepto(tienda, pago)).join(', ');
